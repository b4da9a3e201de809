/*
 * Follows the lobby from entering it to a full set of five seats, and through leaving and coming
 * back. Enter opens the screen, WaitForPlayers lets time run until enough seats are taken, and
 * DelayReservations holds back the server's answer so that a test can act before it arrives. The
 * carrier, reached through its instance, holds the seats and the hosts that the tests count.
 */
#include "app/match/lobby/UILobby.h"

#include "app/AppFixture.h"
#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/StateMachine.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/host/OfflineMultiplayer.h"
#include "app/match/lobby/UILobby_CharAnimator.h"
#include "engine/net/FaultyHttp.h"
#include "engine/scene/SoundJournal.h"
#include "simulation/match/PlayerData.h"
#include "standin/backend/Player.h"
#include "tools/Extensions.h"

namespace GameCore::UI {
namespace {

struct UILobbyTest : AppFixture {
    void Enter() {
        UILobby::instance()->InitScreen();
        ui.Frame();
    }
    void WaitForPlayers(int count) {
        // At least, not exactly: several players can sit down in one step and carry the total past
        // the number.
        ui.WaitUntil([=] { return MultiplayerCarrier::instance()->total() >= count; }, 30);
    }
    void DelayReservations() {
        http().script = [](const Engine::HttpRequest& request) {
            // Only the reservation is held back, by one second; other requests are answered
            // without delay.
            return Engine::FaultyHttp::Fault::Delay(request.url.ends_with("/reserveSlot") ? 1 : 0);
        };
    }
    // Each visit that gets its reservation adds a host, so more than one means that an abandoned
    // visit was served too.
    static std::size_t hosts() {
        return MultiplayerCarrier::instance()->object()->GetAll<OfflineMultiplayer>().size();
    }
};

TEST_F(UILobbyTest, ShowsEachPlayerInItsPlace) {
    Start();
    Enter();
    EXPECT_EQ(StateMachine::State(), GameState::Lobby);
    EXPECT_TRUE(ActionQueueController::Inst().IsLocked());
    EXPECT_FALSE(ui.IsShown("goldButton")) << "it would open the shop";
    WaitForPlayers(4);
    EXPECT_FALSE(ui.IsShown("BtnStart"));
    ExpectGoodLayout("lobby-filling");

    WaitForPlayers(5);
    // The last player's loading picture needs this long to give way to the character.
    ui.Wait(1.6);
    EXPECT_THAT(ui.Texts("labelCounter"), testing::ElementsAre("Players: 5 of 5"));
    for (const auto& seat : MultiplayerCarrier::instance()->slots) {
        const std::string place = "Place" + std::to_string(seat->id);
        EXPECT_THAT(ui.Texts(place), testing::Contains(seat->value()->username));
        EXPECT_FALSE(ui.IsShown(place + "/sprLoadingChar"));
    }
    ExpectGoodLayout("lobby");
}

TEST_F(UILobbyTest, APlaceCanShowItsPlayerAtOnce) {
    Start();
    Enter();
    WaitForPlayers(1);
    EXPECT_TRUE(ui.IsShown("Place0/sprLoadingChar"));
    // Ends the loading picture without the wait that the full lobby needs.
    ui.Find("Place0")->Get<UILobby_CharAnimator>()->SetFinish();
    ui.Frame();
    EXPECT_FALSE(ui.IsShown("Place0/sprLoadingChar"));
}

TEST_F(UILobbyTest, ATesterLetsTheBotsJoinAtOnce) {
    // The start button is for administrators; an ordinary account does not see it while the lobby
    // fills.
    Start([](Standin::Player& player) { player.user.set_isadmin(true); });
    Enter();
    ui.WaitFor("BtnStart");
    ui.Tap("BtnStart");
    ui.Wait(0.2);
    EXPECT_EQ(MultiplayerCarrier::instance()->total(), 5);
}

TEST_F(UILobbyTest, WhoTakesASeatInTheSameMomentSharesTheSounds) {
    Start([](Standin::Player& player) { player.user.set_isadmin(true); });
    Tools::Extensions::SharedRandom() = Engine::Random(3); // seats one bot with the player
    Engine::SoundJournal sounds;
    UILobby::instance()->InitScreen();
    // Taking the sounds empties the journal, so each round sees only its own arrivals. The player
    // and one bot arrive together, then one bot alone, then the last two at once, and each time a
    // single pair of sounds is heard.
    for (const int seated : {2, 3, 5}) {
        if (seated == 5) MultiplayerCarrier::instance()->ForceStartGame();
        WaitForPlayers(seated);
        EXPECT_THAT(sounds.Take(), testing::ElementsAre("lobby_player_enter", "lobby_player_enter_name"))
            << seated;
    }
}

TEST_F(UILobbyTest, ASecondVisitBeginsEmptyAndSilent) {
    Start();
    Enter();
    WaitForPlayers(3);
    ui.PressBack();
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);

    // Created after the first visit has ended, so it hears the second one only.
    Engine::SoundJournal sounds;
    // Keeps the seats empty long enough to see the screen before anybody arrives.
    DelayReservations();
    Enter();
    EXPECT_THAT(ui.Texts("labelCounter"), testing::ElementsAre("Players: 0 of 5"));
    EXPECT_FALSE(ui.IsShown("sprCharacter"));
    WaitForPlayers(1);
    EXPECT_THAT(sounds.Take(), testing::Not(testing::Contains("lobby_player_leave")));
}

TEST_F(UILobbyTest, IgnoresTheReservationOfAVisitThatHasEnded) {
    Start();
    DelayReservations();
    Enter();
    ui.Tap("Lobby/BtnBack");
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
    EXPECT_FALSE(ActionQueueController::Inst().IsLocked());
    // Outlasts the delayed answer, which therefore arrives when nobody waits for it any more.
    ui.Wait(2);
    EXPECT_EQ(hosts(), 0u);
}

TEST_F(UILobbyTest, ReenteringBeforeTheAnswerGivesOneHost) {
    Start();
    DelayReservations();
    Enter();
    ui.Tap("Lobby/BtnBack");
    Enter();
    // Both reservations have been answered by now, but only the second visit may have made a host.
    ui.Wait(2.5);
    EXPECT_EQ(hosts(), 1u);
    EXPECT_EQ(MultiplayerCarrier::instance()->slots.size(), 5u);
}

} // namespace
} // namespace GameCore::UI
