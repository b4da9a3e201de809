/*
 * Defines what the maniac's items do to a target and when a target is valid. Constructors tie a
 * class to the ability that uses it and to a cooldown group. Thrown weapons start their effects
 * themselves in ApplyInternal, while the items built on EffectItem name an effect type to their
 * base, and some write their configured values into that effect in Prepare. MassacrePotion follows
 * neither path: it listens to its carrier's hits and spends its charges there.
 */
#include "simulation/gameplay/items/ManiacItems.h"

#include "engine/core/math/Numbers.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/items/ManiacItemAbilities.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/CompassEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/items/ItemClass.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::Items {

using namespace Abilities;
using namespace Effects;
using enum ItemGroupTypes;

namespace {

// Nothing refers to these objects by name; their constructors, run during static initialization,
// are their whole purpose. The shared bases, such as ManiacThrowItem, have no entry.
const ItemClass<Stone> stone("Stone");
const ItemClass<ThrowingKnife> throwingKnife("ThrowingKnife");
const ItemClass<Spear> spear("Spear");
const ItemClass<FuryPotion> furyPotion("FuryPotion");
const ItemClass<MadnessPotion> madnessPotion("MadnessPotion");
const ItemClass<MassacrePotion> massacrePotion("MassacrePotion");
const ItemClass<InvisibleCloak> invisibleCloak("InvisibleCloak");
const ItemClass<DraculaCloak> draculaCloak("DraculaCloak");
const ItemClass<BrokenHeart> brokenHeart("BrokenHeart");
const ItemClass<ManiacCompass> maniacCompass("ManiacCompass");
const ItemClass<AncientMask> ancientMask("AncientMask");

// The three potions share this one value, and with it one ability type and one cooldown group.
const BaseItem::Family ManiacPotions = UsedBy<UseManiacStimulatorAbility>(Maniac_Stimulator);

/// Returns false if the target has the effect already.
template <class TEffect>
bool Inflict(PlayerObject& target) {
    // The early return keeps a running effect from being started twice, and its result lets
    // ThrowingKnife choose the next effect.
    if (target.playerEffects->HasEffect<TEffect>()) return false;
    target.playerEffects->StartEffect<TEffect>(Endless);
    return true;
}

} // namespace

BaseItem::Validation ManiacThrowItem::CreateTargetValidation(PlayerObject& target) const {
    // This relies on the order of PlayerState: a state added before Stunned becomes a valid
    // target. The mapped cell follows later changes of the state.
    return Map(target.state, [](PlayerState state) { return state < PlayerState::Stunned; });
}

Stone::Stone(const ItemData& data) : ManiacThrowItem(data, UsedBy<UseStoneAbility>(Maniac_Stone)) {}

BaseItem::Validation Stone::CreateTargetValidation(PlayerObject& target) const {
    // The override replaces the check of the base class, so that check has to be called here to
    // keep stunned survivors out.
    return MergeAllTrue(ManiacThrowItem::CreateTargetValidation(target), Lacks(target, typeid(SlowEffect)));
}

void Stone::ApplyInternal(PlayerObject& target) {
    // The speed is set through a callback given to StartEffect. A positive param1 gives a negative
    // modifier: 30 becomes -30 * Percent.
    const auto setSpeed = [this](SlowEffect& slow) { slow.speed.value(speedModifier()); };
    target.playerEffects->StartEffect<SlowEffect>(setSpeed, values().duration);
}

ThrowingKnife::ThrowingKnife(const ItemData& data)
    : ManiacThrowItem(data, UsedBy<UseThrowingKnifeAbility>(Maniac_Knife)) {}

void ThrowingKnife::ApplyInternal(PlayerObject& target) {
    // The first knife finds no WoundedEffect, starts it and stops there. A second one gets false
    // from the first call and goes on to the stun.
    if (!Inflict<WoundedEffect>(target)) Inflict<StunnedEffect>(target);
}

