/*
 * Tests how bots choose, keep and give up their actions, and what they remember. A Scenario stops
 * all bots and parks the players, so that a test can place a few of them, start the one it is
 * about and wait for an action by its name. Most waits have a limit in seconds, and pairs of
 * checks shortly before and after a moment pin down durations. Tests with the usual setup use the
 * fixture Bots; those that need another maniac level or items build a Scenario of their own.
 */
#include "simulation/gameplay/ai/PlayerAI.h"

#include "config/FreshGameDataStorage.h"
#include "engine/core/Log.h"
#include "engine/core/Make.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/ai/AIActionFactory.h"
#include "simulation/gameplay/ai/actions/CommonActions.h"
#include "simulation/gameplay/ai/actions/SurvivorAbilityActions.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/Anchor.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/players/Step.h"
#include "simulation/world/Level.h"

#include <algorithm>
#include <gmock/gmock.h>

namespace GameCore::Common::Game::AI {
namespace {

// The items go to survivor 1, the `survivor` of a Scenario, and survivor 2, its `mate`, is a
// Savior.
Testing::MatchSetup BotSetup(std::int32_t maniacLevel = 5, std::vector<Data::ItemSlot> items = {}) {
    Testing::MatchSetup setup{.botsOn = true, .skipCountdown = false};
    setup.survivors[1] = Testing::SurvivorRecord(std::move(items));
    setup.survivors[2].aiRole = Data::AIRole::Savior;
    setup.maniac.aiLevel = maniacLevel;
    return setup;
}

/// A match in which all bots are stopped, with the survivors out of the way in a corner. A test starts those
/// that it is about.
struct Scenario {
    explicit Scenario(const Testing::MatchSetup& setup = BotSetup()) : match(setup) {
        // Stopping comes before running, so that no bot acts during these six seconds; the
        // countdown is not skipped. Players are placed last, when nothing moves them any more.
        for (PlayerObject* player : level.players()) player->playerAI->Stop();
        match.Run(6);
        for (PlayerObject* other : level.survivors()) match.Place(*other, {3, 11});
        match.Place(maniac, {47, 35});
    }

    // Places the bot first, so that it makes its first choice from the new position.
    void Start(PlayerObject& bot, Point position) {
        match.Place(bot, position);
        bot.playerAI->Start();
    }
    // Gives an empty text for a bot without an action, so Ends(bot, "", t) waits until it begins
    // one.
    static std::string ActionOf(const PlayerObject& bot) {
        const AIBaseAction* const action = bot.playerAI->currentAction();
        return action ? action->DebugName.str() : "";
    }
    bool Starts(const PlayerObject& bot, std::string_view action, float limitSeconds = 1) {
        return match.RunUntil([&] { return ActionOf(bot) == action; }, limitSeconds);
    }
    // Also true if the bot wasn't doing the action at all, so a test should first make sure that
    // it was.
    bool Ends(const PlayerObject& bot, std::string_view action, float limitSeconds) {
        return match.RunUntil([&] { return ActionOf(bot) != action; }, limitSeconds);
    }

    // Must stay the first member, because the references below are taken from it.
    Testing::TestMatch match;
    Level& level = match.level();
    PlayerObject& survivor = match.survivor(1);
    PlayerObject& mate = match.survivor(2);
    PlayerObject& maniac = match.maniac();
};

// Inherits the Scenario so that a test can use its members by their bare names; each test gets a
// new match.
struct Bots : ::testing::Test, Scenario {};

TEST_F(Bots, EveryConfiguredActionHasAClassAndAnUnknownOneHasNone) {
    using Data::GameDataStorage;
    for (PlayerObject* bot : {&survivor, &maniac}) {
        for (std::int32_t aiLevel = 1; aiLevel <= 9; ++aiLevel) {
            for (const auto& entry :
                 GameDataStorage::GetAILevel(bot->playerData()->role(), aiLevel).actions) {
                EXPECT_TRUE(
                    AIActionFactory::CreateAction(GameDataStorage::GetAIAction(entry.Action), *bot->playerAI))
                    << entry.Action;
            }
        }
    }
    const Data::FreshGameDataStorage fresh;
    // Replaces the configuration, so the loop over the real one has to come first. Class and
    // Target together name the class: Party asks for Common.AI_Dance, which doesn't exist, while
    // Rest has a class and must be missing from the log.
    GameDataStorage::Init(R"({"Actions": [{"Action": "Party", "Class": "Common.AI_", "Target": "Dance"},
                                          {"Action": "Rest", "Class": "Common.AI_Idle"}]})");
    EXPECT_FALSE(AIActionFactory::CreateAction(GameDataStorage::GetAIAction("Party"), *maniac.playerAI));
    const Engine::LogCapture log;
    AIActionFactory::LogUnknownClasses();
    EXPECT_EQ(
        log.texts(Engine::LogLevel::Error),
        "config/ai.json: bots skip the action Party, since there is no class Common.AI_Dance\n");
}

