#pragma once

#include "simulation/gameplay/effects/BaseEffect.h"

#include <memory>
#include <vector>

/// The effects that change attributes and properties by values that their starter writes. Those values are
/// not replicated.
namespace GameCore::Common::Game::Effects {

/// Adds the points in a subclass's cells to attributes.
class AttributeBonusEffect : public BaseEffect, public Properties::IAttributeBonusProperty {
public:
    std::shared_ptr<ICell<int>> GetAttributeBonus(Data::CharacterAttributeEnum attribute) final;

protected:
    using enum Data::CharacterAttributeEnum;

    struct Bonus {
        Data::CharacterAttributeEnum attribute;
        const Cell<int>& points;
    };
    virtual std::vector<Bonus> Bonuses() const = 0;
};

class UnlockItemEffect final : public AttributeBonusEffect {
public:
    EffectType effectType() const override { return EffectType::UnlockItem; }
    Cell<int> unlockBonus;

private:
    std::vector<Bonus> Bonuses() const override { return {{SurvivorStealth, unlockBonus}}; }
};

class HealItemEffect final : public AttributeBonusEffect,
                             public Properties::IAllowProperty<Properties::IHealSelfAction> {
public:
    EffectType effectType() const override { return EffectType::HealItem; }
    std::shared_ptr<ICell<bool>> Allow() override;
    Cell<int> healBonus;

private:
    std::vector<Bonus> Bonuses() const override { return {{SurvivorMedicine, healBonus}}; }
};

class HealItemSmallEffect final : public AttributeBonusEffect {
public:
    EffectType effectType() const override { return EffectType::HealItemSmall; }
    Cell<int> healBonus;

private:
    std::vector<Bonus> Bonuses() const override { return {{SurvivorMedicine, healBonus}}; }
};

class RepairItemEffect final : public AttributeBonusEffect {
public:
    EffectType effectType() const override { return EffectType::RepairItem; }
    Cell<int> repairBonus;

private:
    std::vector<Bonus> Bonuses() const override { return {{SurvivorEnginery, repairBonus}}; }
};

class FuryEffect final : public AttributeBonusEffect {
public:
    EffectType effectType() const override { return EffectType::Fury; }
    Cell<int> speedBonus;
    Cell<int> strengthBonus;

private:
    std::vector<Bonus> Bonuses() const override {
        return {{CommonSpeed, speedBonus}, {ManiacStrength, strengthBonus}};
    }
};

class MadnessEffect final : public AttributeBonusEffect, public Properties::IPropertyModifierProperty {
public:
    EffectType effectType() const override { return EffectType::Madness; }
    std::shared_ptr<ICell<float>> GetPropertyModifier(CharacterPropertyEnum property) override;
    Cell<float> speedModifier;
    Cell<int> strengthBonus;

private:
    std::vector<Bonus> Bonuses() const override { return {{ManiacStrength, strengthBonus}}; }
};

/// Raises every attribute of a survivor.
class AuraOfWisdomEffect final : public AttributeBonusEffect {
public:
    EffectType effectType() const override { return EffectType::AuraOfWisdom; }
    Cell<int> bonusValue;

private:
    std::vector<Bonus> Bonuses() const override;
};

/// Changes how long a survivor lasts in a cage, without telling him.
class FacesOfDeathEffect final : public BaseEffect, public Properties::IPropertyBonusProperty {
public:
    EffectType effectType() const override { return EffectType::Fear; }
    std::shared_ptr<ICell<bool>> IsShown() override;
    std::shared_ptr<ICell<float>> GetPropertyBonus(CharacterPropertyEnum property) override;
    Cell<float> deathTimeDelta;
};

/// Lets the last survivor repair and open gates faster, by his `loneliness_power`.
class LonelinessEffect final : public BaseEffect, public Properties::IPropertyModifierProperty {
public:
    explicit LonelinessEffect(float speed = 1) : baseSpeedUp(speed) {}

    EffectType effectType() const override { return EffectType::Loneliness; }
    std::shared_ptr<ICell<float>> GetPropertyModifier(CharacterPropertyEnum property) override;
    Cell<float> speedUp; ///< stays 0 off the server

private:
    void OnServerInit() override;

    const float baseSpeedUp; // at a `loneliness_power` of 1
};

/// Raises a survivor's chance to scream in fear. No player's set holds it.
class CamperEffect final : public BaseEffect,
                           public Properties::IChanceProperty<Properties::IFearScreamAction> {
public:
    CamperEffect(float distance, float time, float screamChanceEnhance);

    EffectType effectType() const override { return EffectType::Camper; }
    std::shared_ptr<ICell<float>> Chance() override;

    const float Distance, Time, ScreamChanceEnhance;
};

/// Shown like `CamperEffect`, but changes nothing. No player's set holds it.
class StuckedEffect final : public BaseEffect {
public:
    StuckedEffect(float distance, float time) : Distance(distance), Time(time) {}

    EffectType effectType() const override { return EffectType::Camper; }

    const float Distance, Time;
};

class FlashlightEffect final : public BaseEffect, public Properties::ISilenceProperty {
public:
    EffectType effectType() const override { return EffectType::Flashlight; }
    Data::GameInstanceState<float> visionDebuff; ///< unused, but part of the wire layout

private:
    std::vector<IGameInstanceState*> GatherStates() override;
};

} // namespace GameCore::Common::Game::Effects
