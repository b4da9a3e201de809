/*
 * Takes the player from the selected character to a seat in a room. `InitScreen` reserves a slot
 * over REST, the answer makes the carrier connect, and the connection event runs `Join`, which
 * binds the seats to `InitCharacter` and `UpdateCounter`. These listeners are collected in
 * `_tails` and end when the panel is disabled. The action queue, locked on entry, is unlocked by
 * `ButtonBack`.
 */
#include "app/match/lobby/UILobby.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/lobby/UILobby_CharAnimator.h"
#include "app/match/scene/GameSceneInitializator.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"

#include <utility>

namespace GameCore::UI {

namespace {

// Needs a selected character, since it is dereferenced at once. The ticket is filled a single time
// per visit, so the reservation and the later join concern the same character, even if the
// selection changes in between.
LobbyTicket TicketOfSelectedCharacter() {
    Data::Profile& profile = Data::Profile::Current();
    const Data::ProfileModel::Character& character = *profile.Characters().SelectedCharacter().value();
    return {
        .token = Net::Rest::RestClient::Inst().credentials().authToken().value_or(""),
        .userId = profile.UserId().value(),
        .username = Engine::ToText(profile.UserName().value()),
        .characterId = character.Id(),
        .league = character.Rating().value(),
        .level = character.Level().value(),
        .skillLevel = character.SkillLevel().value(),
    };
}

} // namespace

// clang-format off
const Engine::FieldTable UILobby::fields = Engine::Describe<UILobby>("UILobby")
    .Field("labelCounter", &UILobby::labelCounter)
    .Field("BtnBack", &UILobby::BtnBack)
    .Field("BtnStart", &UILobby::BtnStart)
    .Field("places", &UILobby::places);
// clang-format on

Engine::Handle<UILobby> UILobby::instance() { return StateMachine::panelPool()->Get<UILobby>(); }

void UILobby::InitScreen() {
    ActionQueueController::Inst().Lock();
    SetActiveSafe(BtnBack, true);
    // Stays hidden until `Join`, as there is no room to start before that.
    SetActiveSafe(BtnStart, false);
    SetNull();
    UpdateCounter(0);

    // The backend's answer is ignored once the visit has ended, since its callback is in `_tails`.
    const LobbyTicket ticket = TicketOfSelectedCharacter();
    const auto connect = [userId = ticket.userId] { MultiplayerCarrier::instance()->Connect(userId); };
    // Listens before the slot is requested, so that the connection can't come up unheard.
    MultiplayerCarrier::instance()->connectedStream.Listen([this, ticket] { Join(ticket); }).AddTo(_tails);
    Net::Rest::RestClient::Inst().CallGameReserveSlot(ticket.characterId, {_tails, connect});
    StateMachine::State(GameState::Lobby);
}

void UILobby::ButtonBack() {
    AudioManager::Play(AudioList::MenuClick);
    SetActiveSafe(BtnBack, false);
    MultiplayerCarrier::instance()->LeaveLobby();
    ActionQueueController::Inst().Unlock();
}

void UILobby::SetNull() {
    for (const auto& place : places) place->SetNull();
}

void UILobby::BackButtonAction() {
    // Once the game scene is ready, the back action no longer leaves the lobby.
    if (!GameSceneInitializator::Ready()) ButtonBack();
}

void UILobby::onCreate() {
    BtnBack->onClick.Add(this, &UILobby::ButtonBack);
    OnMenuClick(BtnStart, [] { MultiplayerCarrier::instance()->ForceStartGame(); });
}

void UILobby::Join(const LobbyTicket& ticket) {
    const auto carrier = MultiplayerCarrier::instance();
    carrier->JoinLobby(ticket);
    for (const auto& seat : carrier->slots) {
        const auto show = [this, carrier, id = seat->id](const std::shared_ptr<Data::PlayerData>& player) {
            InitCharacter(player.get(), id);
            UpdateCounter(carrier->total());
        };
        seat->Bind(show).AddTo(_tails);
    }
    SetActiveSafe(BtnStart, !ActionManager::isReleaseVersion());
}

void UILobby::InitCharacter(const Data::PlayerData* player, int slotId) {
    // `at` throws `std::out_of_range` for a slot id without a place. A negative id becomes a huge
    // index and throws too.
    UILobby_CharAnimator& place = *places.at(static_cast<std::size_t>(slotId));
    if (!player) {
        // Asked before `SetNull`, which clears the answer. A place that was already empty stays
        // silent.
        if (place.hasPlayer()) AudioManager::Play(AudioList::LobbyPlayerLeave);
        return place.SetNull();
    }
    // The texts must be set before the entry plays, because the avatar's slide is measured from
    // them.
    place.InitParams(*player);
    place.PlayFormStart();
    // `exchange` returns the frame of the previous entry. If three players enter in frame 900,
    // each card plays its entry, but only the first gets past this line to the sounds.
    if (std::exchange(frameOfLastEntry, clock().frame()) == clock().frame()) return;
    AudioManager::Play(AudioList::LobbyPlayerEnter);
    AudioManager::Play(AudioList::LobbyPlayerEnterName, 1);
}

void UILobby::UpdateCounter(int totalPlayers) {
    // With 3 players and five places this gives the caption, 3, the postfix and 5.
    LocalizationManager::Bind(labelCounter, [totalPlayers, seats = static_cast<int>(places.size())] {
        const std::string caption = UII2Localize::GetLocalization("Lobby_CountPlayer");
        const std::string postfix = UII2Localize::GetLocalization("Lobby_CountPlayer_postfix");
        return Engine::Format("{0}: {1} {2} {3}", caption, totalPlayers, postfix, seats);
    });
}

} // namespace GameCore::UI