TEST_F(Bots, RefuseAnActionForAnUnknownState) {
    const Data::FreshGameDataStorage fresh;
    Data::GameDataStorage::Init(R"({
        "Actions": [{"Action": "Rest", "Class": "Common.AI_Idle", "State": "Tired"}],
        "Survivor1": [{"Action": "Rest", "Engineer": 1}]})");
    // Built outside the matcher, so the error has to come from Start and not from the constructor.
    PlayerAI newcomer(survivor);
    EXPECT_THAT(
        [&] { newcomer.Start(); }, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Tired")));
}

TEST(BeginnerManiac, GivesTheSurvivorsTenSeconds) {
    Scenario s(BotSetup(1));
    s.maniac.playerAI->Start();
    s.survivor.playerAI->Start();
    s.match.Run(0.2f);
    EXPECT_EQ(s.survivor.aiAction.value().str(), "3_MoveGen");
    // At 9.7 seconds the maniac is still without an action, and it must have one by 10.7. The
    // survivor was at work after 0.2 seconds.
    s.match.Run(9.5f);
    EXPECT_EQ(s.ActionOf(s.maniac), "");
    EXPECT_TRUE(s.Ends(s.maniac, "", 1));
}

TEST(ExpertManiac, FollowsFootprintsAndExplosions) {
    Scenario s(BotSetup(9));
    s.Start(s.maniac, {45, 29});
    // The explosion is away from the maniac, and no survivor is near, so the notification is what
    // draws it.
    s.maniac.SendNotification(Data::MinimapNotification::At({33, 35}, Data::MinimapEvent::Explode, ""));
    EXPECT_TRUE(s.Starts(s.maniac, "CheckNotif"));

    const auto step = Engine::Make<Data::Step>();
    step->position = s.maniac.GetPosition() + Point(0, 1);
    step->player = &s.survivor;
    step->time = 2;
    s.maniac.AddStep(step);
    // The fresh footprint takes the maniac away from the explosion it was going to check.
    EXPECT_TRUE(s.Starts(s.maniac, "AI_FollowSteps"));
    EXPECT_TRUE(s.Ends(s.maniac, "AI_FollowSteps", 2.5f));
}

TEST_F(Bots, ASurvivorRepairsFleesAndGoesBackToWork) {
    Start(survivor, {23, 21});
    ASSERT_TRUE(Starts(survivor, "Repair", 20));
    match.Run(3);
    EXPECT_EQ(survivor.activity.value(), Data::PlayerActivity::Repair);

    match.Place(maniac, survivor.GetPosition() + Point(0, 3.5f));
    ASSERT_TRUE(Starts(survivor, "AI_EscapeManiac"));
    match.Run(1);
    // The maniac's bot is stopped, so the distance can grow from 3.5 to over 5 only by the
    // survivor's own flight.
    EXPECT_GT(survivor.Distance(maniac), 5);

    match.Place(maniac, {47, 35});
    EXPECT_TRUE(Starts(survivor, "Repair", 30));
}

TEST_F(Bots, AnActionThatGetsTheBotNowhereEndsAfterASecond) {
    Start(maniac, {23, 21});
    match.Tick();
    AIBaseAction& explore = *maniac.playerAI->FindAction<Actions::AI_Explore>();
    explore.breakability = 100;
    explore.priority = -1000; // keeps it from being chosen again
    maniac.playerAI->ForceStartAction(explore);
    // Without speed the bot can't get anywhere. The action must survive 0.9 seconds of this and be
    // over by 1.2.
    maniac.speed.value(0);
    match.Run(0.9f);
    EXPECT_EQ(ActionOf(maniac), "AI_Explore");
    EXPECT_TRUE(Ends(maniac, "AI_Explore", 0.3f));
}

