/*
 * Checks the question for a rating and what follows each way out of it. A poor rating leads on to
 * the feedback form, a good one ends the matter, and RateUsShown decides whether ShowRateUs opens
 * the dialog another time.
 */
#include "app/screens/rewards/UIRateUs.h"

#include "app/screens/ScreenFixture.h"
#include "app/client/flow/ActionQueueController.h"
#include "app/screens/rewards/RateUsController.h"
#include "app/ui/framework/PopupManager.h"

namespace GameCore::UI {
namespace {

class UIRateUsTest : public ScreenFixture {
protected:
    UIRateUsTest() { Start(); }

    void Ask() {
        RateUsController::ShowRateUs();
        ui.Wait(0.5);
    }

};

TEST_F(UIRateUsTest, APoorRatingLeadsToTheFeedbackFormAndNeitherIsSentEmpty) {
    Ask();
    Tap("sendBtn");
    EXPECT_THAT(ui.Texts(), testing::Contains("Choose a rating first."));
    // A refused send must not count as an answer, or the question wouldn't come back.
    EXPECT_FALSE(RateUsController::RateUsShown());

    Tap("btnStars/Star4");
    // The later tap replaces the earlier one: four stars alone would have skipped the feedback
    // form.
    Tap("btnStars/Star2");
    ExpectGoodLayout("rate-us");
    Tap("sendBtn");
    EXPECT_TRUE(RateUsController::RateUsShown());
    ExpectGoodLayout("feedback");

    Tap("submitBtn");
    EXPECT_THAT(ui.Texts(), testing::Contains("Write something first."));
    Tap("inputField");
    ui.Type("More maps");
    ui.PressBack();
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts(), testing::Contains("More maps")) << "the back key only leaves the field";
    Tap("submitBtn");
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

TEST_F(UIRateUsTest, AGoodRatingAsksForNoFeedback) {
    Ask();
    Tap("btnStars/Star4");
    Tap("sendBtn");
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
    EXPECT_TRUE(RateUsController::RateUsShown());
}

TEST_F(UIRateUsTest, TheQuestionReturnsAfterTheBackKeyButNotAfterTheCloseButton) {
    Ask();
    ui.PressBack();
    ui.Wait(0.5);
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());

    Ask();
    Tap("dialogs/Close");
    Ask();
    // The close button counts as an answer, so this last request opens nothing.
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

} // namespace
} // namespace GameCore::UI
