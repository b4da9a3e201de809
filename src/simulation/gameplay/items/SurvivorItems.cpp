/*
 * Defines the survivor's items, which all build on EffectItem. A constructor chooses the ability,
 * the cooldown group and the effect type; Prepare writes configured values into the target's
 * effect, and overrides of the validation and the duration adapt the common rules. Grenades, the
 * flashlight and holy water refuse a target in stealth, heal items other than the bandage accept
 * any target, and energy drinks can also send a signal that concerns the maniac.
 */
#include "simulation/gameplay/items/SurvivorItems.h"

#include "engine/core/math/Numbers.h"
#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/items/SurvivorItemAbilities.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/CompassEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/items/ItemClass.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Items {

using namespace Abilities;
using namespace Effects;
using enum ItemGroupTypes;

namespace {

// The base classes HealItem, RepairItem, Grenade, SurvivorEnergyPotionItem and
// SurvivorInvisibleItem are items in their own right here and have their own entries.
const ItemClass<HealItem> healItem("HealItem");
const ItemClass<MedKit> medKit("MedKit");
const ItemClass<FirstAid> firstAid("FirstAid");
const ItemClass<Bandage> bandage("Bandage");
const ItemClass<RepairItem> repairItem("RepairItem");
const ItemClass<Nippers> nippers("Nippers");
const ItemClass<ToolBox> toolBox("ToolBox");
const ItemClass<Grenade> grenade("Grenade");
const ItemClass<SmallGrenade> smallGrenade("SmallGrenade");
const ItemClass<MidGrenade> midGrenade("MidGrenade");
const ItemClass<HeavyGrenade> heavyGrenade("HeavyGrenade");
const ItemClass<Flashlight> flashlight("Flashlight");
const ItemClass<HolyWater> holyWater("HolyWater");
const ItemClass<SurvivorEnergyPotionItem> energyPotion("SurvivorEnergyPotionItem");
const ItemClass<EnergyDrink> energyDrink("EnergyDrink");
const ItemClass<Stimulator> stimulator("Stimulator");
const ItemClass<SurvivorInvisibleItem> invisibleItem("SurvivorInvisibleItem");
const ItemClass<InvisiblePotionSmall> invisiblePotionSmall("InvisiblePotionSmall");
const ItemClass<InvisiblePotion> invisiblePotion("InvisiblePotion");
const ItemClass<SurvivorCompass> survivorCompass("SurvivorCompass");

constexpr float InterruptionDistance = 5;

std::shared_ptr<ICell<bool>>
UnlessInStealth(const std::shared_ptr<ICell<bool>>& valid, PlayerObject& target) {
    // The merged cell depends on both inputs, so a target that enters stealth becomes invalid even
    // if the other check still holds.
    return Merge(
        valid, target.playerProperties->stealth(), [](bool is, bool hidden) { return is && !hidden; });
}

} // namespace

HealItem::HealItem(const ItemData& data) : HealItem(data, typeid(HealItemEffect)) {}

// This constructor lets Bandage start another effect while it keeps the ability and the cooldown
// group of the heal items.
HealItem::HealItem(const ItemData& data, std::type_index startedEffect)
    : EffectItem(data, UsedBy<UseHealItemAbility>(Survivor_HealItem), startedEffect) {}

BaseItem::Validation HealItem::CreateTargetValidation(PlayerObject&) const {
    // A constant replaces the check of EffectItem, so nothing about the target can refuse the use.
    return StaticCell<bool>::Intern(true);
}

void HealItem::Prepare(PlayerObject& target) const {
    // MedKit and FirstAid inherit this, as they start the same effect. The effect object must
    // exist, because the pointer is used unchecked.
    target.playerEffects->GetEffect<HealItemEffect>()->healBonus.value(Engine::Truncate(healBonus()));
}

// The answer doesn't depend on the count, unlike that of MassacrePotion.
std::shared_ptr<ICell<bool>> FirstAid::Allow() { return StaticCell<bool>::Intern(true); }

Bandage::Bandage(const ItemData& data) : HealItem(data, typeid(HealItemSmallEffect)) {}

