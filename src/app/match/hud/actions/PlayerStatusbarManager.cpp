#include "app/match/hud/actions/PlayerStatusbarManager.h"

#include "app/common/kit/layout/UIFollowTarget.h"
#include "app/match/hud/actions/UIAbilityButton.h"
#include "app/match/hud/actions/UIStatusBarPlayer.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {

using Common::Game::Abilities::BaseAbility;

// clang-format off
const Engine::FieldTable PlayerStatusbarManager::fields =
    Engine::Describe<PlayerStatusbarManager>("PlayerStatusbarManager")
    .Field("anchor", &PlayerStatusbarManager::anchor)
    .Field("statusBar", &PlayerStatusbarManager::statusBar)
    .Field("survivorButton", &PlayerStatusbarManager::survivorButton)
    .Field("maniacButton", &PlayerStatusbarManager::maniacButton);
// clang-format on

void PlayerStatusbarManager::InitTarget(
    const Data::GameInstance& target, const Engine::Handle<Engine::SceneObject>& view) {
    dictOfTargets[target.instanceId] = view;
}

void PlayerStatusbarManager::InitPlayer(Data::PlayerObject& player) {
    if (!player.isLocal) return;
    AddFollower(statusBar, dictOfTargets.at(player.instanceId))->Get<UIStatusBarPlayer>()->Init(player);
    const auto addButtons = [&](bool overPlayers) {
        player.playerAbilities->ForEachAbility([&](BaseAbility& ability) {
            if (!ability.needsStatusObject()) return;
            for (Data::GameInstance* const target : ability.GetTargets()) {
                if (target->IsPlayer() == overPlayers) GetAbility(*target, ability);
            }
        });
    };
    addButtons(false);
    addButtons(true); // on top of the others
}

Engine::Handle<UIAbilityButton>
PlayerStatusbarManager::GetAbility(Data::GameInstance& target, BaseAbility& ability) {
    auto& button = dictOfAbilities[{ability.ability.id, target.instanceId}];
    const auto view = dictOfTargets.find(target.instanceId);
    if (!button && view != dictOfTargets.end()) {
        const Engine::Template& look = ability.carrier->IsManiac() ? maniacButton : survivorButton;
        button = AddFollower(look, view->second)->Get<UIAbilityButton>();
        button->Init(target, ability);
    }
    return button;
}

Engine::Handle<Engine::SceneObject> PlayerStatusbarManager::AddFollower(
    const Engine::Template& widget, const Engine::Handle<Engine::SceneObject>& view) {
    const auto follower = widget.Instantiate(anchor);
    follower->Get<UIFollowTarget>()->target = view;
    return follower;
}

void PlayerStatusbarManager::Reset() {
    for (const auto& follower : anchor->children()) {
        follower->active(false); // it must not touch the match in the rest of this frame
        follower->Destroy();
    }
    dictOfTargets.clear();
    dictOfAbilities.clear();
}

} // namespace GameCore::UI
