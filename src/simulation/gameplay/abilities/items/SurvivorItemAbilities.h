/*
 * Defines the survivors' item abilities over three kinds of use: a throw at a maniac, a prepared
 * use that takes effect after a quarter second, and an immediate use on the carrier. The classes
 * choose a cooldown group and whether concealment ends, and override just the steps in which they
 * differ. The timing itself comes from the base classes.
 */
#pragma once

#include "simulation/gameplay/abilities/items/BaseContiniousItemAbility.h"
#include "simulation/gameplay/abilities/items/BaseThrowItemAbility.h"

namespace GameCore::Common::Game::Abilities {

/// Makes a new set of a survivor's item abilities, in the order of their ids.
std::vector<std::shared_ptr<BaseItemAbility>> SurvivorItemAbilities();

class BaseSurvivorThrowItemAbility : public BaseThrowItemAbility {
protected:
    using BaseThrowItemAbility::BaseThrowItemAbility;

private:
    std::vector<GameInstance*> CollectTargets() final;
    // The release follows a wait of 0 seconds instead of the base's 0.25.
    float PrepareTime() const final { return 0; }
    float MissileSpeed() const final { return 24; }
};

// Keeps the default WillStun, so a maniac can still start abilities while it flies as far as this
// ability is concerned.
class UseHolyWaterAbility final : public BaseSurvivorThrowItemAbility {
public:
    explicit UseHolyWaterAbility(std::int16_t id)
        : BaseSurvivorThrowItemAbility(id, Items::ItemGroupTypes::Survivor_HolyWater) {}
};

class UseGrenadeAbility final : public BaseSurvivorThrowItemAbility {
public:
    explicit UseGrenadeAbility(std::int16_t id)
        : BaseSurvivorThrowItemAbility(id, Items::ItemGroupTypes::Survivor_Grenade) {}

private:
    bool Explosion() const override { return true; }
    bool WillStun(const PlayerObject& target) const override;
};

// Aims at maniacs like the throws, but derives from the prepared use because there is no missile
// to wait for.
class UseFlashlightAbility final : public BaseContiniousItemAbility {
public:
    explicit UseFlashlightAbility(std::int16_t id)
        : BaseContiniousItemAbility(id, Items::ItemGroupTypes::Survivor_Flashlight) {}

    // The distance check starts false and passes only through the item's own cell, so the item
    // decides how far the light reaches.
    bool ItemOverridesAvailableDistanceValidation() const override { return true; }

private:
    std::vector<GameInstance*> CollectTargets() override;
    void Prepare() override;
};

class UseKeyAbility final : public BaseItemAbility {
public:
    // NoCooldown is still a group whose remaining time is looked up like that of others.
    explicit UseKeyAbility(std::int16_t id) : BaseItemAbility(id, Items::ItemGroupTypes::NoCooldown) {}

private:
    // Replaces the allowed carrier states, so the key works only from inside a cage.
    void SetAllowedStates() override;
};

// Uses the base's immediate ProcessInner and leaves the survivor concealed.
class UseSurvivorCompassAbility final : public BaseItemAbility {
public:
    explicit UseSurvivorCompassAbility(std::int16_t id)
        : BaseItemAbility(id, Items::ItemGroupTypes::Survivor_Compass, Concealment::Stays) {}
};

class UseEnergyDrinkAbility final : public BaseItemAbility {
public:
    explicit UseEnergyDrinkAbility(std::int16_t id)
        : BaseItemAbility(id, Items::ItemGroupTypes::Survivor_Stimulator, Concealment::Stays) {}
};

/// Protects the carrier from hits already between the use and the start of the invisibility.
class UseInvisiblePotionAbility final : public BaseItemAbility {
public:
    explicit UseInvisiblePotionAbility(std::int16_t id)
        : BaseItemAbility(id, Items::ItemGroupTypes::Survivor_Invisibility) {}

private:
    Engine::Routine ProcessInner() override;
    void CancelInner() override;
};

// HealSelf reads this ability's cooldown and whether it is current to decide if its status object
// is shown, so the class must stay available to survivors.
class UseHealItemAbility final : public BaseItemAbility {
public:
    explicit UseHealItemAbility(std::int16_t id)
        : BaseItemAbility(id, Items::ItemGroupTypes::Survivor_HealItem, Concealment::Stays) {}
};

// Applied to the carrier himself, as no other targets are collected here.
class UseRepairItemAbility final : public BaseItemAbility {
public:
    explicit UseRepairItemAbility(std::int16_t id)
        : BaseItemAbility(id, Items::ItemGroupTypes::Survivor_RepairItem, Concealment::Stays) {}
};

/// Only reserves its id: lock picks start `FreeSelf`.
class UseUnlockItemAbility final : public BaseItemAbility {
public:
    explicit UseUnlockItemAbility(std::int16_t id)
        : BaseItemAbility(id, Items::ItemGroupTypes::Survivor_UnlockItem, Concealment::Stays) {}
};

} // namespace GameCore::Common::Game::Abilities
