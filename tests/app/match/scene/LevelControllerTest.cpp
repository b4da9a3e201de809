/*
 * Runs whole matches through the level's controller and checks what the player sees and hears of
 * them, from loading to the rewards. A test usually enters a match, causes an event in the
 * simulation or calls the controller, lets frames pass and then reads the scene, the mixer or the
 * texts. The controller exists only while a match is up, so driver() may be used after entering
 * and before the teardown is over. Tests that play several matches close the rewards before they
 * enter the next one. Adverts are replaced through sdks().ads.play, which must be set before the
 * event that shows one.
 */
#include "app/match/scene/LevelController.h"

#include "app/MatchFixture.h"
#include "app/common/flow/StateMachine.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/objects/DoorController.h"
#include "app/match/objects/GateController.h"
#include "app/match/scene/ScenePaths.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/scene/setup/MatchSetUp.h"
#include "app/match/views/MoveController.h"
#include "engine/core/Contains.h"
#include "engine/pathfinding/GridPathfinder.h"
#include "engine/scene/SoundJournal.h"
#include "engine/scene/Stage.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/sound/AudioMixer.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/tweens/Tweens.h"
#include "messages/events.pb.h"
#include "services/ads/AdsController.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/movement/IMovementValidator.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/players/Step.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelVisibility.h"
#include "standin/sdk/Sdks.h"

#include <cmath>
#include <set>

namespace GameCore {
namespace {

using Data::Role;
using Tools::Point;
using namespace Common::Game::Effects;

class LevelControllerTest : public MatchFixture {
protected:
    static LevelController& driver() { return *LevelController::instance(); }
    // The player whom the camera follows, who need not be the one who plays.
    static Data::PlayerObject* watched() { return driver().cameraController->currentPlayer->playerObject(); }

    static float VolumeOf(const char* channel) {
        const auto mixer = Engine::Stage::Current().root()->Find<Engine::AudioMixer>();
        // Undoes a level of 20 times the natural logarithm of the volume: a level of 0 gives 1,
        // and about -13.9 gives 0.5.
        return std::exp(mixer->GetFloat(channel) / 20);
    }