BaseItem::Validation Bandage::CreateTargetValidation(PlayerObject& target) const {
    // The qualified call skips the constant answer of HealItem, which Bandage would otherwise
    // inherit.
    return EffectItem::CreateTargetValidation(target);
}

void Bandage::Prepare(PlayerObject& target) const {
    // Bandage starts HealItemSmallEffect, so its bonus has to go there; the inherited version
    // would write it into HealItemEffect.
    target.playerEffects->GetEffect<HealItemSmallEffect>()->healBonus.value(Engine::Truncate(healBonus()));
}

RepairItem::RepairItem(const ItemData& data)
    : EffectItem(data, UsedBy<UseRepairItemAbility>(Survivor_RepairItem), typeid(RepairItemEffect)) {}

void RepairItem::Prepare(PlayerObject& target) const {
    target.playerEffects->GetEffect<RepairItemEffect>()->repairBonus.value(Engine::Truncate(repairBonus()));
}

Grenade::Grenade(const ItemData& data) : Grenade(data, UsedBy<UseGrenadeAbility>(Survivor_Grenade)) {}

// Flashlight comes through here: it keeps the stun effect and the stealth check, but brings its
// own ability and cooldown group, so it doesn't wait for grenades.
Grenade::Grenade(const ItemData& data, Family itemFamily)
    : EffectItem(data, itemFamily, typeid(GrenadeStunEffect)) {}

BaseItem::Validation Grenade::CreateTargetValidation(PlayerObject& target) const {
    return UnlessInStealth(EffectItem::CreateTargetValidation(target), target);
}

// A configured duration of 3 and a property of 1.5 give 4.5. The plain carrier wouldn't do,
// because PlayerItems clears it when the item leaves its last slot.
float Grenade::EffectDuration() const {
    // The last grenade has left its slot by the time it lands.
    return values().duration + carrierConstant->GetProperty(CharacterPropertyEnum::grenade_duration)->value();
}

Flashlight::Flashlight(const ItemData& data)
    : Grenade(data, UsedBy<UseFlashlightAbility>(Survivor_Flashlight)) {}

HolyWater::HolyWater(const ItemData& data)
    : EffectItem(data, UsedBy<UseHolyWaterAbility>(Survivor_HolyWater), typeid(HolyWaterEffect)) {}

BaseItem::Validation HolyWater::CreateTargetValidation(PlayerObject& target) const {
    return UnlessInStealth(EffectItem::CreateTargetValidation(target), target);
}

// The configured duration counts from the end of the standstill, so a value of 4 makes the effect
// last StandstillSeconds + 4.
float HolyWater::EffectDuration() const { return HolyWaterEffect::StandstillSeconds + values().duration; }

SurvivorEnergyPotionItem::SurvivorEnergyPotionItem(const ItemData& data)
    : EffectItem(data, UsedBy<UseEnergyDrinkAbility>(Survivor_Stimulator), typeid(EnergyDrinkEffect)) {}

void SurvivorEnergyPotionItem::Prepare(PlayerObject& target) const {
    const PlayerObject* const maniac = target.level->maniac();
    // There may be no maniac, hence the null check. A distance of exactly 5 still counts as close.
    if (maniac && maniac->Distance(target) <= InterruptionDistance)
        target.level->InterruptManiacStream.Send();
    // The speed is set whether or not a maniac was near.
    target.playerEffects->GetEffect<EnergyDrinkEffect>()->speed.value(speedModifier());
}

// The effect type is the one the maniac's InvisibleCloak starts, so a change to InvisibilityEffect
// reaches both roles.
SurvivorInvisibleItem::SurvivorInvisibleItem(const ItemData& data)
    : EffectItem(data, UsedBy<UseInvisiblePotionAbility>(Survivor_Invisibility), typeid(InvisibilityEffect)) {
}

// There is no Prepare override here, so this class passes no values of its own to the effect.
SurvivorCompass::SurvivorCompass(const ItemData& data)
    : EffectItem(data, UsedBy<UseSurvivorCompassAbility>(Survivor_Compass), typeid(ShowManiacEffect)) {}

} // namespace GameCore::Common::Game::Items
