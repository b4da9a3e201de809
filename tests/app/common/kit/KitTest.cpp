/*
 * Exercises small interface helpers one by one: pooling, counters, coordinate conversion, name
 * tags, popups, dragging and a glow effect. Each test builds its objects from markup, then
 * alternates calls with frames, because many results appear only after a frame has run. Positions
 * are in interface units measured from the centre of the screen, whose height is 1080 units in
 * these tests.
 */
#include "app/common/kit/NameBubble.h"
#include "app/common/kit/SimpleObjectPool.h"
#include "app/common/kit/TweenValue.h"
#include "app/common/kit/VarnickPopupAnimator.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/kit/Varnick_SimpleDragObject.h"
#include "app/common/kit/decorations/VarnickAnimationGlowSparks.h"
#include "app/common/kit/layout/ArrowAngleDistancer.h"
#include "app/common/kit/layout/UIFollowTarget.h"
#include "app/common/kit/layout/VarnickComonTool.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/WidgetFixture.h"

namespace Varnick::Tools {
namespace {

using namespace GameCore::UI;
using Engine::Vector3;
using KitTest = Engine::WidgetFixture;

TEST_F(KitTest, APoolReusesHiddenCopies) {
    Show(R"(<Object name="Pool" with="SimpleObjectPool"><Widget name="templateObject" at="5 5"/></Object>)");
    const auto pool = The<SimpleObjectPool>("Pool");
    const auto first = pool->GetObject(), second = pool->GetObject();
    EXPECT_NE(first, second);
    // A copy starts at the origin and does not take over the template's place at 5 5.
    EXPECT_EQ(first->transform().localPosition(), Vector3{});

    // Disabling the pool hides every copy it has handed out. It still serves requests afterwards,
    // starting again with the first copy, which it shows.
    pool->enabled(false);
    EXPECT_FALSE(second->active());
    EXPECT_EQ(pool->GetObject(), first);
    EXPECT_TRUE(first->active());
}

TEST_F(KitTest, ACounterIsPlayedFromEitherEndAndStoppedAtEither) {
    // The end value is odd and above 2^24 = 16777216, so a float could not hold it; a counter that
    // went through float would show a different last digit.
    Show(R"(<Label><with.TweenValue from="0" to="20000001" isShowPlus="true" enabled="false"/></Label>)");
    const auto label = The<Engine::TextLabel>("Label");
    // The list starts with an empty handle to show that the animator's calls skip it.
    const std::vector<Engine::Handle<TweenValue>> counters{nullptr, The<TweenValue>("Label")};

    VarnickTweensAnimator::PlayFormEnd(counters);
    EXPECT_EQ(label->text(), "+20000001");
    Frame(0.25);
    // A quarter of the second has passed: 20000001 * 0.75 = 15000000.75, and the fraction is cut
    // off. Played from the start, the same quarter gives 5000000.25, shown as 5000000.
    EXPECT_EQ(counters[1]->value(), 15000000);
    VarnickTweensAnimator::PlayFormStart(counters);
    Frame(0.25);
    EXPECT_EQ(label->text(), "+5000000");

    VarnickTweensAnimator::SetFinish(counters);
    // The extra frame shows that the counter has really stopped and does not overwrite the final
    // value.
    Frame(0.25);
    EXPECT_EQ(label->text(), "+20000001");
    EXPECT_EQ(counters[1]->TryParseValue(), 20000001);
    counters[1]->SetStartToCurrentValue();
    counters[1]->value(7);
    counters[1]->SetEndToCurrentValue();
    EXPECT_EQ(std::pair(counters[1]->from, counters[1]->to), std::pair(20000001, 7));
    counters[1]->from = 0;
    VarnickTweensAnimator::SetNull(counters);
    Frame(0.25);
    // Zero is written without a plus sign even though isShowPlus is set.
    EXPECT_EQ(label->text(), "0");
    label->text("7 of 9");
    // Text that is not wholly a number parses as 0, not as the leading 7.
    EXPECT_EQ(counters[1]->TryParseValue(), 0);
}

TEST_F(KitTest, PositionsAreInUnitsFromTheCentreAtAnyResolution) {
    ui.ResizeScreen({1170, 540});
    Show(R"(<Object name="Arrow" with="ArrowAngleDistancer" arrowVerticalDistance="100"/>)");
    // At a height of 540 pixels one pixel is two units, so 1170 pixels are 2340 units. The touch
    // at pixel 585, 540 is the middle of the top edge: (540 - 270) * 2 = 540.
    EXPECT_FLOAT_EQ(VarnickComonTool::screenWidth(), 2340);
    EXPECT_EQ(VarnickComonTool::GetTouchPosition({585, 540}), (Vector3{0, 540, 0}));

    const auto arrow = The<ArrowAngleDistancer>("Arrow");
    arrow->SetAngle(0);
    // Only the vertical distance is set in the markup, so 150 is the default horizontal one. The
    // arrow thus moves on an ellipse, reaching 100 at 90 degrees.
    EXPECT_EQ(arrow->transform().localPosition(), (Vector3{150, 0, 0}));
    arrow->SetAngle(90);
    EXPECT_NEAR(arrow->transform().localPosition().Distance({0, 100, 0}), 0, 0.01f);

    Show(
        R"(<Object name="Anchor" at="1 0"><Object name="Middle" at="20 0" scale="3"><Object name="Leaf" at="300 5"/></Object></Object>)");
    const auto place = [this](const char* name) -> auto& { return shown->FindNamed(name)->transform(); };
    // The local positions are added up to and including the anchor's own, without applying scale:
    // 300 + 20 + 1 = 321. With Middle's scale of 3 the leaf would count as 900.
    EXPECT_EQ(
        VarnickComonTool::GetRelativeLocalPosition(place("Leaf"), place("Anchor")), (Vector3{321, 5, 0}));
}

TEST_F(KitTest, ANameTagFollowsItsCharacterUntilItIsFrozen) {
    stage.root()->Create("Camera")->Add<Engine::Camera>()->fieldOfView = 90;
    const auto character = stage.root()->Create("Character");
    character->transform().position({5, 0, 10});
    Show(R"(<Object at="70 0"><Prefabs.UI.Parts.NameBubble name="Tag" relativePosition="0 30"/></Object>)");
    const auto tag = The<NameBubble>("Tag");
    tag->InitBubble("Ann", character);
    ui.Frame();
    // With a field of view of 90 degrees, a depth of 10 spans 10 to each side vertically, or 540
    // units. The character's x of 5 is therefore 270 units, less the holder's 70; the 30 comes
    // from relativePosition.
    EXPECT_EQ(tag->transform().localPosition(), (Vector3{200, 30, 0}));
    EXPECT_EQ(UIFollowTarget::GetActualPosition(character, tag->transform()), (Vector3{200, 0, 0}));
    // This overload answers in screen coordinates from the corner, so half of 1920 by 1080 is
    // added.
    EXPECT_NEAR(
        UIFollowTarget::GetActualPosition(tag->object()).Distance({960 + 270, 540 + 30, 0}), 0, 0.01f);
    EXPECT_EQ(UIFollowTarget::GetActualPosition(nullptr, tag->transform()), Vector3{});
    The<UIFollowTarget>("Tag")->SetVisible(false);
    EXPECT_FALSE(ui.IsShown("Tag/Plate") || ui.IsShown("Tag/tail"));
    The<UIFollowTarget>("Tag")->SetVisible(true);

    The<UIFollowTarget>("Tag")->isFreezed = true;
    // Unfrozen, the tag would move to -70, 30 with the character at the centre; the check after
    // the frame expects the old place.
    character->transform().position({0, 0, 10});
    tag->SetColor(Engine::Color::White, {1, 1, 0, 1});
    tag->DisableName();
    EXPECT_EQ(The("tail")->color, (Engine::Color{1, 1, 0, 1}));
    ui.Frame();
    EXPECT_EQ(tag->transform().localPosition(), (Vector3{200, 30, 0}));
}

TEST_F(KitTest, APopupHidesOnceItHasOpened) {
    Show(R"(<Widget name="Veil"/>
            <Widget name="Popup" with="VarnickPopupAnimator" wgtDarkAlphaBackground="Veil" darkMultiplyer="0.5"/>)");
    const auto popup = The<VarnickPopupAnimator>("Popup");
    ui.Wait(0.1);
    // The popup is still opening, so this call is dropped rather than queued: the popup is at full
    // size later on.
    popup->Hide();
    ui.Wait(0.3);
    EXPECT_EQ(popup->transform().localScale(), Vector3::One) << "it was still opening";
    EXPECT_FLOAT_EQ(The("Veil")->alpha(), 0.47f);

    for (int i = 0; i < 2; ++i) {
        popup->Hide();
        ui.Wait(0.1);
        EXPECT_TRUE(popup->object()->active());
        ui.Wait(0.2);
        EXPECT_FALSE(popup->object()->active());
        EXPECT_EQ(The("Veil")->alpha(), 0);
        popup->object()->active(true);
        // This wait lets the reopening finish; otherwise the next round's Hide would be ignored
        // like the first one.
        ui.Wait(0.3);
        EXPECT_TRUE(popup->object()->active());
    }
}

TEST_F(KitTest, ADraggedObjectIsLiftedAndReturnsOnceHoweverTheDragEnds) {
    Show(R"(<Object name="Home" at="100 0">
              <Widget name="Item" with="Varnick_SimpleDragObject" size="90" at="0 10"><Widget name="Icon" depth="2"/></Widget>
            </Object>)");
    const auto drag = The<Varnick_SimpleDragObject>("Item");
    int ends = 0;
    // The handler moves the item out of Home, so the checks at the end prove that the drag
    // restores the parent, place and depth by itself.
    drag->onDragStart.Add([&] { drag->object()->parent(shown); });
    drag->onDragEnd.Add([&] {
        ++ends;
        // The end is announced before anything is restored: the icon is still raised by 1000, and
        // the item is still where it was dropped, its left edge near 400 - 45 = 355.
        EXPECT_EQ(The("Icon")->depth, 1002);
        EXPECT_GT(RectOf("Item").left, 200);
    });
    ui.Drag("Item", {300, 0});
    EXPECT_EQ(ends, 1);

    stage.input().Press(0, ScreenPoint({100, 10}));
    ui.Frame();
    stage.input().Move(0, ScreenPoint({400, 10}));
    ui.Frame();
    // Disabling the component in mid-drag must end the drag at once. The finger is still down, and
    // its next move must neither drag the item nor raise a second end.
    drag->enabled(false);
    stage.input().Move(0, ScreenPoint({500, 10}));
    ui.Frame();
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(drag->object()->parent()->name(), "Home");
    EXPECT_EQ(drag->transform().localPosition(), (Vector3{0, 10, 0}));
    EXPECT_EQ(The("Icon")->depth, 2);
}

TEST_F(KitTest, TheGlowBangsOnceEvenIfAFrameSkipsTheMoment) {
    Show(R"(<Prefabs.UI.Parts.GlowSparks name="Glow"/>)");
    const auto glow = The<VarnickAnimationGlowSparks>("Glow");
    int bangs = 0;
    glow->actionOnBang = [&] { ++bangs; };

    glow->isPlayAnim = true;
    ui.Wait(0.86);
    EXPECT_EQ(bangs, 0);
    EXPECT_GT(The("sprOverlay")->alpha(), 0.9f);
    // One long frame jumps from before the bang to after it, so the effect must test for having
    // passed the moment, not for meeting it.
    Frame(0.2);
    EXPECT_EQ(bangs, 1);
    EXPECT_TRUE(ui.IsShown("particles/templateObject"));
    ui.Wait(2);
    EXPECT_EQ(bangs, 1);
    EXPECT_FALSE(ui.IsShown("sprOverlay") || ui.IsShown("particles/templateObject"));
}

} // namespace
} // namespace Varnick::Tools