TEST_F(Bots, GivingUpAnActionRefreshesTheAnchorOfAStuckBotUntilTheMatchEnds) {
    const auto stucked = std::make_shared<Data::Anchor>(survivor, 1.0f, 100.0f);
    const auto camper = std::make_shared<Data::Anchor>(survivor, 1.0f, 100.0f);
    survivor.StuckedAnchor = stucked;
    survivor.CamperAnchor = camper;
    Start(survivor, {23, 21});
    // Both anchors must be active first, or the checks below could not tell a refresh from an
    // anchor that never became active.
    ASSERT_TRUE(match.RunUntil([&] { return stucked->Active().value() && camper->Active().value(); }, 10));

    // Giving up the action refreshes the anchor of a stuck bot but leaves the camper's as it was.
    survivor.playerAI->DestroyAction(true);
    EXPECT_FALSE(stucked->Active().value());
    EXPECT_TRUE(camper->Active().value());
    // Refreshed by hand so that both are inactive when the survivor is disposed of; either one
    // becoming active in the next two seconds would show that it still runs.
    camper->Refresh();
    survivor.Dispose();
    match.Run(2);
    EXPECT_FALSE(stucked->Active().value() || camper->Active().value());
}

TEST_F(Bots, ASleepingBotDoesNothing) {
    Start(survivor, {23, 21});
    match.Tick();
    // Shows that the bot had something to do; otherwise the lack of an action below would prove
    // nothing.
    EXPECT_NE(ActionOf(survivor), "");
    survivor.playerAI->Sleep(3);
    match.Run(2.9f);
    EXPECT_EQ(ActionOf(survivor), "");
    EXPECT_TRUE(Ends(survivor, "", 0.3f));
}

TEST_F(Bots, AnAbilityThatWasInterruptedIsStartedAnewByAnActionThatReplans) {
    struct Repairing final : Actions::AI_AbilityPath<Abilities::Repair> {
        // The half second is the interval of replanning. After the interruption the bot is thus
        // still idle at 0.4 seconds and repairs again at 0.6.
        explicit Repairing(PlayerAI& ai) : AI_AbilityPath(ai, 0.5f) { breakability = 100; }
    } repairing(*survivor.playerAI);
    // Starts at an anchor of the generator, so the repair can begin at once, without the match
    // running.
    Start(survivor, level.generators()[2]->anchors().front());
    survivor.playerAI->ForceStartAction(repairing);
    EXPECT_EQ(survivor.activity.value(), Data::PlayerActivity::Repair);

    survivor.playerAbilities->TryCancelCurrentAbility(true);
    match.Run(0.4f);
    EXPECT_EQ(survivor.activity.value(), Data::PlayerActivity::Idle);
    match.Run(0.2f);
    EXPECT_EQ(survivor.activity.value(), Data::PlayerActivity::Repair);
    // The action is a local variable that dies before the match does, so the AI must let go of it
    // here.
    survivor.playerAI->Stop();
}

TEST_F(Bots, NobodyNoticesAnInvisiblePlayer) {
    maniac.playerEffects->StartEffect<Effects::InvisibilityEffect>(30);
    match.Place(maniac, {23, 21});
    Start(survivor, {19, 21});
    // The maniac is four units away, yet the survivor neither flees within the second nor
    // remembers having seen it.
    EXPECT_FALSE(Starts(survivor, "AI_EscapeManiac"));
    EXPECT_TRUE(survivor.playerAI->memory.GetLastSeenPosition(maniac, 1).empty());

    // The same the other way round: now the survivor is hidden and the maniac looks.
    survivor.playerAI->Stop();
    survivor.playerEffects->StartEffect<Effects::InvisibilityEffect>(30);
    match.Place(survivor, {19, 21});
    maniac.playerAI->Start();
    EXPECT_FALSE(Starts(maniac, "PursuitSurv"));
}

TEST_F(Bots, TheManiacHuntsASurvivorIntoACageAndAMateOpensIt) {
    match.Place(survivor, {23, 21});
    Start(maniac, {27, 19});
    ASSERT_TRUE(Starts(maniac, "PursuitSurv"));
    ASSERT_TRUE(Starts(maniac, "PortSurv", 30));
    ASSERT_TRUE(match.RunUntil([&] { return survivor.isLocked->value(); }, 15));

    // The maniac is stopped and taken away so that it can't disturb the rescue, which the mate
    // then has to carry out by itself.
    maniac.playerAI->Stop();
    match.Place(maniac, {25, 3});
    Start(mate, survivor.GetPosition() + Point(0, 3));
    EXPECT_TRUE(match.RunUntil([&] { return survivor.isActive->value(); }, 30));
}

TEST_F(Bots, APursuitEndsFiveSecondsAfterTheSurvivorIsOutOfRange) {
    match.Place(survivor, {43, 13});
    Start(maniac, {47, 13});
    ASSERT_TRUE(Starts(maniac, "PursuitSurv"));
    // Puts 44 units between them at once. The pursuit must still go on after 4.5 seconds and end
    // by 5.5.
    survivor.playerMovement->Teleport({3, 13});
    match.Run(4.5f);
    EXPECT_EQ(ActionOf(maniac), "PursuitSurv");
    EXPECT_TRUE(Ends(maniac, "PursuitSurv", 1));
}

