#pragma once

#include "simulation/gameplay/effects/BaseEffect.h"

#include <cstdint>
#include <vector>

/// The effects that hide or disguise a player until he does something conspicuous.
namespace GameCore::Common::Game::Effects {

/// Ends when its carrier starts an ability that turns invisibility off.
class InvisibilityEffect : public BaseEffect,
                           public Properties::IInvisibilityProperty,
                           public Properties::IStealthProperty {
public:
    EffectType effectType() const override { return EffectType::Invisibility; }

protected:
    void OnServerStart() override;
    void OnLocalStart() override;
    virtual void OnRevealedByAbility() { Cancel(); }
};

/// Also shows the broken heart.
class DrakulaCloakEffect final : public InvisibilityEffect {
private:
    void OnServerStart() override;
    void OnServerCancel() override;
};

/// The invisibility that an invisible team-mate's skill extends to a survivor. It turns itself on and off,
/// with a short delay.
class InvisibilityProtectionEffect final : public InvisibilityEffect {
public:
    EffectType effectType() const override { return EffectType::InvisibleProtection; }

    Cell<int> EffectorCount; ///< how many protectors reach the carrier

private:
    void OnServerInit() override;
    void OnRevealedByAbility() override;
    void Tick(float delta);
    bool IsChangePending() const;

    float timer = 0;
};

/// Disguises the maniac as one of the survivors. Without survivors he keeps his own look.
class AncientMaskEffect final : public BaseEffect, public Properties::IStealthProperty {
public:
    EffectType effectType() const override { return EffectType::Mask; }

    Data::GameInstanceState<std::int32_t> charaId; ///< the character that the maniac looks like

private:
    std::vector<IGameInstanceState*> GatherStates() override;
    void OnServerStart() override;
    void OnServerCancel() override;
    void OnLocalStart() override { ClearCache(); }
    void OnLocalCancel() override { ClearCache(); }
    void OnRemoteStart() override { ClearCache(); }
    void OnRemoteCancel() override { ClearCache(); }

    void DisguiseAs(const PlayerObject& model);
    /// Makes the movement validator look up the body of the new character.
    void ClearCache();
};

} // namespace GameCore::Common::Game::Effects
