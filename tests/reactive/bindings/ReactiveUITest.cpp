/*
 * Binds cells to labels, buttons, images and scene objects and checks what these show afterwards.
 * The fixture supplies the widgets, a cell that starts at 3 and a flag that starts at false. A
 * test binds, changes a cell and reads the widget at once, with no frame in between, so the
 * bindings have to write within the call that changes the cell. A frame is run just once, to let a
 * destroyed object go before its cells change again.
 */
#include "reactive/bindings/ReactiveUI.h"

#include "engine/scene/Probe.h"
#include "reactive/cells/Cell.h"

#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;

namespace {

// Members are built in the order of declaration and the widgets are added to object, so object has
// to stay above them.
struct ReactiveUI : Engine::StageFixture {
    const Engine::Handle<Engine::SceneObject> object = stage.root()->Create("widgets");
    const Engine::Handle<Engine::TextLabel> label = object->Add<Engine::TextLabel>();
    const Engine::Handle<Engine::Button> button = object->Add<Engine::Button>();
    const Engine::Handle<Engine::Image> image = object->Create("image")->Add<Engine::Image>();
    const std::shared_ptr<Cell<int>> cell = MakeCell(3);
    const std::shared_ptr<Cell<bool>> flag = MakeCell(false);
};

} // namespace

TEST_F(ReactiveUI, ShowsTheTextsOfCells) {
    // A plain local cell, while the fixture's cell is shared: the bindings take both kinds.
    Cell<float> other(0.5f);
    const auto twice = [](int v) { return 2 * v; };
    const struct {
        // Binding is put off until the loop has reset the cells, so that the first text is made
        // from 3 and 0.5.
        std::function<Subscription()> bind;
        const char* texts[3]; ///< at first, after a change of the cell, and of the other one
    } cases[] = {
        {[&] { return SetContent(label, cell); }, {"3", "4", "4"}},
        {[&] { return SetContent(label, "{0:D2}!", cell); }, {"03!", "04!", "04!"}},
        {[&] { return SetContent(label, "{1}: {0}", cell, other); }, {"0.5: 3", "0.5: 4", "1.5: 4"}},
        {[&] {
             // Nothing else owns the cell with 7, yet its number has to appear again when the text
             // is rebuilt as "4, 7".
             return SetContent(label, "{0}, {1}", std::vector{cell, MakeCell(7)});
         },
         {"3, 7", "4, 7", "4, 7"}},
        {[&] { return SetContent(label, "{0} / {1}", cell, std::identity(), twice); },
         {"3 / 6", "4 / 8", "4 / 8"}}};
    for (const auto& c : cases) {
        // The round before left 5 and 1.5 in the cells. Its subscription has ended, so these
        // resets don't touch the label.
        cell->value(3);
        other.value(0.5f);
        const Subscription subscription = c.bind();
        EXPECT_EQ(label->text(), c.texts[0]);
        cell->value(4);
        EXPECT_EQ(label->text(), c.texts[1]);
        other.value(1.5f);
        EXPECT_EQ(label->text(), c.texts[2]);
        subscription.Dispose();
        // A label still bound would show this 5. The text of the last change has to stay.
        cell->value(5);
        EXPECT_EQ(label->text(), c.texts[2]);
    }
}

TEST_F(ReactiveUI, KeepsTheLastTextWhenAFormatFails) {
    SetContent(label, "{0}", cell);
    // There is one argument, with index 0, so {1} has nothing to refer to. The exception must come
    // before the label is written, which keeps "3".
    EXPECT_THROW(SetContent(label, "{1}", cell), std::invalid_argument);
    EXPECT_EQ(label->text(), "3");
}

TEST_F(ReactiveUI, ShowsAbsentTextAsNone) {
    const auto name = MakeCell(Engine::Text("Ann"));
    SetContent(label, name);
    EXPECT_EQ(label->text(), "Ann");
    // A null text is shown as an empty string and doesn't fail.
    name->value(nullptr);
    EXPECT_EQ(label->text(), "");
    // A plain value can be shown without a cell. The binding to name still exists, but name
    // doesn't change again and so can't overwrite the 7.
    SetContent(label, 7);
    EXPECT_EQ(label->text(), "7");
}

TEST_F(ReactiveUI, SetsPropertiesOfWidgets) {
    const auto sprite = Engine::Sprite::Icon("skull");
    SetActive(object, flag);
    SetEnabled(button, flag);
    SetInteractable(button, flag);
    SetFill(image, MakeCell(0.25));
    const auto shown = MakeCell(Engine::Sprite());
    SetSprite(image, shown);
    // The sprite is put in after the binding, so the image shows it only if it follows the cell.
    shown->value(sprite);
    // The flag is false from the start, so the bindings must have applied it on being made,
    // without waiting for a change.
    EXPECT_FALSE(object->active() || button->enabled() || button->interactable);
    EXPECT_EQ(image->fillAmount, 0.25f);
    EXPECT_EQ(image->sprite(), sprite);
    // Here the sprite itself is given in place of a cell, and an empty one clears the image.
    SetSprite(image, {});
    EXPECT_EQ(image->sprite(), Engine::Sprite{});
    flag->value(true);
    EXPECT_TRUE(object->active() && button->enabled() && button->interactable);
}

TEST_F(ReactiveUI, ShowsAndHidesObjectsByTheirOwnFlag) {
    const auto child = object->Create("child");
    const auto probe = AddProbe(child);
    object->active(false);
    // Drops whatever has been noted up to here, so that the check below sees just the effect of
    // the two calls after it.
    Taken();
    // The child's own flag is still true although its parent is inactive. Setting it to true is
    // therefore no change, and the probe must hear nothing.
    SetActiveSafe(child, true);
    SetActiveSafe(probe, true);
    EXPECT_EQ(Taken(), "");
    // Given a component, the call switches the object that the component sits on.
    SetActiveSafe(probe, false);
    EXPECT_FALSE(child->active());
    SetActiveFast(child, true);
    EXPECT_TRUE(child->active());
}

TEST_F(ReactiveUI, PassesOverWidgetsThatAreGone) {
    // A default handle refers to no widget. Binding to it must still return a subscription that
    // can be disposed.
    const Engine::Handle<Engine::TextLabel> none;
    SetContent(none, cell).Dispose();
    SetContent(none, "{0}", cell).Dispose();
    SetContent(none, 1);

    SetContent(label, cell);
    SetContent(label, "{0}", cell);
    SetActive(object, flag);
    object->Destroy();
    // The bindings above are still in place when the cells change after this frame, and they must
    // pass over the destroyed widgets.
    Frame();
    cell->value(4);
    flag->value(true);
    SetActiveSafe(object, true);
    SetActiveSafe(label, true);
    // The fast variant throws for an object that is gone, where the safe one does nothing.
    EXPECT_THROW(SetActiveFast(object, true), std::logic_error);
}
