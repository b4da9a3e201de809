/*
 * Drives the rating dialog by its buttons and checks where each answer leads. Ask requests the
 * dialog, taps pick stars and send them, and the outcome is read from the visible texts, the popup
 * manager, the recorded SDK calls and the log. A rating of 2 leads on to a feedback form, while a
 * 4 opens the store page and leaves no popup behind.
 */
#include "app/common/rateus/UIRateUs.h"

#include "app/ScreenFixture.h"
#include "app/common/flow/ActionQueueController.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/rateus/RateUsController.h"
#include "standin/sdk/Sdks.h"

namespace GameCore::UI {
namespace {

class UIRateUsTest : public ScreenFixture {
protected:
    UIRateUsTest() { Start(); }

    // Also called where no dialog may appear: the half second then gives an unwanted one time to
    // show itself.
    void Ask() {
        RateUsController::ShowRateUs();
        ui.Wait(0.5);
    }

    // The store counts as opened once a log entry holds a market address, so this depends on the
    // opened link being logged.
    bool HasOpenedTheStore() const {
        return std::ranges::any_of(log.entries(), [](const auto& entry) {
            return entry.text.find("market://details") != std::string::npos;
        });
    }
};

TEST_F(UIRateUsTest, APoorRatingLeadsToTheFeedbackFormAndNeitherIsSentEmpty) {
    Ask();
    Tap("sendBtn");
    EXPECT_THAT(ui.Texts(), testing::Contains("Choose a rating first."));
    EXPECT_FALSE(RateUsController::RateUsShown());

    Tap("btnStars/Star4");
    // The later tap has to win. If the 4 were kept, the store would open, as in the next test.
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
    EXPECT_FALSE(HasOpenedTheStore());
    // Times(1) also fails when an event is sent twice, for instance by the refused empty attempts
    // above.
    for (const char* event : {"af_rate_us_shown", "af_rate_us_2", "af_rate_us_feedback_sent"})
        EXPECT_THAT(sdks().calls, testing::Contains(testing::HasSubstr(event)).Times(1));
}

TEST_F(UIRateUsTest, AGoodRatingOpensTheStoreInsteadOfTheForm) {
    Ask();
    Tap("btnStars/Star4");
    Tap("sendBtn");
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
    EXPECT_TRUE(RateUsController::RateUsShown());
    EXPECT_TRUE(HasOpenedTheStore());
    EXPECT_THAT(sdks().calls, testing::Contains(testing::HasSubstr("af_rate_us_4")).Times(1));
}

TEST_F(UIRateUsTest, TheQuestionReturnsAfterTheBackKeyButNotAfterTheCloseButton) {
    Ask();
    ui.PressBack();
    ui.Wait(0.5);
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());

    Ask();
    Tap("dialogs/Close");
    Ask();
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

} // namespace
} // namespace GameCore::UI
