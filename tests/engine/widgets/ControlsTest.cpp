/*
 * Drives buttons, toggles, sliders, lists, draggable objects and text inputs with simulated
 * fingers, wheel and keys. Handlers append words to the fixture's record, and Taken returns what
 * has gathered and empties it, so each expectation covers only the events since the one before.
 * Tests that send raw input run a frame after each step, because a press and a release must be
 * seen in separate frames to act as a gesture.
 */
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/WidgetFixture.h"
#include "engine/widgets/controls/DragObject.h"
#include "engine/widgets/controls/ScrollView.h"
#include "engine/widgets/controls/TextInput.h"

namespace Engine {
namespace {

struct ClickCounter final : Component {
    void Count() { ++clicks; }
    int clicks = 0;
};

class ControlsTest : public WidgetFixture {
protected:
    /// Ten rows of 100 in a view of 400.
    Handle<ScrollView> ShowList() {
        // The rows add up to 1000, so the list can scroll by 600, and row0's top rests at 200, the
        // upper edge of the centred view. DragObject starts disabled so that dragging a row
        // scrolls the list; a test that wants a draggable row enables it.
        Show(R"(<ui.ScrollList size="600 400"><Set of="content" with="Column">
                  <Repeat count="10"><ui.Button name="row$i" height="100" with="DragObject" DragObject.enabled="false"/></Repeat>
                </Set></ui.ScrollList>)");
        return The<ScrollView>("ScrollList");
    }
};

TEST_F(ControlsTest, AButtonClicksOnlyWhileItIsEnabledAndInteractable) {
    Show("<ui.Button/>");
    const auto button = The<Button>("Button");
    button->onClick.Add([this] { record += "click "; });
    button->interactable = false;
    ui.Tap("Button");
    EXPECT_TRUE(The("Button")->look.face);
    button->interactable = true;
    button->enabled(false);
    ui.Tap("Button");
    button->enabled(true);
    // The tap lands on the button's child and still counts as a click of the button. It is the
    // only one of the four taps that is recorded.
    ui.Tap("Button/Label");
    EXPECT_FALSE(The("Button")->look.face);
    // The copy is tapped too, yet adds nothing to the record: handlers added at run time stay with
    // the original.
    button->object()->Clone(shown);
    ui.Tap(shown->children().back());
    EXPECT_EQ(Taken(), "click ");
}

TEST_F(ControlsTest, FingersLiftedTogetherClickOnce) {
    Show("<ui.Button/>");
    const auto button = The<Button>("Button");
    button->onPress.Add([this] { record += "press "; });
    button->onClick.Add([this] { record += "click "; });
    for (const int finger : {0, 1}) stage.input().Press(finger, ScreenPoint({}));
    ui.Frame();
    for (const int finger : {0, 1}) stage.input().Release(finger, ScreenPoint({}));
    ui.Frame();
    // Both fingers report their press, but two lifts in one frame make a single click. The tap
    // that follows proves that no finger is still counted as down.
    EXPECT_EQ(Taken(), "press press click ");
    ui.Tap("Button");
    EXPECT_EQ(Taken(), "press click ");
}

TEST_F(ControlsTest, AButtonWithAPauseIgnoresTapsThatBeginTooEarly) {
    Show(R"(<ui.Button pause="0.8"/>)");
    const auto button = The<Button>("Button");
    button->onClick.Add([this] { record += "click "; });
    const auto tapAfter = [&](double seconds) {
        ui.Wait(seconds);
        ui.Tap("Button");
        return Taken();
    };
    EXPECT_EQ(tapAfter(0.7), "");
    // An ignored tap starts the pause anew: this one comes about 1.4 seconds after the button
    // appeared, but only 0.7 after the previous tap, and is ignored as well.
    EXPECT_EQ(tapAfter(0.7), "");
    EXPECT_EQ(tapAfter(0.9), "click ");
    EXPECT_EQ(tapAfter(0.7), "");

    ui.Wait(0.7);
    // The finger goes down 0.7 seconds after the last tap and is lifted at 1.2. The start of the
    // press decides, so holding on past the pause doesn't earn a click.
    ui.Hold(button->object(), 0.5);
    EXPECT_EQ(Taken(), "");

    ui.Wait(0.9);
    // Hiding and showing the button starts the pause again, even though the 0.9 seconds before had
    // used it up.
    button->object()->active(false);
    button->object()->active(true);
    EXPECT_EQ(tapAfter(0.1), "");

    ui.Wait(0.9);
    for (const int finger : {0, 1}) stage.input().Press(finger, ScreenPoint({}));
    ui.Frame();
    for (const int finger : {0, 1}) {
        stage.input().Release(finger, ScreenPoint({}));
        // The lifts are 0.1 seconds apart, within the pause, so two fingers that went down
        // together still give one click.
        ui.Wait(0.1);
    }
    EXPECT_EQ(Taken(), "click ");
}

TEST_F(ControlsTest, AMethodIsAHandlerOnceAndEndsWithItsComponent) {
    Handlers<> handlers;
    const auto first = stage.root()->Create("first")->Add<ClickCounter>();
    const auto second = stage.root()->Create("second")->Add<ClickCounter>();
    // Adding the same method of the same component twice leaves one entry, hence a single click
    // for first.
    for (const auto& counter : {first, first, second}) handlers.Add(counter.get(), &ClickCounter::Count);
    handlers.Raise();
    EXPECT_EQ(first->clicks, 1);
    first->Destroy();
    // The frame lets the destruction take effect. The second Raise must then pass over the
    // destroyed component's entry, which nobody has removed.
    Frame();
    handlers.Remove(second.get(), &ClickCounter::Count);
    handlers.Raise();
    EXPECT_EQ(second->clicks, 1);
}

TEST_F(ControlsTest, TabsExcludeEachOtherAndACheckboxFlips) {
    Show(R"(<Row><ui.Tab name="a" isOn="true"/><ui.Tab name="b"/><ui.Checkbox name="c"/></Row>)");
    for (const std::string name : {"a", "b", "c"}) {
        The<Toggle>(name)->onValueChanged.Add([=, this](bool on) { record += name + (on ? "+ " : "- "); });
    }
    // Tapping a, which is already on, reports nothing. Tapping b switches a off before b reports
    // itself on, and the two taps on c turn it on and off again.
    for (const char* const name : {"a", "b", "c", "c"}) ui.Tap(name);
    EXPECT_EQ(Taken(), "a- b+ c+ c- ");
    EXPECT_FALSE(ui.IsShown("c/mark"));
}

TEST_F(ControlsTest, ASliderFollowsThePointerAndNotifiesOnRequest) {
    Show(R"(<ui.Slider width="454"/>)");
    const auto slider = The<Slider>("Slider");
    float notified = -1;
    slider->onChange.Add([&](float v) { notified = v; });
    ui.Drag("Slider", {100, 300});
    // A quarter of the range for 100 units means that the value spans 400 of the 454 units: 0.5 +
    // 100 / 400 = 0.75. The 300 units of vertical movement don't count.
    EXPECT_NEAR(notified, 0.75f, 1e-4f);
    slider->Set(7, Notify::No);
    // 7 is beyond the range, so the bar is simply full. The handler keeps its old value because
    // Notify::No was passed.
    EXPECT_EQ(slider->foreground->fillAmount, 1);
    EXPECT_NEAR(notified, 0.75f, 1e-4f);
}

TEST_F(ControlsTest, DraggingAButtonInAListScrollsInPlaceOfClicking) {
    const auto list = ShowList();
    The<Button>("row3")->onClick.Add([this] { record += "click"; });
    ui.Drag("row3", {0, 150});
    // The content follows the finger from 200 to 350, and the bar shows 150 / 600 = 0.25.
    EXPECT_NEAR(RectOf("row0").top, 350, 1);
    EXPECT_NEAR(list->scrollBar->value(), 0.25f, 0.01f);
    EXPECT_EQ(Taken(), "");

    ui.ScrollTo("row9");
    EXPECT_EQ(list->value(), 1);
    list->scrollBar->value(0);
    EXPECT_EQ(RectOf("row0").top, 200);
}

TEST_F(ControlsTest, AListCoastsAfterAFlickAndTurnsWithTheWheel) {
    const auto list = ShowList();
    stage.input().Press(0, ScreenPoint({}));
    ui.Frame();
    stage.input().Move(0, ScreenPoint({0, 30}));
    ui.Frame();
    stage.input().Release(0, ScreenPoint({0, 30}));
    ui.Wait(2);
    const float coasted = RectOf("row0").top;
    // The finger itself moves the list by only 30, so the rest of the way is coasting. More than
    // 350 also leaves the wheel room to turn the list back by 150 without meeting its start at
    // 200.
    EXPECT_GT(coasted, 350);

    stage.input().Hover(ScreenPoint({}));
    stage.input().Scroll(1);
    ui.Wait(2);
    EXPECT_NEAR(RectOf("row0").top, coasted - 150, 5);
}

TEST_F(ControlsTest, TheWheelTurnsAListAlsoOverADraggableItem) {
    ShowList();
    The<DragObject>("row1")->enabled(true);
    stage.input().Hover(ScreenPoint(RectOf("row1").center()));
    stage.input().Scroll(-1);
    ui.Wait(2);
    EXPECT_NEAR(RectOf("row0").top, 350, 5);
}

TEST_F(ControlsTest, ADraggedObjectSnapsBackAfterItsHandlers) {
    Show(
        R"(<ui.ScrollList size="400"><Set of="content" height="900"><Image with="DragObject" size="100" top="0"/></Set></ui.ScrollList>)");
    std::vector<float> drops;
    const auto drag = The<DragObject>("Image");
    drag->onDragEnd.Add([&] { drops.push_back(RectOf("Image").top); });
    ui.Drag("Image", {0, 120});
    EXPECT_EQ(RectOf("Image").top, 200);
    EXPECT_FALSE(drag->wasCutOff());

    // Two ways to end a drag without lifting the finger. Both must still run the end handlers, put
    // the object back and mark the drag as cut off.
    const std::function<void()> interruptions[] = {
        [&] { stage.input().CancelTouches(); }, [&] { drag->enabled(false); }};
    for (const auto& interrupt : interruptions) {
        ui.Drag("Image", {0, 120});
        stage.input().Press(0, ui.Reach(drag->object()));
        ui.Frame();
        // Moving to the screen centre carries the picture's centre there, so its top is at 50 when
        // the interruption comes.
        stage.input().Move(0, ScreenPoint({}));
        ui.Frame();
        interrupt();
        ui.Frame();
        EXPECT_EQ(RectOf("Image").top, 200);
        EXPECT_TRUE(drag->wasCutOff());
    }
    // Handlers run before the object snaps back and therefore see 200 + 120 = 320 for a finished
    // drag and 50 for an interrupted one. The first value is from the drag before the loop, then
    // each interruption adds a pair.
    EXPECT_THAT(drops, testing::Pointwise(testing::FloatNear(0.1f), {320.f, 320.f, 50.f, 320.f, 50.f}));
}

TEST_F(ControlsTest, ATextInputEditsAtItsCaretWhileItHasTheFocus) {
    Show(R"(<ui.TextField characterLimit="6"/><ui.Button at="0 300"/>)");
    const auto input = The<TextInput>("TextField");
    input->onSubmit.Add([&] { record += input->value(); });
    ui.Type("ignored");
    ui.Tap("TextField");
    EXPECT_TRUE(stage.input().wantsText);
    // These are five characters of the six allowed, although the Cyrillic letters take two bytes
    // each. Left puts the caret before the last letter, Backspace removes the one before it, and
    // the four that remain leave room for just two of the next four typed.
    ui.Type("[b]ёж");
    ui.PressKey(Key::Left);
    ui.PressKey(Key::Backspace);
    ui.Type("уxyz");
    // The tag appears as typed: an input doesn't treat its text as markup.
    EXPECT_THAT(ui.Texts(), testing::ElementsAre("[b]уxж"));
    ui.PressKey(Key::Enter);
    EXPECT_EQ(Taken(), "[b]уxж");

    ui.Tap("TextField");
    ui.Tap("Button");
    EXPECT_FALSE(input->hasFocus() || stage.input().wantsText);
}

} // namespace
} // namespace Engine
