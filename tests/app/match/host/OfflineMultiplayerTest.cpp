/*
 * Takes offline matches from the lobby through loading and play to the result and back to the
 * character screen, over an HTTP layer whose answers a test can script. The tests steer the
 * carrier, the hosted level and the app's stage, and then read the state machine, the slots, the
 * popups and the profile. A fault is set just before the step that should meet it, because the
 * script stays in force until it is replaced. ExpectNothingLeft is the shared check that an
 * aborted match has released everything the next one needs.
 */
#include "app/match/host/OfflineMultiplayer.h"

#include "app/MatchFixture.h"
#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/lobby/UILoadingScreen.h"
#include "app/match/scene/LevelController.h"
#include "backend/RefuseWith.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/core/Files.h"
#include "engine/core/Resources.h"
#include "engine/net/FaultyHttp.h"
#include "engine/scene/Stage.h"
#include "messages/events.pb.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/match/PlayerData.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelData.h"

#include <filesystem>
#include <fstream>
#include <set>
#include <tuple>

namespace GameCore {
namespace {

using namespace Multiplayer::PhotonMessage;
using Data::Role;
using Fault = Engine::FaultyHttp::Fault;
using testing::HasSubstr;

class OfflineMultiplayerTest : public MatchFixture {
protected:
    static MultiplayerCarrier& carrier() { return *MultiplayerCarrier::instance(); }

    // Sends a message to the client as the host of the match would. There has to be a hosted
    // level, so a match must be loading or running.
    static void Broadcast(std::uint8_t code, const google::protobuf::Message& message) {
        HostedLevel()->GameHost->BroadcastEvent(code, message);
    }

    // Answers requests whose URL ends with the path with the fault and lets all others through.
    // The script outlives this call, so it holds copies of both arguments. A second call replaces
    // the first.
    void Spoil(std::string path, Fault fault) {
        http().script = [=](const Engine::HttpRequest& request) {
            return request.url.ends_with(path) ? fault : Fault{};
        };
    }

    void WaitForCharacterScreen() {
        ui.WaitUntil([] { return StateMachine::State() == GameState::CharacterSelection; }, 20);
    }

    void DismissError() {
        EXPECT_THAT(ui.Texts(), testing::Contains("Something went wrong"));
        ui.TapText("OK");
    }

    void ExpectNotice(const std::string& text) {
        // The match is exact: the dialogs hold the title, this text and one button, and nothing
        // else.
        EXPECT_THAT(ui.Texts("dialogs"), testing::ElementsAre("Notice", text, "OK"));
        ui.TapText("OK");
        // Gives the popup time to close before the manager is asked whether it is empty.
        ui.Wait(0.5);
        EXPECT_TRUE(UI::PopupManager::Instance()->IsEmpty());
    }

