#include "app/match/hud/actions/UIStatusBarPlayer.h"

#include "app/match/hud/actions/CageLift.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/objects/Cage.h"
#include "simulation/players/PlayerRecover.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIStatusBarPlayer::fields = Engine::Describe<UIStatusBarPlayer>("UIStatusBarPlayer")
    .Field("bar", &UIStatusBarPlayer::bar)
    .Field("icon", &UIStatusBarPlayer::icon)
    .Field("progress", &UIStatusBarPlayer::progress)
    .Field("text", &UIStatusBarPlayer::text)
    .Field("sprIcoHeal", &UIStatusBarPlayer::sprIcoHeal)
    .Field("sprIcoFree", &UIStatusBarPlayer::sprIcoFree)
    .Field("sprIcoRising", &UIStatusBarPlayer::sprIcoRising);
// clang-format on

void UIStatusBarPlayer::Init(Data::PlayerObject& player) {
    SetActive(bar, MergeAnyTrue(IsTargetOfAbility, player.playerRecover->Recovering)).AddTo(tails);
    BindCageLift(object()->Get<UIFollowTarget>(), player).AddTo(tails);
    player.playerAbilities->ForEachAbility([&](const Common::Game::Abilities::BaseAbility& ability) {
        if (!ability.needsSelfStatusObject()) return;
        if (dynamic_cast<const Common::Game::Abilities::Free*>(&ability))
            WatchRescuers(player);
        else
            WatchHealers(player);
    });
    WatchRecovery(player);
}

void UIStatusBarPlayer::WatchHealers(Data::PlayerObject& player) {
    // A mate who runs after a walking patient begins several times a second.
    constexpr Engine::Seconds timeToShow{0.25};
    const auto show = [this, &player](bool isHealed) {
        Engine::Stop(healing);
        if (!isHealed) return IsTargetOfAbility.value(false);
        SetUpStatus(sprIcoHeal, "Map_statusBar_healingMe", player.healProgress);
        healing = Engine::CallLater(this, timeToShow, [this] { IsTargetOfAbility.value(true); });
    };
    player.level->levelAbilities->IsTargetOfAbility<Common::Game::Abilities::Heal>(player)->Bind(show).AddTo(
        tails);
}

void UIStatusBarPlayer::WatchRescuers(Data::PlayerObject& player) {
    for (Data::Cage* const cage : player.level->cages()) {
        const auto isOpened =
            player.level->levelAbilities->IsTargetOfAbility<Common::Game::Abilities::Free>(*cage);
        const auto isRescue = [&player](const Data::PlayerObject* prisoner, bool opened) {
            return opened && prisoner == &player;
        };
        const auto show = [this, cage](bool isRescued) {
            IsTargetOfAbility.value(isRescued);
            if (isRescued) SetUpStatus(sprIcoFree, "Map_statusBar_rescueMe", cage->freeProgress);
        };
        Merge(cage->LockedPlayer, isOpened, isRescue)->ListenUpdates(show).AddTo(tails);
    }
}

void UIStatusBarPlayer::WatchRecovery(Data::PlayerObject& player) {
    const Data::PlayerRecover& recover = *player.playerRecover;
    const auto show = [this, &recover](bool isRecovering) {
        if (isRecovering) SetUpStatus(sprIcoRising, "Map_statusBar_restoring", recover.RecoverProgress());
    };
    recover.Recovering.Bind(show).AddTo(tails);
}

void UIStatusBarPlayer::SetUpStatus(
    const Engine::Sprite& cause, std::string term, const ICell<float>& causeProgress) {
    icon->sprite(cause);
    text->term(std::move(term));
    progressTails.Dispose();
    causeProgress.Bind([this](float share) { progress->value(share); }).AddTo(progressTails);
}

} // namespace GameCore::UI
