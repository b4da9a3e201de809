/*
 * Tests buttons, toggles and pointer triggers on a bare object, by calling their methods directly
 * and without input or layout. Listeners append words to a record, and comparing it with the
 * expected string checks the number and order of the calls as well as their content.
 */
#include "engine/scene/Probe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/PointerTrigger.h"
#include "engine/widgets/Toggle.h"

#include <memory>
#include <string>

namespace Engine {
namespace {

class WidgetsTest : public StageFixture {
protected:
    Handle<SceneObject> object = stage.root()->Create("widget");
};

// Of four clicks only the first may count; the others meet a button that is not interactable,
// disabled, or on an inactive object.
TEST_F(WidgetsTest, AButtonCanBeClickedWhileItWorksAndIsInteractable) {
    const auto button = object->Add<Button>();
    button->onClick->Add([this] { record += "click "; });
    button->Click();
    button->interactable = false;
    button->Click();
    button->interactable = true;
    button->enabled(false);
    button->Click();
    button->enabled(true);
    object->active(false);
    button->Click();
    EXPECT_EQ(Taken(), "click ");
}

TEST_F(WidgetsTest, AToggleTellsOfRealChanges) {
    const auto toggle = object->Add<Toggle>();
    toggle->onValueChanged->Add([this](bool on) { record += on ? "on " : "off "; });
    // A new toggle is off, so the first false changes nothing, and neither does the second true.
    for (const bool on : {false, true, true, false}) toggle->isOn(on);
    EXPECT_EQ(Taken(), "on off ");
}

TEST_F(WidgetsTest, ATriggerRaisesTheEntriesOfAKind) {
    const auto trigger = object->Add<PointerTrigger>();
    const auto listen = [&](PointerEventKind kind, const char* word) {
        const auto callback = std::make_shared<Event<PointerEventData>>();
        // The word is captured by value, because the callback runs after listen has returned.
        callback->Add([this, word](PointerEventData data) { record += word + std::to_string(data.pointer); });
        trigger->entries.push_back({kind, callback});
    };
    listen(PointerEventKind::Down, "down");
    listen(PointerEventKind::Up, "up");
    trigger->Raise(PointerEventKind::Up, {.pointer = 7});
    trigger->enabled(false);
    trigger->Raise(PointerEventKind::Down, {});
    EXPECT_EQ(Taken(), "up7");
}

// A clone takes over the state, here that the toggle is on, but not the listeners, and changing it
// leaves the original as it was.
TEST_F(WidgetsTest, ListenersStayWithTheOriginal) {
    const auto heard = [this](auto&&...) { record += "heard "; };
    object->Add<Button>()->onClick->Add(heard);
    const auto toggle = object->Add<Toggle>();
    toggle->isOn(true);
    toggle->onValueChanged->Add(heard);

    const auto copy = object->Clone();
    copy->Get<Button>()->Click();
    EXPECT_TRUE(copy->Get<Toggle>()->isOn());
    copy->Get<Toggle>()->isOn(false);
    EXPECT_EQ(Taken(), "");
    EXPECT_TRUE(toggle->isOn());
}

} // namespace
} // namespace Engine