    /// Also after the time in which a forgotten step of the start would have run.
    void ExpectNothingLeft() {
        ui.Wait(3);
        EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
        // The carrier outlives the matches; only the component that hosts a match has to be gone
        // from it.
        EXPECT_FALSE(carrier().object()->Get<OfflineMultiplayer>());
        EXPECT_EQ(carrier().slots.size(), 0u);
        EXPECT_FALSE(LevelController::instance());
        EXPECT_FALSE(UI::UILoadingScreen::instance()->object()->active());
        EXPECT_FALSE(ActionQueueController::Inst().IsLocked());
    }
};

TEST_F(OfflineMultiplayerTest, ShowsAMatchOfAnotherHostAndRelaysTheInputsForIt) {
    EnterMatch();
    // A snapshot of a full match, kept so that it can arrive later as the start message of a match
    // that this client does not host.
    const Events::StartGameMessage start = level().SerializeAll();
    carrier().Disconnect();
    WaitForTeardown();

    EnterLoading();
    // The message has to arrive when the level controller exists but the client's own match has
    // not begun, since a running match ignores a start message.
    ui.WaitUntil([] { return LevelController::instance() != nullptr; });
    ui.Wait(0.2);
    Broadcast(GAME_START, start);
    ui.Wait(0.2);
    EXPECT_FALSE(level().isServer());
    EXPECT_GT(level().timer.time.value(), 0);
    EXPECT_EQ(LevelController::listOfChars().size(), 5u);
    std::vector<std::uint8_t> codes;
    // The lambda takes the place of the sender, so the codes are collected here instead of going
    // out.
    MultiplayerCarrier::SendInput([&](std::uint8_t code, auto&&...) { codes.push_back(code); });
    EXPECT_THAT(codes, testing::Contains(PLAYER_MOVE_INPUT));

    carrier().FreeSlot(me().playerData()->userId);
    EXPECT_EQ(carrier().total(), 4);
    carrier().Disconnect();
    WaitForTeardown();
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
}

TEST_F(OfflineMultiplayerTest, ARunningMatchIgnoresAStartMessageButAppliesAnUpdateAndAnEnd) {
    EnterMatch();
    Broadcast(GAME_START, level().SerializeAll());
    // The message carried the state of this very level, so equal contents would prove nothing.
    // Only the same address shows that the level was not replaced.
    EXPECT_EQ(LevelController::level(), HostedLevel().get());

    std::vector<std::uint32_t> applied;
    ConnectionCollector connections;
    level().UpdateApplied.Listen([&](std::uint32_t id) { applied.push_back(id); }).AddTo(connections);
    Events::UpdateStateMessage update;
    update.set_id(7);
    Broadcast(GAME_UPDATE_STATE, update);
    // The same message under another code must not be applied, which is why the list holds a
    // single 7.
    Broadcast(SERVER_CUSTOM_MESSAGE, update);
    EXPECT_THAT(applied, testing::ElementsAre(7));

    Events::EndGameMessage end;
    end.set_win(true);
    // A made-up amount: finding it in the result shows that the result was taken from the message.
    end.set_silver(123);
    Broadcast(GAME_END, end);
    WaitForTeardown();
    EXPECT_EQ(LevelController::gameResult().silver(), 123);
}

TEST_F(OfflineMultiplayerTest, LeavingTheRoomDisconnectsThePlayerAndEndsTheMatch) {
    EnterMatch();
    carrier().LeaveRoom();
    // The player is disconnected within the call itself, so this can be read before the teardown
    // takes the level away.
    EXPECT_FALSE(me().connected.value());
    WaitForTeardown();
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
}

TEST_F(OfflineMultiplayerTest, FillsEveryLobbyWithFourSurvivorsAndAManiac) {
    for (std::uint64_t seed = 1; seed <= 12; ++seed) {
        // Seeds 4, 8 and 12 play the maniac and the other nine a survivor.
        const Role role = seed % 4 == 0 ? Role::Maniac : Role::Survivor;
        EnterLobby({.role = role, .seed = seed});
        carrier().ForceStartGame();
        ui.Wait(0.1);

        // Stops the test if a seat is still empty, because the loop below reads the occupant of
        // each slot.
        ASSERT_EQ(carrier().total(), 5) << seed;
        std::set<std::int64_t> users;
        for (const auto& slot : carrier().slots) {
            EXPECT_EQ(slot->value()->IsManiac(), slot->id == 4);
            // Only a human's seat is bound to the requested role; the bots take whatever is left.
            EXPECT_TRUE(slot->value()->isBot || slot->role == role);
            users.insert(slot->value()->userId);
        }
        // A set drops duplicates, so five entries mean that no bot shares an id with another bot
        // or with the player.
        EXPECT_EQ(users.size(), 5u);
        ui.PressBack();
        ui.Wait(0.3);
    }
    ExpectNothingLeft();
}

TEST_F(OfflineMultiplayerTest, BotsJoinByThemselvesOneAfterTheOther) {
    EnterLobby();
    for (int seated = carrier().total(); seated < 5; ++seated) {
        // For 1.4 seconds nobody may join, and within the next 5.7 somebody must, so the gap
        // between two bots lies between about 1.4 and 7.1 seconds.
        ui.Wait(1.4);
        EXPECT_EQ(carrier().total(), seated);
        ui.WaitUntil([&] { return carrier().total() > seated; }, 5.7);
    }
}

TEST_F(OfflineMultiplayerTest, AFullLobbyCanStartAheadOfItsTime) {
    EnterLobby();
    // With seats still open this call does nothing; the same call below, with five players seated,
    // creates the level at once.
    carrier().StartGame();
    EXPECT_FALSE(HostedLevel());

    carrier().ForceStartGame();
    ui.WaitUntil([] { return carrier().total() == 5; }, 1);
    carrier().StartGame();
    const auto started = HostedLevel();
    ASSERT_TRUE(started);
    ui.WaitUntil([] { return LevelController::me() != nullptr; });
    ui.Wait(3);
    // A second start during these three seconds would show up as a different level.
    EXPECT_EQ(LevelController::level(), started.get());
    EXPECT_GT(started->GameHost->MatchId(), 0);
}

TEST_F(OfflineMultiplayerTest, ARefusedOrLateStartReturnsToTheCharacterScreenWithAnError) {
    expectsErrors = true;
    // The first answer refuses the start, and the second comes later than the start is willing to
    // wait. Both have to end in the same way.
    for (const Fault& fault : {Fault::Reply(500), Fault::Delay(4.5f)}) {
        // A new capture for each round, so that the second cannot pass on the message logged by
        // the first.
        const Engine::LogCapture logged;
        EnterLobby();
        Spoil("/startMatch", fault);
        carrier().ForceStartGame();
        WaitForCharacterScreen();
        ExpectNothingLeft();
        DismissError();
        EXPECT_THAT(logged.texts(Engine::LogLevel::Error), HasSubstr("Timeout creating offline game"));
    }
}

TEST_F(OfflineMultiplayerTest, AnExpiredSessionThatEndsInANewAccountStillLeadsToAMatch) {
    StartForMatches();
    // Has to be read before the login fails, because the profile then changes to the new account.
    const std::int64_t former = Data::Profile::Current().UserId().value();
    // The token is no longer valid and the login is answered with 401, so the session cannot be
    // renewed and only a new account can lead on.
    Net::Rest::RestClient::Inst().credentials().authToken("expired");
    Spoil("/auth/login", RefuseWith(401));
    EnterMatch();
    EXPECT_NE(Data::Profile::Current().UserId().value(), former);
}

TEST_F(OfflineMultiplayerTest, AFailingBackendInterruptsNoRunningMatch) {
    expectsErrors = true;
    EnterMatch();
    Net::Rest::RestClient& client = Net::Rest::RestClient::Inst();
    // Both calls fail in the background for eight seconds each, and neither an error dialog nor a
    // blocker may cover the match.
    for (const Fault& fault : {Fault::Reply(502), Fault::Reply(404)}) {
        http().script = [fault](const auto&) { return fault; };
        client.CallPaymentProcess({});
        client.CallNewbieUseItem({});
        for (int second = 0; second < 8; ++second) {
            ui.Wait(1);
            EXPECT_FALSE(ui.IsShown("ErrorDialog") || ui.IsShown("tapBlocker"));
        }
    }

    // Unlike the two replies above, a refused connection does bring up the dialog. After one "Try
    // again" it has to stay away for ten seconds, although the script still refuses.
    http().script = [](const auto&) { return Fault::Refuse(); };
    client.CallNewbieUseItem({});
    ui.WaitFor("ErrorDialog");
    ui.Wait(0.5);
    ui.TapText("Try again");
    for (int second = 0; second < 10; ++second) {
        ui.Wait(1);
        EXPECT_FALSE(ui.IsShown("ErrorDialog"));
    }
    // Forgets the requests of the outage before the backend recovers. A request found after the
    // six seconds was therefore sent again by itself, which shows that the call was kept.
    http().requests.clear();
    http().script = {};
    ui.Wait(6);
    const auto isUse = testing::Field(&Engine::HttpRequest::url, testing::EndsWith("/newbie/useItem"));
    EXPECT_THAT(http().requests, testing::Contains(isUse));
}

TEST_F(OfflineMultiplayerTest, AMissingOrDamagedLevelFileFailsTheStart) {
    namespace fs = std::filesystem;
    expectsErrors = true;
    const fs::path assets = Engine::Resources::folder();
    const fs::path copy = Engine::Files::persistentFolder() / "assets";
    // The damage is done to a copy in the persistent folder, so the real assets stay whole.
    fs::copy(assets, copy, fs::copy_options::recursive);
    // Each map gets a fault of its own: Bunker has no level file, the graph of Village shrinks to
    // four characters, and City gets a well-formed file without spawn points.
    for (const char* name : {"Bunker.json", "Village-graph.bytes", "City.json"})
        fs::remove(copy / "config" / name);
    // Each of these streams is a temporary, so its file is closed at the end of the statement and
    // complete before the folder is switched.
    std::ofstream(copy / "config/Village-graph.bytes") << "GRID";
    std::ofstream(copy / "config/City.json") << Data::LevelData().ToJson(); // has no spawn points
    Engine::Resources::folder(copy);

    using enum Data::Maps::Map;
    for (const auto map : {Bunker, Village, City}) {
        const Engine::LogCapture logged;
        EnterLobby({.map = map});
        carrier().ForceStartGame();
        WaitForCharacterScreen();
        ExpectNothingLeft();
        DismissError();
        EXPECT_THAT(logged.texts(Engine::LogLevel::Error), HasSubstr("The start of the match"));
    }
    // The folder is shared by the whole process, so later tests need the real one back.
    Engine::Resources::folder(assets);
}

TEST_F(OfflineMultiplayerTest, LeavingWhileTheMapLoadsDoesNotBlockTheNextMatch) {
    EnterLoading();
    ui.PressBack();
    ExpectNothingLeft();

    // Leaves after 1, 2 and 20 frames, to catch the loading at different stages.
    for (const int frames : {1, 2, 20}) {
        EnterLoading();
        for (int i = 0; i < frames; ++i) ui.Frame();
        carrier().Disconnect();
        // Disconnect is called directly here instead of by the back button, so the test releases
        // the queue itself; a lock left on it would fail the check that follows.
        ActionQueueController::Inst().Unlock();
        ExpectNothingLeft();
    }
    EnterMatch({.skipCountdown = false});
    EXPECT_EQ(StateMachine::State(), GameState::Game);
}

TEST_F(OfflineMultiplayerTest, TenSecondsInTheBackgroundEndTheSearchWithANotice) {
    EnterLobby();
    Engine::Stage::Current().Pause();
    ui.Wait(10.1);
    Engine::Stage::Current().Resume();
    ExpectNothingLeft();
    ExpectNotice("The search has ended, because the game was in the background for more than 10 seconds.");
}

TEST_F(OfflineMultiplayerTest, TenSecondsInTheBackgroundEndTheMatchWithANotice) {
    EnterMatch({.skipCountdown = false});
    Engine::Stage& stage = Engine::Stage::Current();
    stage.Pause();
    // Nine seconds stay below the limit, so the player is still in the match two seconds after the
    // return.
    ui.Wait(9);
    stage.Resume();
    ui.Wait(2);
    ASSERT_TRUE(LevelController::me());

    stage.Pause();
    ui.Wait(10.1);
    stage.Resume();
    ExpectNothingLeft();
    ExpectNotice("The match has ended, because the game was in the background for more than 10 seconds.");
}

TEST_F(OfflineMultiplayerTest, AMatchThatIsDecidedInTheBackgroundStillBringsItsRewards) {
    EnterMatch();
    Engine::Stage& stage = Engine::Stage::Current();
    stage.Pause();
    ui.Wait(9);
    // The match is decided at nine seconds, before the limit, while the whole pause lasts eleven.
    // The decision has to win, and the experience shows that the rewards arrived.
    me().playerEffects->StartEffect<Common::Game::Effects::EscapedEffect>(Common::Game::Effects::Endless);
    ui.Wait(2);
    stage.Resume();
    WaitForTeardown();
    EXPECT_GT(Data::Profile::Current().Exp().value(), 0);
    CloseRewards();
}

TEST_F(OfflineMultiplayerTest, ARefusedResultEndsTheMatchWithAnErrorDialog) {
    tolerated = {"A bad response with status 500"};
    EnterMatch();
    // Set only after the match has been entered, so nothing but the report of the result fails.
    Spoil("/result", Fault::Reply(500));
    LevelController::instance()->Quit();
    WaitForCharacterScreen();
    ExpectNothingLeft();
    DismissError();
}

TEST_F(OfflineMultiplayerTest, ClosingTheWindowReportsADecidedMatchButWaitsNoLongerThanASecond) {
    using namespace Common::Game::Effects;
    const auto escape = [] { me().playerEffects->StartEffect<EscapedEffect>(Endless); };
    // Closes the app, starts it again with a working backend and returns the experience in the
    // fresh profile. That can have grown only if the result was reported before the app closed.
    const auto expAfterClosing = [this] {
        CloseWindow();
        // Otherwise the hanging answer of the last round would still be in force during the new
        // launch.
        http().script = nullptr;
        Launch();
        WaitForMainMenu();
        return Data::Profile::Current().Exp().value();
    };
    EnterMatch();
    // Has to be the first round: an undecided match brings nothing, and the later rounds add
    // experience.
    EXPECT_EQ(expAfterClosing(), 0);

    EnterMatch();
    escape();
    ui.Wait(1);
    EXPECT_GT(expAfterClosing(), 0);

    EnterMatch();
    escape();
    Spoil("/result", Fault::Hang());
    // The value does not matter here. The round is about the window closing at all while the
    // report never gets an answer.
    expAfterClosing();
}

TEST_F(OfflineMultiplayerTest, TheMatchEndsWithItsRewardsOnceTheBackendIsBack) {
    using enum UI::PopupType;
    expectsErrors = true;
    // Of these failures only 502 is announced as a server update; the others, including 503 and
    // 507, count as no connection. The last case fails the request for the user's data instead of
    // the result.
    const std::tuple<const char*, Fault, UI::PopupType> cases[] = {
        {"/result", Fault::Refuse(), ErrorOfNoConnection},
        {"/result", Fault::Reply(502), ErrorOfServerUpdate},
        {"/result", Fault::Reply(503), ErrorOfNoConnection},
        {"/result", Fault::Reply(507), ErrorOfNoConnection},
        {"/user/info", Fault::Refuse(), ErrorOfNoConnection},
    };
    for (const auto& [path, fault, dialog] : cases) {
        SCOPED_TRACE(path);
        EnterMatch();
        Spoil(path, fault);
        LevelController::instance()->Quit();
        ui.WaitUntil([&] { return UI::PopupManager::Instance()->PopupDialogIsDisplayed(dialog); }, 20);
        ui.Wait(0.5);
        // The match is still there behind the dialog, so it can be ended properly once the backend
        // answers.
        EXPECT_TRUE(LevelController::me());

        // The backend has to work again before "Exit" is tapped, because that tap ends the match
        // with its rewards.
        http().script = nullptr;
        ui.Tap("Exit");
        WaitForTeardown();
        EXPECT_FALSE(UI::PopupManager::Instance()->PopupDialogIsDisplayed(Error));
        CloseRewards();
    }
}

} // namespace
} // namespace GameCore
