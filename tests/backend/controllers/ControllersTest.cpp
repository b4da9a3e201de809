/*
 * Tests three controllers through what they send and show: upgrades by their requests, purchases
 * and quests by the lines in the ports. A sync puts the profile into a state, the controller
 * reacts, and the test reads the pending request or takes the recorded calls. Many checks depend
 * on the manual time, and each look at a pending request adds 0.1 seconds to it.
 */
#include "backend/ScriptedClient.h"
#include "backend/controllers/PurchaseController.h"
#include "backend/controllers/QuestsController.h"
#include "backend/controllers/UpgradesController.h"

namespace GameCore::Data {
namespace {

struct UpgradesControllerTest : ScriptedClient {
    UpgradesControllerTest() {
        // Init has to find a synced profile, even an empty one.
        Sync("");
        upgrades.Init();
    }

    // Doubled braces come out as single ones, so the text is a valid state with one upgrade of
    // type 1 and data 1, the one that `completion` names.
    static std::string Running(int seconds) {
        return Engine::Format(
            "user {{ upgrades {{ key: 1 value {{ type: 1 data: 1 timeLeft: {0} }} }} }}", seconds);
    }
    std::string Sent() { return PendingMessage("User.Upgrade"); }

    const std::string completion = "operation: Complete type: CharacterLevelUpgradeType data: 1";
    const UpgradeTarget item{UpgradeType::ItemLevelUpgradeType, 7};
    // The stage owns the controller. It belongs to the base class, so it exists before this member
    // is set.
    UpgradesController& upgrades = *stage.root()->Add<UpgradesController>();
};

struct PurchaseControllerTest : ScriptedClient {};
struct QuestsControllerTest : ScriptedClient {};

} // namespace

TEST_F(UpgradesControllerTest, SendsOneRequestAtATimeAndGoesOnAfterABadResponse) {
    upgrades.UpgradesUpdated.Listen([this] { heard.push_back("updated"); }).AddTo(connections);
    upgrades.StartUpgrade(item);
    upgrades.SpeedUp(item);
    EXPECT_EQ(Sent(), "type: ItemLevelUpgradeType data: 7");
    // The failed start is not sent again; the queue moves on to the speed-up. Only the good answer
    // raises the update, hence the single line at the end.
    Respond("", 502);
    EXPECT_EQ(Sent(), "operation: SpeedUp type: ItemLevelUpgradeType data: 7");
    Answer();
    EXPECT_EQ(heard, Lines{"updated"});
}

TEST_F(UpgradesControllerTest, AFreshUpgradeIsCompletedOnceAndOnlyWhenItsTimeIsOver) {
    // Time that passes before the sync must not count towards the upgrade's two seconds. The first
    // check then comes at about 1.6 seconds, the second after 2.
    Run(5);
    Sync(Running(2));
    Run(1.5);
    EXPECT_EQ(PendingPath(), "");
    Run(0.5);
    EXPECT_EQ(Sent(), completion);
    // The empty value takes the upgrade away, so three more seconds bring no second completion.
    Answer("user { upgrades { key: 1 value {} } }");
    Run(3);
    EXPECT_EQ(http.exchanges.size(), 1u);
}

TEST_F(UpgradesControllerTest, AnEarlyCompletionIsRetriedAfterASecondBehindTheWaitingRequests) {
    Sync(Running(0));
    // Lets the completion leave first, so that the start below has to wait behind it.
    Run();
    upgrades.StartUpgrade(item);
    Answer("error: 784");
    // With the 0.1 seconds in Answer and in PendingPath this makes 0.9, still under the second of
    // waiting. The start is held back for that time too, and is the request answered next.
    Run(0.7);
    EXPECT_EQ(PendingPath(), "");
    Run(0.3);
    Answer();
    EXPECT_EQ(Sent(), completion);
}

TEST_F(UpgradesControllerTest, ARequestThatIsOnlyQueuedGoesFirstLater) {
    // With false the request is only queued. The next call sets the queue going, and the order of
    // arrival is kept.
    upgrades.Complete(item, false);
    EXPECT_EQ(PendingPath(), "");
    upgrades.StartUpgrade(item);
    EXPECT_EQ(Sent(), "operation: Complete type: ItemLevelUpgradeType data: 7");
    Answer();
    EXPECT_EQ(Sent(), "type: ItemLevelUpgradeType data: 7");
}

TEST_F(UpgradesControllerTest, AStaleViewIsRefreshedAndAnUpgradeThatIsStillReadyIsCompleted) {
    Sync(Running(0));
    // This error leads to a new request for the user's state instead of a plain retry. The fresh
    // state still shows no time left, so the completion is sent again.
    Answer("error: 781");
    EXPECT_EQ(PendingPath(), "/user/info");
    Answer(Running(0));
    Run(1);
    EXPECT_EQ(Sent(), completion);
}

TEST_F(PurchaseControllerTest, RunsTheActionOrOffersWhatIsMissing) {
    SyncUser("balance { gold: 4 silver: 10 }");
    // A price equal to the balance is enough. The purchase does not lower the local balance, so
    // the 7 gold below still lack 3.
    PurchaseController::PurchaseForGold(4, Listener("bought"));
    PurchaseController::PurchaseForGold(5, Listener("too dear"));
    PurchaseController::ForceBuyGold(7, Listener("too dear"));
    EXPECT_EQ(ports.Take(), (Lines{"menu_buy_item", "menu_error", "need gold", "menu_error", "buy 3 gold"}));

    CharacterLevelUpgrade step;
    step.silver = 12;
    step.gold = 5;
    PurchaseController::PurchaseUpgrade(step, {});
    // With this property set, the same step is paid in gold: 5 against a balance of 4 lacks 1,
    // where silver lacked 2.
    Configure("commonProps { key: 28 value: 1 }");
    PurchaseController::PurchaseUpgrade(step, Listener("bought later"));
    EXPECT_EQ(ports.Take(), (Lines{"menu_error", "need 2 silver", "menu_error", "need 1 gold"}));
    // Presses the last dialog, the one for gold, so only its action is heard.
    ports.button();
    EXPECT_EQ(heard, (Lines{"bought", "bought later"}));
}

TEST_F(QuestsControllerTest, DailyQuestsAreAssignedOnceADayAndLaterCompletionsGetATile) {
    using namespace Quests::QuestsController;
    SyncUser("dailyQuestsResetTimeRemaining: 5 dailyQuests [{ id: 1 state: Completed }, { id: 2 }]");
    PrepareDailyQuests();
    // Quest 1 is reported as assigned although it is already completed, and it gets no tile.
    const Lines assigned{"daily quest_assigned 1", "daily quest_assigned 2"};
    EXPECT_EQ(ports.Take(), assigned);
    EXPECT_FALSE(CanSendDailyQuest());

    SyncUser("dailyQuestsResetTimeRemaining: 5 dailyQuests { id: 2 state: Completed }");
    EXPECT_EQ(ports.Take(), (Lines{"daily tile 2", "daily completed 2"}));
    // Passes the 5 seconds to the reset, after which the same quests are assigned anew and sending
    // is allowed again.
    Run(7);
    EXPECT_EQ(ports.Take(), assigned);
    EXPECT_TRUE(CanSendDailyQuest());
}

TEST_F(QuestsControllerTest, NineRewardedStoryQuestsOpenTheChaptersReward) {
    // Quest 1 belongs to chapter 2, and only the second reward has that chapter, which explains
    // the "1 rewards" below.
    Configure(R"(storyQuests { key: 1 value { chapter: 2 } }
                 storyQuestRewards [{ key: 1 value { chapter: 1 } }, { key: 2 value { chapter: 2 } }])");
    SyncUser("storyQuests { id: 1 }");
    Quests::QuestsController::PrepareStoryQuests();
    SyncUser("storyQuests { id: 1 state: Completed }");
    EXPECT_EQ(ports.Take(), (Lines{"story quest_assigned 1", "story tile 1", "story completed 1"}));

    std::string chapter;
    // Appends nine entries of the repeated field, so all the quests arrive as rewarded in one
    // sync.
    for (int id = 1; id <= 9; ++id)
        chapter += Engine::Format("storyQuests {{ id: {0} state: Rewarded }}", id);
    SyncUser(chapter);
    EXPECT_EQ(ports.Take(), Lines{"chapter 2 with 1 rewards"});
}

} // namespace GameCore::Data
