/*
 * Runs the bottom of the match screen and switches it between playing and spectating. Init sets
 * everything up for one role, and for a survivor it follows the local player's `isActive` cell.
 * Each change there goes through OnActiveChanged to ShowControls, which swaps the stick and the
 * full item row for the spectator panel. Apart from that, onFrame feeds the heart from the player
 * the camera follows and names that player if it isn't the local one. Init needs a local player
 * and the HUD's other parts to exist already.
 */
#include "app/match/hud/bottom/UIMapBottomLine.h"

#include "app/common/flow/ActionManager.h"
#include "app/common/flow/SettingsController.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/hud/UIMap.h"
#include "app/match/hud/bottom/Heartbeat.h"
#include "app/match/hud/bottom/UIItems.h"
#include "app/match/hud/bottom/UIJoyStick.h"
#include "app/match/hud/top/UIMapTopLine.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {
namespace {

/// The status is renewed in every frame, and so ends soon after the spectating does.
constexpr float WatchingStatusSeconds = 0.075f;

/// Null outside a match.
const Data::PlayerObject* WatchedPlayer() {
    // Checked first, so that the level and its camera are read only while there is a local player.
    if (!LevelController::me()) return nullptr;
    const auto& view = LevelController::instance()->cameraController->currentPlayer;
    return view ? view->playerObject() : nullptr;
}

void AnnounceWatching(const Data::PlayerObject& watched) {
    const std::string watching = UII2Localize::GetLocalization("Map_message_watchingThePlayer");
    UIMapTopLine::inst()->SetStatus(watching + " " + watched.playerData()->username, WatchingStatusSeconds);
}

} // namespace

// clang-format off
const Engine::FieldTable UIMapBottomLine::fields = Engine::Describe<UIMapBottomLine>("UIMapBottomLine")
    .Field("heart", &UIMapBottomLine::heart)
    .Field("Items", &UIMapBottomLine::Items)
    .Field("eyeObserver", &UIMapBottomLine::eyeObserver)
    .Field("debugEyes", &UIMapBottomLine::debugEyes)
    .Field("btnSwitch", &UIMapBottomLine::btnSwitch)
    .Field("btnSwitchSurvivor", &UIMapBottomLine::btnSwitchSurvivor)
    .Field("btnSwitchManiac", &UIMapBottomLine::btnSwitchManiac)
    .Field("btnSwitchObserverChar", &UIMapBottomLine::btnSwitchObserverChar);
// clang-format on

void UIMapBottomLine::onCreate() {
    SpectateOnClick(btnSwitch, Data::Role::Survivor, false);
    SpectateOnClick(btnSwitchSurvivor, Data::Role::Survivor, true);
    SpectateOnClick(btnSwitchManiac, Data::Role::Maniac, true);
    SpectateOnClick(btnSwitchObserverChar, Data::Role::Survivor, false);
}

// The player is looked up at the click and not here, since the buttons are wired up at creation,
// when there need not be a match yet.
void UIMapBottomLine::SpectateOnClick(
    const Engine::Handle<Engine::Button>& button, Data::Role role, bool force) {
    OnMenuClick(button, [role, force] {
        if (LevelController::me()) LevelController::instance()->ShowNextPlayer(role, force);
    });
}

void UIMapBottomLine::Init(bool isSurvivor) {
    // Drops the subscription of an earlier Init, so that repeated calls don't stack up handlers.
    Reset();
    heart->object()->active(isSurvivor);
    debugEyes->active(!ActionManager::isReleaseVersion());
    Items->Init();
    ShowControls(true);
    // A maniac gets no subscription, so the controls stay as ShowControls(true) has left them.
    if (!isSurvivor) return;
    LevelController::me()->isActive->Bind([this](bool isActive) { OnActiveChanged(isActive); }).AddTo(tails);
}

void UIMapBottomLine::Reset() {
    tails.Dispose();
    Items->ClearItem();
}

void UIMapBottomLine::OnActiveChanged(bool isActive) {
    if (isActive) {
        LevelController::instance()->ShowNextPlayer(Data::Role::Survivor, false);
    } else {
        LevelController::instance()->MixRelayPlayer();
    }
    // Comes after the change of view, and runs for both outcomes.
    ShowControls(isActive);
}

void UIMapBottomLine::ShowControls(bool isInPlay) {
    eyeObserver->active(!isInPlay);
    // With tap-to-move, the stick would swallow the taps in its area.
    const bool usesJoystick = SettingsController::controlType() == ControlType::Joystick;
    // The stick needs both conditions: a spectator never sees it, whatever the control setting.
    UIMap::inst()->joystick->object()->active(isInPlay && usesJoystick);
    if (isInPlay)
        Items->Show();
    else
        Items->Hide();
}

void UIMapBottomLine::onFrame() {
    const Data::PlayerObject* const watched = WatchedPlayer();
    // A watched maniac gets neither a heartbeat nor a status line.
    if (!watched || watched->IsManiac()) return;
    if (heart->works()) heart->Step(*watched);
    // Must be repeated in each frame: at 60 frames per second one status of 0.075 s covers between
    // four and five frames.
    if (watched != LevelController::me()) AnnounceWatching(*watched);
}

} // namespace GameCore::UI
