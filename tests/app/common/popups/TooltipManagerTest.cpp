/*
 * Checks where speech and progress bubbles appear, what they say and when they close. TargetAt
 * puts an 80 unit wide button on the screen as the thing to point at, and RectAt gives a part's
 * rectangle in the coordinates of the root, so that positions can be compared with the target's.
 */
#include "app/common/popups/FrameworkFixture.h"
#include "engine/core/text/Format.h"
#include "engine/widgets/Button.h"

namespace GameCore::UI {
namespace {

using testing::ElementsAre;

class TooltipManagerTest : public FrameworkFixture {
protected:
    Engine::Handle<Engine::SceneObject> TargetAt(Engine::Vector2 at) {
        Show(Engine::Format(R"(<Widget name="Target" with="Button" size="80" at="{0} {1}"/>)", at.x, at.y));
        return ui.Find("Target");
    }

    Engine::Rect RectAt(std::string_view path) const {
        return ui.Find(path)->Get<Engine::Widget>()->RectIn(root->transform());
    }
};

TEST_F(TooltipManagerTest, ABubblePointsAtItsTargetAndStaysOnTheScreen) {
    using enum BubbleDir;
    // The direction is a wish that gives way to the screen. The automatic ones put the bubble to
    // the left of a target right of the middle, as at x = 10. UpRight turns left at x = 860, where
    // the right edge at 960 is too close, and turns down at y = 480, where there is no room above.
    const struct {
        Engine::Vector2 at;
        BubbleDir dir;
        bool isAbove, isLeft;
    } cases[]{
        {{0, 0}, Up_HorizontalAuto, true, false},
        {{10, 0}, Up_HorizontalAuto, true, true},
        {{10, 0}, Down_HorizontalAuto, false, true},
        {{-300, 0}, DownLeft, false, true},
        {{860, 0}, UpRight, true, true},
        {{0, 480}, UpRight, false, false},
    };
    for (const auto& [at, dir, isAbove, isLeft] : cases) {
        SCOPED_TRACE(Engine::Format("{0} {1}, direction {2}", at.x, at.y, dir));
        tooltips->SetSpeachText(TargetAt(at), "This survivor is still locked", dir);
        ui.Wait(0.2);
        const Engine::Rect body = RectAt("normalBubble");
        // The bubble keeps 20 units from the target's edge, which is 40 from its centre. For a
        // target at y = 0 a bubble above starts at 60; for one at y = 480 a bubble below has its
        // top at 420.
        EXPECT_NEAR(isAbove ? body.bottom - at.y : at.y - body.top, 40 + 20, 0.1f);
        EXPECT_EQ(body.center().x < at.x, isLeft);
        EXPECT_LT(body.right, 960);
        // The tail sits below a bubble that is above its target and on top of one that is below.
        EXPECT_NEAR(RectAt(isAbove ? "normalBubble/Tail" : "normalBubble/TopTail").center().x, at.x, 0.1f);
    }
}

TEST_F(TooltipManagerTest, ABubbleSurvivesTheTapThatOpensItButNotTheNext) {
    const auto target = TargetAt({});
    // In the text [br] becomes a line break, and [bb] vanishes even within a word.
    target->Get<Engine::Button>()->onClick.Add([&] { tooltips->SetSpeachText(target, "one[br]t[bb]wo"); });
    ui.Tap(target);
    ui.Wait(5);
    EXPECT_THAT(ui.Texts(), ElementsAre("one\ntwo"));

    // This target is a new one without the click handler, so the tap can only close the bubble and
    // not reopen it.
    ui.Tap(TargetAt({}));
    ui.Wait(0.2);
    EXPECT_FALSE(tooltips->isActive());
}

TEST_F(TooltipManagerTest, ANewBubbleCancelsThePendingClose) {
    const auto target = TargetAt({});
    tooltips->SetSpeachText(target, "old");
    ui.Wait(0.2);
    // The tap starts to close the old bubble. The new one comes before that has finished and must
    // not be closed in its place.
    ui.Tap(target);
    tooltips->SetSpeachText(target, "new", BubbleDir::UpLeft, {}, true);
    ui.Wait(1);
    EXPECT_THAT(ui.Texts(), ElementsAre("new"));

    // Without a target there is nothing to point at, so the call closes the bubble that is open.
    tooltips->SetSpeachText({}, "no target");
    EXPECT_FALSE(tooltips->isActive());
}

TEST_F(TooltipManagerTest, TheProgressBubbleListsGoldOnlyIfThereIsAny) {
    tooltips->SetProgressText(TargetAt({}), "Escape", 30, {}, 5);
    ui.Wait(0.2);
    EXPECT_THAT(ui.Texts(), ElementsAre("Escape", "Reward", "30", "5"));
    tooltips->SetProgressText(TargetAt({}), "Escape", 30, {}, 0);
    ui.Wait(0.2);
    EXPECT_FALSE(ui.IsShown("progressBubble/gold"));
    // Shows the gold row even though the amount was 0.
    tooltips->ActiveGold(true);
    EXPECT_TRUE(ui.IsShown("progressBubble/gold"));
    tooltips->CloseSpecthProgressText();
    EXPECT_FALSE(ui.IsShown("progressBubble"));
}

} // namespace
} // namespace GameCore::UI
