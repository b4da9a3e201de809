#pragma once

#include "simulation/gameplay/items/EffectItem.h"

#include <memory>

/// A class without members of its own differs from its base only in its configured values.
namespace GameCore::Common::Game::Items {

/// Speeds up healing, and lets its user heal himself meanwhile. It may be used again while that lasts.
class HealItem : public EffectItem {
public:
    explicit HealItem(const ItemData& data);
    float healBonus() const { return values().param1; }

protected:
    HealItem(const ItemData& data, std::type_index startedEffect);

private:
    Validation CreateTargetValidation(PlayerObject& target) const override;
    void Prepare(PlayerObject& target) const override;
};
class MedKit final : public HealItem {
    using HealItem::HealItem;
};

/// Holding it is enough for a survivor to heal himself.
class FirstAid final : public HealItem, public Properties::IAllowProperty<Properties::IHealSelfAction> {
public:
    using HealItem::HealItem;
    std::shared_ptr<ICell<bool>> Allow() override;
};

/// Speeds up healing, by a bonus that adds to that of the other heal items. It can't be renewed.
class Bandage final : public HealItem {
public:
    explicit Bandage(const ItemData& data);

private:
    Validation CreateTargetValidation(PlayerObject& target) const override;
    void Prepare(PlayerObject& target) const override;
};

class RepairItem : public EffectItem {
public:
    explicit RepairItem(const ItemData& data);
    float repairBonus() const { return values().param1; }

private:
    void Prepare(PlayerObject& target) const override;
};
class Nippers final : public RepairItem {
    using RepairItem::RepairItem;
};
class ToolBox final : public RepairItem {
    using RepairItem::RepairItem;
};

/// Stuns a maniac who isn't in stealth.
class Grenade : public EffectItem {
public:
    explicit Grenade(const ItemData& data);

protected:
    Grenade(const ItemData& data, Family itemFamily);

private:
    Validation CreateTargetValidation(PlayerObject& target) const override;
    float EffectDuration() const override;
};
class SmallGrenade final : public Grenade {
    using Grenade::Grenade;
};
class MidGrenade final : public Grenade {
    using Grenade::Grenade;
};
class HeavyGrenade final : public Grenade {
    using Grenade::Grenade;
};

class Flashlight final : public Grenade {
public:
    explicit Flashlight(const ItemData& data);
    float Range() const override { return 5; }
};

/// Slows and silences a maniac who isn't in stealth.
class HolyWater final : public EffectItem {
public:
    explicit HolyWater(const ItemData& data);

private:
    Validation CreateTargetValidation(PlayerObject& target) const override;
    float EffectDuration() const override;
};

/// Speeds its user up, and damps the blood rage of a maniac who is close.
class SurvivorEnergyPotionItem : public EffectItem {
public:
    explicit SurvivorEnergyPotionItem(const ItemData& data);
    float speedModifier() const { return values().param1 * Percent; }

private:
    void Prepare(PlayerObject& target) const override;
};
class EnergyDrink final : public SurvivorEnergyPotionItem {
    using SurvivorEnergyPotionItem::SurvivorEnergyPotionItem;
};
class Stimulator final : public SurvivorEnergyPotionItem {
    using SurvivorEnergyPotionItem::SurvivorEnergyPotionItem;
};

class SurvivorInvisibleItem : public EffectItem {
public:
    explicit SurvivorInvisibleItem(const ItemData& data);
};
class InvisiblePotionSmall final : public SurvivorInvisibleItem {
    using SurvivorInvisibleItem::SurvivorInvisibleItem;
};
class InvisiblePotion final : public SurvivorInvisibleItem {
    using SurvivorInvisibleItem::SurvivorInvisibleItem;
};

class SurvivorCompass final : public EffectItem {
public:
    explicit SurvivorCompass(const ItemData& data);
};

} // namespace GameCore::Common::Game::Items
