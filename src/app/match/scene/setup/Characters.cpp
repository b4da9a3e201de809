/*
 * Builds the view of one player and ties it to that player's simulated state. `CreateCharacter`
 * makes the scene object and its move controller, initialises the view with its look and possible
 * disguises, and only then subscribes it to the state and the effects. The subscriptions go into
 * the view's own `tails`, not into a collector of the match. Last, the finished view is registered
 * with the camera, the emotions and the status bars.
 */
#include "app/common/popups/dialogs/UIDialogs.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/effects/HighEnergyEffect.h"
#include "app/match/effects/HolyWaterFireEffect.h"
#include "app/match/hud/actions/PlayerStatusbarManager.h"
#include "app/match/hud/emotions/EmotionController.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/scene/input/MoveControllerFactory.h"
#include "app/match/scene/setup/MatchSetUp.h"
#include "app/match/views/MoveController.h"
#include "config/CharacterViewTypes.h"
#include "engine/scene/RoutineRunner.h"
#include "reactive/operators/Merge.h"
#include "services/analytics/GameMetrics.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

namespace GameCore::MatchSetUp {
namespace {

Data::CharacterViewTypes LookOf(const Data::PlayerObject& player) {
    return Data::ViewTypeExt::ToCharacterViewType(player.playerData()->characterId);
}

/// The maniac can take on the look of any survivor.
std::vector<Data::CharacterViewTypes> DisguisesOf(const Data::PlayerObject& player) {
    // A survivor gets an empty list. The maniac gets one entry per survivor, so two survivors with
    // the same character give the same look twice.
    std::vector<Data::CharacterViewTypes> looks;
    if (!player.IsManiac()) return looks;
    for (const Data::PlayerObject* survivor : player.level->survivors()) looks.push_back(LookOf(*survivor));
    return looks;
}

void ShowBadNews(const std::string& text) {
    UI::UIDialogs::Instance()->AddMessageToList(std::string(UI::UIDialogs::badTextColor) + text);
}

// The letters before "aniac" and "aught" in these terms are Cyrillic.

/// Offers no hope to a player whom the cage kills at once, which shows in the next frame.
Engine::Routine AnnounceOwnCatch(LevelController::View me) {
    // The handle is taken by value, because the routine goes on a frame later, when a reference to
    // the caller's handle might no longer be valid.
    co_yield Engine::NextFrame{};
    if (me->playerObject()->isAlive->value())
        ShowBadNews(UI::UII2Localize::GetLocalization("Map_message_МaniacСaught_You"));
}

// Somebody else's catch is told at once, with the name. The local player's message waits in a
// routine, but the tutorial step is sent without waiting for it, and so counts even if the message
// is then withheld.
void AnnounceCatch(const LevelController::View& caught) {
    if (!caught->playerObject()->isLocal) {
        const std::string text = UI::UII2Localize::GetLocalization("Map_message_МaniacСaught");
        return ShowBadNews(text + " " + caught->playerData()->username);
    }
    Engine::Start(caught, AnnounceOwnCatch(caught));
    Statistics::GameMetrics::SendTutorialStep(Statistics::TutorialStep::WasCatch);
}

void BindGlow(const LevelController::View& view, Data::PlayerObject& player) {
    using namespace Common::Game::Effects;
    if (player.IsManiac()) {
        const auto burn = [view](bool on) { HolyWaterFireEffect::SetEffectState(view, on); };
        player.playerEffects->GetEffect<HolyWaterEffect>()->active()->ListenUpdates(burn).AddTo(view->tails);
        return;
    }
    // The glow needs both values, so a change of either is weighed again: energised and invisible
    // gives false, and if the invisibility ends while the drink still works, the result turns true
    // again.
    const auto glows = Merge(
        player.playerEffects->GetEffect<EnergyDrinkEffect>()->active(),
        player.playerProperties->invisibility(),
        [](bool isEnergised, bool isInvisible) { return isEnergised && !isInvisible; });
    glows->ListenUpdates([view](bool on) { HighEnergyEffect::SetEffectState(view, on); }).AddTo(view->tails);
}

} // namespace

Engine::Handle<MoveController> CreateCharacter(LevelController& driver, Data::PlayerObject& player) {
    const auto character = driver.container->Create(player.playerData()->username);
    const auto view = MoveControllerFactory::Create(*character, player.isLocal);
    view->Init(player, LookOf(player), DisguisesOf(player));

    const auto announce = [view](Data::PlayerState state) {
        if (state == Data::PlayerState::Locked) AnnounceCatch(view);
    };
    player.state.Bind(announce).AddTo(view->tails);
    BindGlow(view, player);

    driver.cameraController->AddPlayer(view);
    UI::EmotionController::inst()->AddPlayer(view);
    UI::PlayerStatusbarManager::inst()->InitTarget(player, view->figure());
    return view;
}

} // namespace GameCore::MatchSetUp