Spear::Spear(const ItemData& data) : ManiacThrowItem(data, UsedBy<UseSpearAbility>(Maniac_Spear)) {}

void Spear::ApplyInternal(PlayerObject& target) {
    // The results are ignored on purpose of the flow: a target that is already wounded is still
    // stunned.
    Inflict<WoundedEffect>(target);
    Inflict<StunnedEffect>(target);
}

ManiacPotionItem::ManiacPotionItem(const ItemData& data, std::type_index startedEffect)
    : EffectItem(data, ManiacPotions, startedEffect) {}

FuryPotion::FuryPotion(const ItemData& data) : ManiacPotionItem(data, typeid(FuryEffect)) {}

void FuryPotion::Prepare(PlayerObject& target) const {
    // The effect object must exist by now, as the pointer is dereferenced at once.
    FuryEffect& fury = *target.playerEffects->GetEffect<FuryEffect>();
    fury.strengthBonus.value(Engine::Truncate(strengthBonus()));
    fury.speedBonus.value(Engine::Truncate(speedBonus()));
}

MadnessPotion::MadnessPotion(const ItemData& data) : ManiacPotionItem(data, typeid(MadnessEffect)) {}

void MadnessPotion::Prepare(PlayerObject& target) const {
    MadnessEffect& madness = *target.playerEffects->GetEffect<MadnessEffect>();
    madness.strengthBonus.value(Engine::Truncate(strengthBonus()));
    // Unlike the strength, this value is already scaled by Percent, so it is passed on without
    // truncation.
    madness.speedModifier.value(speedBonus());
}

MassacrePotion::MassacrePotion(const ItemData& data) : BaseItem(data, ManiacPotions) {}

std::shared_ptr<ICell<bool>> MassacrePotion::Allow() {
    // The cell is made on the first call and kept, so later callers share the same one.
    if (!allow) allow = InStock();
    return allow;
}

void MassacrePotion::OnCarrierChangedInternal(PlayerObject& player) {
    const auto spendCharge = [this](HitResultTypes result) {
        // Only critical hits cost a charge, and the count stops at 0: with 2 charges, the third
        // critical hit changes nothing.
        if (result == HitResultTypes::SuccessCritical && count().value() > 0)
            count().value(count().value() - 1);
    };
    player.successAttack.Listen(spendCharge).AddTo(carrierTails);
}

ManiacInvisibleItem::ManiacInvisibleItem(const ItemData& data, std::type_index startedEffect)
    : EffectItem(data, UsedBy<UseInvisibleCloakAbility>(Maniac_Invisiblity), startedEffect) {}

BaseItem::Validation ManiacInvisibleItem::CreateTargetValidation(PlayerObject& target) const {
    // Both effects are checked because each cloak starts just one of them; checking only its own
    // would let one cloak be put on over the other.
    return MergeAllTrue(Lacks(target, typeid(InvisibilityEffect)), Lacks(target, typeid(DrakulaCloakEffect)));
}

InvisibleCloak::InvisibleCloak(const ItemData& data)
    : ManiacInvisibleItem(data, typeid(InvisibilityEffect)) {}

DraculaCloak::DraculaCloak(const ItemData& data) : ManiacInvisibleItem(data, typeid(DrakulaCloakEffect)) {}

BrokenHeart::BrokenHeart(const ItemData& data)
    : EffectItem(data, UsedBy<UseBrokenHeartAbility>(Maniac_Heart), typeid(BrokenHeartEffect)) {}

ManiacCompass::ManiacCompass(const ItemData& data)
    : EffectItem(data, UsedBy<UseManiacCompassAbility>(Maniac_Compass), typeid(ShowSurvivorEffect)) {}

AncientMask::AncientMask(const ItemData& data)
    : EffectItem(data, UsedBy<UseAncientMaskAbility>(Maniac_Mask), typeid(AncientMaskEffect)) {}

} // namespace GameCore::Common::Game::Items
