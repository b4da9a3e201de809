/*
 * Tells which attributes, properties and chances an effect changes, mostly by returning a cell for
 * a match and null otherwise. The result is a cell and not a number, so a value that the starter
 * writes later still gets through. Whether the effect is on is not checked here: `PlayerEffects`
 * pairs each effect with its `active` cell.
 */
#include "simulation/gameplay/effects/BonusEffects.h"

#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Map.h"
#include "simulation/players/PlayerObject.h"
#include "tools/serialization/ReflectionUtil.h"

namespace GameCore::Common::Game::Effects {

std::shared_ptr<ICell<int>> AttributeBonusEffect::GetAttributeBonus(Data::CharacterAttributeEnum attribute) {
    for (const Bonus& bonus : Bonuses()) {
        // `points` refers to the effect's own cell, so the result does not depend on the temporary
        // list.
        if (bonus.attribute == attribute) return Shared(bonus.points);
    }
    return nullptr;
}

std::shared_ptr<ICell<bool>> HealItemEffect::Allow() { return StaticCell<bool>::Intern(true); }

std::shared_ptr<ICell<float>> MadnessEffect::GetPropertyModifier(CharacterPropertyEnum property) {
    return property == CharacterPropertyEnum::speed ? Shared(speedModifier) : nullptr;
}

// All six entries refer to one cell, so a single write to `bonusValue` changes them together.
auto AuraOfWisdomEffect::Bonuses() const -> std::vector<Bonus> {
    return {
        {CommonSpeed, bonusValue},
        {SurvivorStealth, bonusValue},
        {SurvivorEnginery, bonusValue},
        {SurvivorMedicine, bonusValue},
        {SurvivorVitality, bonusValue},
        {SurvivorMorale, bonusValue}};
}

std::shared_ptr<ICell<bool>> FacesOfDeathEffect::IsShown() { return StaticCell<bool>::Intern(false); }

std::shared_ptr<ICell<float>> FacesOfDeathEffect::GetPropertyBonus(CharacterPropertyEnum property) {
    return property == CharacterPropertyEnum::death_time ? Shared(deathTimeDelta) : nullptr;
}

std::shared_ptr<ICell<float>> LonelinessEffect::GetPropertyModifier(CharacterPropertyEnum property) {
    const bool helps =
        property == CharacterPropertyEnum::repair || property == CharacterPropertyEnum::open_gate;
    return helps ? Shared(speedUp) : nullptr;
}

void LonelinessEffect::OnServerInit() {
    const auto power = carrier->GetProperty(CharacterPropertyEnum::loneliness_power);
    // With a base of 0.5 and a power of 0.4, `speedUp` is 0.2, and it follows later changes of the
    // power.
    speedUp.SetInputCell(Map(power, [base = baseSpeedUp](float value) { return base * value; }));
}

CamperEffect::CamperEffect(float distance, float time, float screamChanceEnhance)
    : Distance(distance), Time(time), ScreamChanceEnhance(screamChanceEnhance) {}

std::shared_ptr<ICell<float>> CamperEffect::Chance() {
    return StaticCell<float>::Intern(ScreamChanceEnhance);
}

std::vector<Data::IGameInstanceState*> FlashlightEffect::GatherStates() {
    // `States()` brings in `durationSync`; without it, copies off the server would not learn that
    // the effect is on.
    static const Tools::StateFields<IGameInstanceState, FlashlightEffect> fields{
        States(), {{"visionDebuff", Tools::GameInstanceStatePhase::Normal, &FlashlightEffect::visionDebuff}}};
    return Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

} // namespace GameCore::Common::Game::Effects
