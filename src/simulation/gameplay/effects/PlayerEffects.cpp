/*
 * Creates one of each listed effect for a player, steps them on the level's ticks, and starts or
 * cancels them by type. The constructor gives each effect its carrier, `Start` then connects the
 * hooks and the clock, and `Dispose` ends the ticks. `StartEffect` and `CancelEffect` go through
 * `Member`, which throws for a class outside the list, where `GetEffect` returns null.
 */
#include "simulation/gameplay/effects/PlayerEffects.h"

#include "engine/core/Make.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/TypeName.h"
#include "simulation/gameplay/effects/BloodRageEffect.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/CompassEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "tools/logging/Logger.h"

#include <stdexcept>

namespace GameCore::Common::Game::Effects {

using GameSimulation::Utils::LogSettings;

namespace {

template <class... TEffect>
struct EffectClasses {
    // Both functions expand the same pack, so the object and the type at one index belong
    // together. A class added in the middle shifts the index of those after it.
    static std::vector<std::shared_ptr<BaseEffect>> Make() { return {Engine::Make<TEffect>()...}; }
    static std::vector<std::type_index> Types() { return {typeid(TEffect)...}; }
};

/// The position in this list is the replication key.
using Members = EffectClasses<
    AdrenalineEffect,
    AncientMaskEffect,
    AssistanceEffect,
    AuraOfWisdomEffect,
    BaseBrokenHeartEffect,
    BloodRageEffect,
    BloodThirstEffect,
    BrokenHeartEffect,
    DeadEffect,
    DrakulaCloakEffect,
    EnergyDrinkEffect,
    EscapedEffect,
    FacesOfDeathEffect,
    FlashlightEffect,
    FuryEffect,
    GrenadeStunEffect,
    HealItemEffect,
    HealItemSmallEffect,
    HolyWaterEffect,
    InvisibilityEffect,
    InvisibilityProtectionEffect,
    LockedEffect,
    LonelinessEffect,
    MadnessEffect,
    ManiacSlowdownEffect,
    RepairItemEffect,
    ShowManiacEffect,
    ShowSurvivorEffect,
    SlowEffect,
    StunnedEffect,
    UnlockItemEffect,
    WoundedEffect>;

} // namespace

PlayerEffects::PlayerEffects(PlayerObject& owner) : player(&owner), effects(Members::Make()) {
    // Set before any `Init`: an effect without a carrier takes itself for the server's, and the
    // hooks reach the level through it.
    for (const auto& effect : effects) effect->carrier = player;
}

auto PlayerEffects::Contributors() -> std::vector<Contributor> {
    std::vector<Contributor> contributors;
    // The plain pointer does not keep the effect alive, so it must not outlast the effect's
    // owners.
    for (const auto& effect : effects) contributors.push_back({effect.get(), effect->active()});
    return contributors;
}

void PlayerEffects::Start() {
    for (const auto& effect : effects) effect->Init();
    player->level->timer.tickStream.Listen([this](float delta) { Tick(delta); }).AddTo(tails);
}

void PlayerEffects::Tick(float delta) {
    // No time passes before the level is ready, so an effect started earlier keeps its whole
    // length.
    if (!player->level->ReadyStream.value()) return;
    for (const auto& effect : effects) {
        // Asked again for each effect, because a step can end a run, and what reacts to that may
        // dispose of the level.
        if (!player->level->Disposing()) effect->Step(delta);
    }
}

void PlayerEffects::Dispose() {
    // Comes first, so that no tick reaches the effects during the rest.
    tails.Dispose();
    ClearSums();
    GameInstanceStateComplex::Dispose();
}

const std::vector<std::type_index>& PlayerEffects::AllTypes() {
    static const std::vector<std::type_index> types = [] {
        auto all = Members::Types();
        // The 32 members and the two added here make 34 types. `StartEffect` throws for those two.
        all.emplace_back(typeid(CamperEffect));
        all.emplace_back(typeid(StuckedEffect));
        return all;
    }();
    return types;
}

bool PlayerEffects::IsServer() const { return player->isServer(); }
bool PlayerEffects::IsLocal() const { return player->isLocal; }

BaseEffect* PlayerEffects::GetEffect(std::type_index type) const {
    for (const auto& effect : effects) {
        // Compares the exact class: asking for `BaseBrokenHeartEffect` never yields the
        // `BrokenHeartEffect`.
        if (type == typeid(*effect)) return effect.get();
    }
    return nullptr;
}

BaseEffect& PlayerEffects::Member(std::type_index type) const {
    if (BaseEffect* const effect = GetEffect(type)) return *effect;
    throw std::logic_error("Players have no effect " + Engine::SimpleTypeName(type));
}

void PlayerEffects::StartEffect(std::type_index type, float duration) {
    Member(type).Start(duration);
    // The log shows the requested duration: with a correction of 1, a start of 5 runs for 6 s but
    // is logged as 5.
    player->level->logger->Log(
        [&] {
            return Engine::Format(
                "{0} started on {1}, duration: {2}",
                Engine::SimpleTypeName(type),
                player->instanceId,
                duration);
        },
        {LogSettings::Effects});
}

void PlayerEffects::CancelEffect(std::type_index type) {
    // Sends no `passedStream`, so the `OnPassed` actions of this run are dropped.
    Member(type).Cancel();
    player->level->logger->Log(
        [&] {
            return Engine::Format("{0} canceled on {1}", Engine::SimpleTypeName(type), player->instanceId);
        },
        {LogSettings::Effects});
}

} // namespace GameCore::Common::Game::Effects