TEST_F(Bots, TheManiacBreaksADoorThatIsInItsWay) {
    // The search yields an iterator to a pointer, hence two stars. The level must have a door at
    // exactly this point, as the result isn't checked.
    const Door& door = **std::ranges::find(level.doors(), Point(9, 25), &Door::GetPosition);
    for (PlayerObject* other : level.survivors()) match.Place(*other, {47, 13});
    match.Place(survivor, {9, 28});
    Start(maniac, {9, 22});
    ASSERT_TRUE(Starts(maniac, "AI_DestroyDoor", 3));
    // The door is at y = 25 and the maniac starts at 22, so passing 25 means that it went through.
    ASSERT_TRUE(match.RunUntil([&] { return maniac.GetPosition().y > 25; }, 20));
    EXPECT_TRUE(door.destructed->value());
}

TEST_F(Bots, ASilencedManiacWaitsBeforeADoorUntilItCanBreakIt) {
    for (PlayerObject* other : level.survivors()) match.Place(*other, {47, 13});
    match.Place(survivor, {9, 28});
    // The effect starts before the bot does and lasts 4 seconds. At 3.5 the maniac stands about
    // 0.7 before the door, and it must begin to break it within the next second.
    maniac.playerEffects->StartEffect<Effects::FlashlightEffect>(4);
    Start(maniac, {9, 22});

    match.Run(3.5f);
    EXPECT_NEAR(maniac.GetPosition().y, 24.3f, 0.2f);
    EXPECT_TRUE(Starts(maniac, "AI_DestroyDoor"));
}

TEST_F(Bots, TheManiacGoesOnBreakingADoorWhenItSeesAStunnedSurvivorBehindIt) {
    const Door& door = **std::ranges::find(level.doors(), Point(9, 25), &Door::GetPosition);
    for (PlayerObject* other : level.survivors()) match.Place(*other, {47, 13});
    match.Place(survivor, {9, 30});
    Start(maniac, {9, 22});
    // Waits until the door has lost some strength, so the stun comes while the maniac is already
    // breaking it.
    ASSERT_TRUE(match.RunUntil([&] { return door.hp.value() < 1; }, 5));
    match.Stun(survivor);
    EXPECT_TRUE(match.RunUntil([&] { return door.destructed->value(); }, 10));
}

TEST_F(Bots, TheManiacGetsCloseEnoughToUndoRepairs) {
    // Hides the survivors for longer than the test can last, so that the maniac has nobody to
    // hunt.
    for (PlayerObject* other : level.survivors())
        other->playerEffects->StartEffect<Effects::InvisibilityEffect>(60);
    // Each generator gets the same progress, so it doesn't matter which one the maniac picks: a
    // value below 0.5 shows its work.
    for (Generator* generator : level.generators()) generator->repairProgress.value(0.5f);
    Start(maniac, {23, 21});
    AIBaseAction& walk = *maniac.playerAI->FindAction<Actions::AI_MoveGenerator>();
    maniac.playerAI->ForceStartAction(walk);
    ASSERT_TRUE(Starts(maniac, "DestroyGen", 30));
    match.Run(3);
    EXPECT_TRUE(std::ranges::any_of(
        level.generators(), [](Generator* g) { return g->repairProgress.value() < 0.5f; }));
}

TEST_F(Bots, AWoundedSurvivorWaitsForItsHealer) {
    // The mate's bot stays stopped for now, so the wounded survivor has to ask and wait.
    match.Place(mate, {25, 21});
    match.Wound(survivor);
    match.Run(10);
    Start(survivor, {23, 21});
    ASSERT_TRUE(Starts(survivor, "AI_AskHeal", 3));
    // While it waits for healing the survivor keeps a smaller distance, 6.5 instead of 15.
    EXPECT_EQ(survivor.playerAI->safePlace.distance, 6.5f);

    mate.playerAI->Start();
    EXPECT_TRUE(match.RunUntil([&] { return survivor.CheckState(PlayerState::Normal); }, 60));
    // The distance is checked one tick after the healing, to let the bot respond to its new state.
    match.Tick();
    EXPECT_EQ(survivor.playerAI->safePlace.distance, 15);
}