    /// Whether a foot contact of the walker, so far from the maniac's spawn point, leaves the player a mark.
    bool LeavesMark(Data::PlayerObject& walker, float distance = 8) {
        const auto step = std::make_shared<Data::Step>();
        step->player = &walker;
        step->state = walker.state.value();
        // The step is placed relative to the maniac's spawn point, wherever the walker really
        // stands. The state above is copied from the walker, so effects must be started or
        // cancelled before the call.
        step->position = level().maniacSpawn()->position + Point(distance, 0);
        const std::size_t before = me().steps.size();
        // The count is compared right after sending, without a frame in between, so the mark has
        // to be made while the step is being handled.
        driver().steps.Send(step);
        return me().steps.size() > before;
    }
};

TEST_F(LevelControllerTest, MatchesFollowEachOtherOnAllMapsAndSides) {
    int adverts = 0;
    // The advert counts itself and ends at once, so that no match waits for it.
    sdks().ads.play = [&](Sdk::AdFormat, const auto& end) { ++adverts, end(Standin::AdOutcome::Watched); };
    // The matches run one after the other in the same process, which shows whether one of them
    // leaves something behind that disturbs the next. Village is played as the maniac, the others
    // as a survivor.
    for (const auto map : EnumValues(Data::Maps::Map{})) {
        EnterMatch(
            {.role = map == Data::Maps::Map::Village ? Role::Maniac : Role::Survivor,
             .map = map,
             .botsOn = true});
        EXPECT_EQ(LevelController::listOfChars().size(), 5u);
        EXPECT_EQ(watched(), &me());
        ui.Wait(3);
        // The bots are walking, and a figure may trail its simulated player a little, so a
        // distance of up to one unit is accepted.
        for (const Data::PlayerObject* player : level().players())
            EXPECT_LT(player->Distance(Point::FromScene(ViewOf(*player).transform().position())), 1);

        driver().Quit();
        WaitForTeardown();
        EXPECT_FALSE(LevelController::gameResult().win());
        EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
        // This hook is static and outlives the level unless it is cleared. Left set, it would
        // still refer to the scene of the match that has ended.
        EXPECT_FALSE(Common::Game::LevelVisibility::Raycaster);
        CloseRewards();
    }
    // Each match was left as a loss, and each loss brings exactly one advert.
    EXPECT_EQ(adverts, Data::Maps::Count);
}

TEST_F(LevelControllerTest, AMatchOpensWithOneClickAndWithSilentDoorsAndGates) {
    Engine::SoundJournal sounds;
    // Take hands over what has been heard since the last call, so the journal must be emptied just
    // before the moment under test. Otherwise sounds of the loading would be counted too.
    const auto expectOneClick = [&] {
        ui.Wait(0.5);
        const auto heard = sounds.Take();
        EXPECT_THAT(heard, testing::Contains(testing::StartsWith("menu_click")).Times(1));
        EXPECT_THAT(heard, testing::Each(testing::Not(testing::ContainsRegex("door|gate"))));
    };
    EnterLoading();
    sounds.Take();
    ui.WaitUntil([] { return LevelController::me() != nullptr; }, 30);
    expectOneClick();

    Data::Door& door = *level().doors().front();
    Place(me(), door.anchors().front());
    // The first match is brought into a state with an open gate and a player at a door, and that
    // state is saved. The second match then has to take it over.
    level().gates().front()->openProgress.value(1);
    const Events::StartGameMessage running = level().SerializeAll();
    MultiplayerCarrier::instance()->Disconnect();
    WaitForTeardown();

    EnterLoading();
    ui.WaitUntil([] { return LevelController::instance() != nullptr; });
    // The new level is given a moment to settle, and its sounds are thrown away, so that only
    // those caused by Follow are counted.
    ui.Wait(0.2);
    sounds.Take();
    driver().Follow(running, *HostedLevel()->GameHost);
    expectOneClick();
    // A factor of 1 means that the door's movement is already at its end. Door and gate must
    // appear open at once instead of opening before the player's eyes, which would also be heard.
    EXPECT_EQ(DoorController::doors.at(level().doors().front()->uniqueId)->openTween->factor, 1);
    const Data::Gate& gate = *level().gates().front();
    EXPECT_EQ(GateController::gates.at(gate.uniqueId)->animator->currentState(), "Open");
    const Engine::Vector3 passage = gate.GetPosition().ToScene();
    // The nearest walkable point to the middle of the gate must be that middle itself. If the path
    // grid still held the gate as closed, the nearest point would lie beside it.
    EXPECT_LT(ScenePaths::Pathfinder().Nearest(passage).Distance(passage), 0.01f) << "a tap leads through it";
}

TEST_F(LevelControllerTest, AnEscapeWinsWithoutAnAdvert) {
    // The handler fails the test as soon as it is called, so no count is needed at the end.
    sdks().ads.play = [](Sdk::AdFormat, const auto&) { ADD_FAILURE() << "An advert was shown"; };
    EnterMatch();
    me().playerEffects->StartEffect<EscapedEffect>(Endless);
    WaitForTeardown();
    EXPECT_TRUE(LevelController::gameResult().win());
}

TEST_F(LevelControllerTest, ADecidedMatchIsLeftAtOnceAndWithItsOutcome) {
    // The back key and the button on the screen are two ways to leave, and both must skip the
    // question once the outcome is settled.
    for (const bool byKey : {true, false}) {
        EnterMatch();
        me().playerEffects->StartEffect<EscapedEffect>(Endless);
        ui.Wait(0.3);
        byKey ? ui.PressBack() : ui.Tap("btnExit");
        // The limit of half a second is the point here: the rewards must come at once. Leaving
        // must also not turn the win into a loss, as quitting an undecided match does.
        ui.WaitFor("Rewards", 0.5);
        EXPECT_TRUE(LevelController::gameResult().win());
        WaitForTeardown();
        CloseRewards();
    }
}

TEST_F(LevelControllerTest, TheQuestionWhetherToLeaveClosesOnceTheMatchIsDecided) {
    EnterMatch();
    ui.PressBack();
    ui.Wait(0.3);
    EXPECT_TRUE(Engine::Contains(ui.Texts(), "Leave the match?"));
    me().playerEffects->StartEffect<EscapedEffect>(Endless);
    ui.Wait(0.3);
    EXPECT_FALSE(Engine::Contains(ui.Texts(), "Leave the match?"));
    // Closing the question must not count as an answer to it, so the match is still running.
    EXPECT_EQ(StateMachine::State(), GameState::Game);
}

TEST_F(LevelControllerTest, ALossDuringAnotherAdvertStillBringsTheRewards) {
    sdks().ads.play = [](Sdk::AdFormat, const auto&) {}; // goes on
    EnterMatch();
    // This advert occupies the screen before the match is lost. Its end is not reported, so the
    // way to the rewards must not wait for it.
    AdsController::ShowRewarded(AdsPlacement::DailyGift, {});
    driver().Quit();
    WaitForTeardown();
    EXPECT_TRUE(ui.IsShown("Rewards"));
}

TEST_F(LevelControllerTest, APlayerOutOfPlayWatchesTheOthersInTurn) {
    EnterMatch();
    // A survivor who is still in play keeps the camera when asked with false. The next call, with
    // true and the maniac's role, moves it to the maniac all the same.
    driver().ShowNextPlayer(Role::Survivor, false);
    EXPECT_EQ(watched(), &me());
    driver().ShowNextPlayer(Role::Maniac, true);
    EXPECT_EQ(watched(), &maniac());

    mate(2).playerEffects->StartEffect<DeadEffect>(Endless);
    LockUp(me());
    std::set<Data::PlayerObject*> seen;
    // Three calls have to give three different players, so nobody is shown twice in a round. The
    // caged player stays in the round, and the dead team-mate is left out.
    for (int i = 0; i < 3; ++i) {
        driver().ShowNextPlayer(Role::Survivor, false);
        seen.insert(watched());
    }
    EXPECT_THAT(seen, testing::UnorderedElementsAre(&me(), &mate(0), &mate(1)));
}

TEST_F(LevelControllerTest, FindsTheManiacAndForgetsRemovedCharacters) {
    EnterMatch();
    EXPECT_EQ(LevelController::GetNearestTarget({}, Role::Maniac)->playerObject(), &maniac());
    EXPECT_FALSE(LevelController::GetNearestTarget({}, Role::Survivor));

    // These handles do not keep the figures alive: they turn empty when the figure is destroyed,
    // which is what the checks below rely on.
    const auto corpse = LevelController::GetMoveController(mate(0).instanceId);
    const auto gone = LevelController::GetMoveController(mate(1).instanceId);
    // With true the figure stays in the scene as a corpse, without it the figure is destroyed.
    // Both leave the list of characters, so 5 become 3, and neither can be watched any more.
    driver().RemoveCharacter(mate(0), true);
    driver().RemoveCharacter(mate(1));
    ui.Frame();
    EXPECT_TRUE(corpse);
    EXPECT_FALSE(gone);
    EXPECT_EQ(LevelController::listOfChars().size(), 3u);
    driver().ShowNextPlayer(Role::Survivor, true);
    EXPECT_EQ(watched(), &mate(2));
}

TEST_F(LevelControllerTest, TheSceneAllowsNoStepToAWalkerWhoseViewIsRemoved) {
    EnterMatch();
    // The walker is on its way when its figure disappears, and the simulation goes on asking the
    // scene about its steps.
    mate().playerMovement->Input(maniac().GetPosition());
    Run(0.3f);
    driver().RemoveCharacter(mate());
    Run(0.3f); // logs no error
    const auto& scene = Common::Game::PlayerMovement::movementValidator;
    // Tried with an empty cache and with the walker's own, which was in use before the removal.
    // Neither may lead to a step, so the allowed way is zero.
    for (std::any cache : {std::any(), mate().playerMovement->Controller})
        EXPECT_EQ(scene->ValidateMovement(mate(), {0.1f, 0}, 0.02f, cache), Point());
}

TEST_F(LevelControllerTest, AsksForTheLogToBeWrittenWhenTheApplicationIsPaused) {
    EnterMatch();
    int requests = 0;
    ConnectionCollector connections;
    driver().writeLog.Listen([&] { ++requests; }).AddTo(connections);
    Engine::Stage::Current().Pause();
    Engine::Stage::Current().Resume();
    // Pausing asks once, and resuming must not ask again.
    EXPECT_EQ(requests, 1);
}

TEST_F(LevelControllerTest, AnnouncesWhoHasBeenCaught) {
    EnterMatch();
    LockUp(mate());
    ui.Wait(0.5);
    // Exactly one line is expected, and it must end with the name of the caught player.
    EXPECT_THAT(
        ui.Texts("messageLine"),
        testing::ElementsAre(testing::EndsWith(" " + mate().playerData()->username)));
}

TEST_F(LevelControllerTest, OnlyACaughtPlayerWhoCanBeFreedIsToldSo) {
    enum class Fate { Free, CaughtTooOften, NobodyIsLeft };
    for (const Fate fate : {Fate::Free, Fate::CaughtTooOften, Fate::NobodyIsLeft}) {
        EnterMatch();
        // With an earlier stun and a death progress of 0.7, the next caging is fatal.
        if (fate == Fate::CaughtTooOften) {
            me().wasStunned = true;
            me().deathProgress.value(0.7f);
        }
        // The player and these three are all the survivors. When they have escaped, nobody could
        // open the cage, so the caging is final as well.
        if (fate == Fate::NobodyIsLeft)
            for (const std::size_t index : {0, 1, 2})
                mate(index).playerEffects->StartEffect<EscapedEffect>(Endless);
        LockUp(me());
        ui.Wait(0.3);
        EXPECT_EQ(me().isDead->value(), fate != Fate::Free);
        // The promise of help must appear in the first case alone, since in the other two the
        // player is dead.
        EXPECT_EQ(
            Engine::Contains(ui.Texts(), "The maniac has caught you. A team-mate can free you"),
            fate == Fate::Free);
        driver().Quit();
        WaitForTeardown();
        CloseRewards();
    }
}

TEST_F(LevelControllerTest, NoMessageOfTheMatchCoversTheRewards) {
    EnterMatch();
    driver().Quit();
    ui.WaitFor("Rewards", 10);
    // The rewards are already up while the level still exists, so an event of the match can still
    // raise a message.
    LockUp(mate()); // the others play on for a moment
    WaitForTeardown();
    ui.Wait(0.3);
    EXPECT_FALSE(ui.IsShown("messageLine"));
}

TEST_F(LevelControllerTest, TheChaseLayersFadeInOneAfterTheOther) {
    StartForMatches();
    // At 0.65 the first layer is full and the second is half in. Volumes are not negative, so a
    // sum near 0 shows that the last two are both silent.
    MatchSetUp::MixChaseMusic(0.65f);
    ui.Wait(0.5);
    EXPECT_NEAR(VolumeOf("chase1"), 1, 0.01f);
    EXPECT_NEAR(VolumeOf("chase2"), 0.5f, 0.01f);
    EXPECT_NEAR(VolumeOf("chase3") + VolumeOf("chase4"), 0, 0.01f);
}

TEST_F(LevelControllerTest, TheChaseMusicFadesAwayWhenItsPreyIsStunned) {
    EnterMatch();
    // At 0.7 units the maniac is close enough to bring in the fourth and last layer in full.
    PlaceNear(maniac(), me().GetPosition() + Point(0.7f, 0));
    Run(1);
    EXPECT_NEAR(VolumeOf("chase4"), 1, 0.01f);
    Stun(me());
    Run(0.2f);
    // Half the volume is left after 0.2 seconds and none after 0.5, so the layer fades out and
    // does not break off.
    EXPECT_NEAR(VolumeOf("chase4"), 0.5f, 0.1f);
    Run(0.3f);
    EXPECT_NEAR(VolumeOf("chase4"), 0, 0.01f);
}

TEST_F(LevelControllerTest, TheMatchsMusicDoesNotReturnAfterTheAdvert) {
    std::function<void()> endAdvert;
    sdks().ads.play = [&](Sdk::AdFormat, const auto& end) {
        // The callback is copied, because the parameter is a reference that need not outlive the
        // call. The test can then end the advert when it wants to.
        endAdvert = [end] { end(Standin::AdOutcome::Watched); };
    };
    EnterMatch();
    const auto isMusicHeard = [] {
        return std::ranges::any_of(Engine::AudioSource::All(), [](const Engine::AudioSource* source) {
            return source->isPlaying() && source->group.starts_with("master/music");
        });
    };
    EXPECT_TRUE(isMusicHeard());
    driver().Quit();
    ui.WaitUntil([&] { return endAdvert != nullptr; }, 10);
    endAdvert();
    // Every frame from the end of the advert to the end of the level is checked, since music that
    // returned for a moment would be missed by a single look. The assertion also leaves the loop
    // at the first failure.
    while (LevelController::instance()) {
        ASSERT_FALSE(isMusicHeard());
        ui.Frame();
    }
    ui.Wait(2);
    // Silence must not last either: after the teardown music has to play again.
    EXPECT_TRUE(isMusicHeard());
}

TEST_F(LevelControllerTest, ASurvivorSeesOnlyItsOwnWoundedSteps) {
    EnterMatch();
    EXPECT_FALSE(LeavesMark(me()));
    Wound(mate());
    Wound(me());
    // A wound starts with a rush of adrenaline, during which the player's state is not yet that of
    // a wounded one. It is cancelled here because the step carries the state.
    me().playerEffects->CancelEffect<AdrenalineEffect>();
    mate().playerEffects->CancelEffect<AdrenalineEffect>();
    EXPECT_TRUE(LeavesMark(me()));
    EXPECT_FALSE(LeavesMark(mate()));
}

TEST_F(LevelControllerTest, TheManiacSeesAllStepsExceptNearItsSpawnAndOfTheHurried) {
    EnterMatch({.role = Role::Maniac});
    EXPECT_TRUE(LeavesMark(mate()));
    // The default distance of 8 lies outside the area around the spawn point in which no marks are
    // made, and 7 lies inside it.
    EXPECT_FALSE(LeavesMark(mate(), 7));
    // The same distance of 8 that left a mark before leaves none while the drink works.
    mate().playerEffects->StartEffect<EnergyDrinkEffect>(5);
    EXPECT_FALSE(LeavesMark(mate()));
}

TEST_F(LevelControllerTest, TheSimulationSeesWhatStandsBetweenTwoPlayers) {
    using enum Common::Game::VisibilityBlock;
    EnterMatch();
    PlaceNear(mate(), me().GetPosition() + Point(1.5f, 0));
    const auto look = [&](float range) {
        return Common::Game::LevelVisibility::GetVisibility(me(), mate(), range, false);
    };
    EXPECT_EQ(look(0), None);
    // The players have not moved, yet a range of 0.2 already meets walls that a range of 0 passes
    // by.
    EXPECT_TRUE(IsBlocked(look(0.2f), Walls));

    const auto pane =
        Engine::Template::Parse(R"(<BoxShape size="0.1 6 6" layer="DoorsTransparent"/>)").Instantiate();
    pane->transform().position(Point::Lerp(me().GetPosition(), mate().GetPosition(), 0.5f).ToScene());
    // The frame lets the scene take in the new pane and its place before the next look.
    ui.Frame();
    // Compared for equality, so the pane must be reported under its own layer and nothing else
    // with it.
    EXPECT_EQ(look(0), DoorsTransparent);
}

} // namespace
} // namespace GameCore
