/*
 * Turns clicks, toggles, presses and holds of widgets into streams and checks what their listeners
 * hear. Each listener adds characters to one string in the fixture, so a single comparison shows
 * both who was called and in what order. Presses and holds come from a pointer trigger on the
 * widget's object, which the tests drive by hand while Frame lets time pass.
 */
#include "reactive/bindings/WidgetStreams.h"

#include "engine/scene/Probe.h"

#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

using namespace Quillmoss;
using Engine::PointerEventKind;

namespace {

struct WidgetStreams : Engine::StageFixture {
    /// A listener that writes a name down.
    auto Write(char name) {
        // The listener keeps a pointer to the fixture and must not be called after it is gone.
        return [this, name] { heard += name; };
    }

    const Engine::Handle<Engine::SceneObject> object = stage.root()->Create("widgets");
    const Engine::Handle<Engine::Button> button = object->Add<Engine::Button>();
    const Engine::Handle<Engine::Toggle> toggle = object->Add<Engine::Toggle>();
    std::string heard;
};

} // namespace

TEST_F(WidgetStreams, TellOfClicksUntilTheSubscriptionEnds) {
    // This listener comes first but has the Post priority, so the one bound after it is called
    // before it: "ab".
    const Subscription late = ClickStream(button)->Listen(Write('a'), Priority::Post);
    BindClick(button, Write('b'));
    button->Click();
    EXPECT_EQ(heard, "ab");
    late.Dispose();
    // Disposing twice is allowed and changes nothing.
    late.Dispose();
    button->Click();
    EXPECT_EQ(heard, "abb");
}

TEST_F(WidgetStreams, TellWhetherAToggleIsOn) {
    ToggleStream(toggle)->Listen([this](bool on) { heard += on ? '1' : '0'; });
    // A change made by code counts as a click too, and it is heard after the new state: "1c", then
    // "0c".
    ClickStream(toggle)->Listen(Write('c'));
    toggle->isOn(true);
    toggle->isOn(false);
    EXPECT_EQ(heard, "1c0c");
}

TEST_F(WidgetStreams, TellWhatPointersDo) {
    // The object has no pointer trigger yet, so there is nothing to listen to and the call throws.
    EXPECT_THROW(PressStream(button, PointerEventKind::Up)->Listen([] {}), std::logic_error);
    const auto trigger = object->Add<Engine::PointerTrigger>();
    const auto down = PressStream(button, PointerEventKind::Down);
    const Subscription first = down->Listen(Write('a'));
    // A listener may take the event's data or, like the one above, nothing at all.
    down->Listen([this](const Engine::PointerEventData& data) { heard += std::to_string(data.pointer); });
    PressStream(button, PointerEventKind::Up)->Listen(Write('u'));
    trigger->OnPress({.pointer = 5});
    trigger->OnRelease({});
    EXPECT_EQ(heard, "a5u");
    // This ends one listener alone: the next press adds "6" with no "a" before it.
    first.Dispose();
    trigger->OnPress({.pointer = 6});
    EXPECT_EQ(heard, "a5u6");
}

TEST_F(WidgetStreams, TellWhenAButtonHasBeenHeldDown) {
    const auto trigger = object->Add<Engine::PointerTrigger>();
    const Subscription subscription = HoldStream(button, 1)->Listen(Write('h'));
    const auto hold = [&](double seconds) {
        trigger->OnPress({});
        Frame(seconds);
        trigger->OnRelease({});
        // The time after the release shows that a press let go early doesn't go on counting: 0.5
        // seconds give nothing even when 2 more pass.
        Frame(2);
    };
    hold(0.5);
    EXPECT_EQ(heard, "");
    hold(1.5);
    EXPECT_EQ(heard, "h");
    trigger->OnPress({});
    // Ended in the middle of a press, before the second is over, so the time that follows must not
    // send.
    subscription.Dispose();
    Frame(2);
    EXPECT_EQ(heard, "h");
}

TEST_F(WidgetStreams, OfWidgetsThatAreGoneNeverSend) {
    const auto clicks = ClickStream(button);
    const Subscription subscription = clicks->Listen(Write('a'));
    object->Destroy();
    Frame();
    subscription.Dispose();
    // The stream was made while the button existed, and listening to it again afterwards must be
    // harmless.
    clicks->Listen(Write('a')).Dispose();
    ClickStream(toggle)->Listen(Write('a')).Dispose();
    // With the widget gone this doesn't throw, unlike the press stream of a living button that has
    // no trigger.
    HoldStream(button, 1)->Listen(Write('a')).Dispose();
    EXPECT_EQ(heard, "");
}