TEST_F(Bots, ASurvivorOpensTheGateEscapesAndStops) {
    match.PowerOn();
    Start(survivor, {23, 21});
    ASSERT_TRUE(Starts(survivor, "AI_OpenDoor", 10));
    ASSERT_TRUE(Starts(survivor, "AI_WaitDoor", 60));
    ASSERT_TRUE(match.RunUntil([&] { return survivor.isEscaped->value(); }, 10));
    // The bot has to stop by itself within 2.2 seconds of the escape; the test doesn't call Stop.
    match.Run(2.2f);
    EXPECT_FALSE(survivor.playerAI->IsRunning());
}

TEST(BotItems, AreUsedAtLeastTwoSecondsApart) {
    constexpr Data::ItemSlot energyDrink{4, 1, 1}, invisiblePotion{5, 1, 1};
    Scenario s(BotSetup(5, {energyDrink, invisiblePotion}));
    s.match.Place(s.maniac, {27, 21});
    s.Start(s.survivor, {23, 21});
    ASSERT_TRUE(s.match.RunUntil([&] { return s.match.host.usedItems.size() == 1; }, 2));
    // Counted from the first use: at 1.8 seconds the second item must still be unused, at 2.8 it
    // must be gone.
    s.match.Run(1.8f);
    EXPECT_EQ(s.match.host.usedItems.size(), 1u);
    s.match.Run(1);
    EXPECT_EQ(s.match.host.usedItems.size(), 2u);
}

TEST(BotItems, AHealItemTakesEffectAndTheHealingGoesOn) {
    constexpr Data::ItemSlot healItem{7, 1, 1};
    Scenario s(BotSetup(5, {healItem}));
    s.match.Place(s.mate, {25, 21});
    s.match.Wound(s.mate);
    s.Start(s.survivor, {24, 21});
    ASSERT_TRUE(s.match.RunUntil([&] { return !s.match.host.usedItems.empty(); }, 5));

    s.match.Run(0.2f);
    EXPECT_TRUE(s.survivor.playerEffects->HasEffect<Effects::HealItemEffect>());
    // Using the item must not end the healing: the effect is there while both action and activity
    // are still Heal.
    EXPECT_EQ(s.ActionOf(s.survivor), "Heal");
    EXPECT_EQ(s.survivor.activity.value(), Data::PlayerActivity::Heal);
}

TEST_F(Bots, RememberWhereTheyLastSawAPlayer) {
    match.Place(maniac, {27, 21});
    match.Place(survivor, {23, 21});
    // A memory of its own, apart from the bot's, so that the test alone decides when it looks and
    // how much time passes.
    AIMemory memory(survivor);
    memory.Analyze();
    memory.Step(0.1f);
    match.Place(maniac, {47, 35});
    memory.Step(3);
    // The sighting is now about 3 seconds old. A limit of 4 still accepts it, a limit of 2
    // doesn't, and 0 sets no limit.
    EXPECT_EQ(memory.GetLastSeenPosition(maniac, 0), Point(27, 21));
    EXPECT_EQ(memory.GetLastSeenPosition(maniac, 4), Point(27, 21));
    EXPECT_TRUE(memory.GetLastSeenPosition(maniac, 2).empty());

    memory.UpdateInfo(*level.generators().front());
    // A new sighting replaces the old one, so the limit of 2 seconds accepts it again.
    memory.UpdateInfo(maniac);
    EXPECT_EQ(memory.GetLastSeenPosition(maniac, 2), Point(47, 35));
}

TEST_F(Bots, FindAPlayerWhereTheyLastSawItAndAnObjectWhereItIs) {
    // Makes inherited members public so that the test can call them directly.
    struct Probe final : Actions::AI_Idle {
        using AI_Idle::AI_Idle;
        using AIBaseAction::GetPosition;
        using AIBaseAction::IsComplete;
    } const probe(*survivor.playerAI);
    // Remembers the maniac at (47, 35), where the Scenario put it, before it moves; so the
    // remembered and the real position differ.
    survivor.playerAI->memory.UpdateInfo(maniac);
    match.Place(maniac, {27, 21});
    EXPECT_EQ(probe.GetPosition(maniac, false), Point(27, 21));
    EXPECT_EQ(probe.GetPosition(maniac, true), Point(47, 35));
    Generator& generator = *level.generators().front();
    // The generator was not put into the memory here, and still its own position is given.
    EXPECT_EQ(probe.GetPosition(generator, true), generator.GetPosition());
    EXPECT_FALSE(probe.IsComplete(generator));
    generator.ForceRepair();
    EXPECT_TRUE(probe.IsComplete(generator));
}

} // namespace
} // namespace GameCore::Common::Game::AI
