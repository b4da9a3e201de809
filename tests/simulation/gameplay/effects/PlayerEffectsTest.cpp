/*
 * Checks the set of effects that a player carries: what each one contributes, which key it has,
 * and how starting, cancelling and binding work. One table, EffectCases, feeds both the
 * parameterized test and the key test, so a class that joins the set needs a row there.
 * InfluencesOn reduces a player to a map from names to numbers, and each row yields a map of the
 * same form. Comparing the two catches a missing influence as well as an unexpected one.
 */
#include "simulation/gameplay/effects/PlayerEffects.h"

#include "config/Config.h"
#include "engine/core/Make.h"
#include "engine/core/text/TypeName.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/effects/BloodRageEffect.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/CompassEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "tools/serialization/StateFields.h"

#include <algorithm>
#include <functional>
#include <gmock/gmock.h>
#include <map>
#include <string>
#include <variant>

namespace GameCore::Common::Game::Effects {
namespace {

using namespace Properties;
using Data::Role;
using Testing::TestMatch;

using Influences = std::map<std::string, float>;

/// Everything that a player's effects currently contribute, by name. Flags count as 1.
Influences InfluencesOn(PlayerObject& player) {
    PlayerEffects& effects = *player.playerEffects;
    PlayerProperties& properties = *player.playerProperties;
    Influences all;
    for (const auto& [id, attribute] : Data::Config::Inst().CharacterAttributes) {
        all[attribute.name] =
            static_cast<float>(effects.GetAttributeBonus(Data::CharacterAttributeEnum{id})->value());
    }
    // Bonus and modifier of a property get separate keys, so "speed *" in the table means the
    // modifier and "slow +" the bonus.
    for (const auto& [id, property] : Data::Config::Inst().CharacterProperties) {
        all[property.name + " +"] = effects.GetPropertyBonus(CharacterPropertyEnum{id})->value();
        all[property.name + " *"] = effects.GetPropertyModifier(CharacterPropertyEnum{id})->value();
    }
    all["state"] = static_cast<float>(player.state.value());
    all["immobile"] = properties.speed()->value() == 0;
    all["invisible"] = properties.invisibility()->value();
    all["stealthy"] = properties.stealth()->value();
    all["silent"] = properties.GetPropertyAnyEffect<ISilenceProperty>()->value();
    // Counts only if normal and wounded steps are both suppressed; an effect that stops just one
    // of them leaves no entry.
    all["no steps"] = properties.GetPropertyAnyEffect<INoNormalStepsProperty>()->value() &&
        properties.GetPropertyAnyEffect<INoWoundedStepsProperty>()->value();
    all["heals self"] = properties.GetPropertyAnyEffect<IAllowProperty<IHealSelfAction>>()->value();
    // Dropping zeros makes an unaffected player an empty map and lets a row list just what its
    // effect changes. It relies on the ordinary state being 0.
    std::erase_if(all, [](const auto& entry) { return entry.second == 0; });
    return all;
}

// One row of the table: the class to look up in the set, the type it reports, who carries it, and
// what it should contribute. Rows go by class because several classes can share one EffectType, as
// the two stuns do.
struct EffectCase {
    /// A number, or the carrier's value of a property.
    using Amount = std::variant<double, CharacterPropertyEnum>;

    std::type_index type;
    EffectType shownAs;
    Role carrier;
    std::map<std::string, Amount> influences;
    // Fills the effect's cells before it starts. It takes the base class so that rows for
    // different classes have one type.
    std::function<void(BaseEffect&)> writeValues;

    // Reads property amounts from the carrier at the time of the call, so the table repeats no
    // configured numbers. An amount of 0 could never match, because InfluencesOn leaves zeros out.
    Influences ExpectedOn(const PlayerObject& player) const {
        Influences expected;
        for (const auto& [name, amount] : influences) {
            const auto* const property = std::get_if<CharacterPropertyEnum>(&amount);
            expected[name] = property ? player.GetProperty(*property)->value()
                                      : static_cast<float>(std::get<double>(amount));
        }
        return expected;
    }
};

/// Every listed int cell is set to 7 before the start, every float cell to 0.25.
template <class TEffect>
EffectCase
Case(EffectType shownAs, Role carrier, std::map<std::string, EffectCase::Amount> influences, auto... cells) {
    // Holds the member pointers by value, since the function outlives this call. The cast is valid
    // only for an effect of the row's own class, which the test ensures by looking it up by type.
    // With no cells listed the fold is empty and nothing is written.
    const auto write = [=]([[maybe_unused]] BaseEffect& effect) {
        [[maybe_unused]] const auto set = []<class T>(Cell<T>& cell) {
            cell.value(std::is_same_v<T, int> ? T(7) : T(0.25));
        };
        (set(static_cast<TEffect&>(effect).*cells), ...);
    };
    return {typeid(TEffect), shownAs, carrier, std::move(influences), write};
}

std::vector<EffectCase> EffectCases() {
    using enum EffectType;
    using enum Role;
    using P = CharacterPropertyEnum;
    // A pointer to a base class member also works on derived objects, so this one serves each row
    // whose class inherits speed from MoveSpeedEffect.
    const auto speed = &MoveSpeedEffect::speed;
    // Amounts of 7 and .25 are values that Case wrote into the listed cells and that must come
    // through unchanged. The others come from the effect itself or from a property: seven
    // effectors, for example, still make the carrier invisible just once. An empty list is a check
    // too, namely that the effect contributes nothing.
    return {
        Case<WoundedEffect>(Wounded, Survivor, {{"state", 2.}, {"speed *", P::wounded_speed}}),
        Case<StunnedEffect>(Stunned, Survivor, {{"state", 3.}, {"immobile", 1.}}),
        Case<GrenadeStunEffect>(Stunned, Maniac, {{"state", 3.}, {"immobile", 1.}}),
        Case<LockedEffect>(Locked, Survivor, {{"state", 4.}, {"immobile", 1.}}),
        Case<DeadEffect>(Dead, Survivor, {{"state", 5.}, {"immobile", 1.}}),
        Case<EscapedEffect>(Escaped, Survivor, {{"state", 6.}}),

        Case<AdrenalineEffect>(Adrenaline, Survivor, {{"speed *", P::adrenaline_speed}}),
        Case<AssistanceEffect>(Assistance, Survivor, {{"speed *", .25}}, speed),
        Case<BloodThirstEffect>(BloodThirst, Maniac, {{"speed *", .25}}, speed),
        Case<SlowEffect>(Slow, Survivor, {{"speed *", .25}}, speed),
        Case<EnergyDrinkEffect>(EnergyDrink, Survivor, {{"speed *", .25}, {"no steps", 1.}}, speed),
        Case<ManiacSlowdownEffect>(
            ManiacSlowdown, Maniac, {{"speed *", .25}}, &ManiacSlowdownEffect::slowdownValue),
        Case<BloodRageEffect>(BloodRage, Maniac, {{"speed *", .25}}, &BloodRageEffect::speedUp),
        Case<HolyWaterEffect>(HolyWater, Maniac, {{"slow +", 1.}, {"immobile", 1.}, {"silent", 1.}}),

        Case<UnlockItemEffect>(
            UnlockItem, Survivor, {{"SurvivorStealth", 7.}}, &UnlockItemEffect::unlockBonus),
        Case<HealItemEffect>(
            HealItem, Survivor, {{"SurvivorMedicine", 7.}, {"heals self", 1.}}, &HealItemEffect::healBonus),
        Case<HealItemSmallEffect>(
            HealItemSmall, Survivor, {{"SurvivorMedicine", 7.}}, &HealItemSmallEffect::healBonus),
        Case<RepairItemEffect>(
            RepairItem, Survivor, {{"SurvivorEnginery", 7.}}, &RepairItemEffect::repairBonus),
        Case<FuryEffect>(
            Fury,
            Maniac,
            {{"CommonSpeed", 7.}, {"ManiacStrength", 7.}},
            &FuryEffect::speedBonus,
            &FuryEffect::strengthBonus),
        Case<MadnessEffect>(
            Madness,
            Maniac,
            {{"speed *", .25}, {"ManiacStrength", 7.}},
            &MadnessEffect::speedModifier,
            &MadnessEffect::strengthBonus),
        Case<AuraOfWisdomEffect>(
            AuraOfWisdom,
            Survivor,
            {{"CommonSpeed", 7.},
             {"SurvivorStealth", 7.},
             {"SurvivorEnginery", 7.},
             {"SurvivorMedicine", 7.},
             {"SurvivorVitality", 7.},
             {"SurvivorMorale", 7.}},
            &AuraOfWisdomEffect::bonusValue),
        Case<FacesOfDeathEffect>(
            Fear, Survivor, {{"death_time +", .25}}, &FacesOfDeathEffect::deathTimeDelta),
        Case<LonelinessEffect>(
            Loneliness, Survivor, {{"repair *", P::loneliness_power}, {"open_gate *", P::loneliness_power}}),
        Case<FlashlightEffect>(Flashlight, Maniac, {{"silent", 1.}}),

        Case<InvisibilityEffect>(Invisibility, Survivor, {{"invisible", 1.}, {"stealthy", 1.}}),
        Case<DrakulaCloakEffect>(Invisibility, Maniac, {{"invisible", 1.}, {"stealthy", 1.}}),
        Case<InvisibilityProtectionEffect>(
            InvisibleProtection,
            Survivor,
            {{"invisible", 1.}, {"stealthy", 1.}},
            &InvisibilityProtectionEffect::EffectorCount),
        Case<AncientMaskEffect>(Mask, Maniac, {{"stealthy", 1.}}),

        Case<ShowManiacEffect>(ShowManiac, Survivor, {}),
        Case<ShowSurvivorEffect>(ShowSurvivor, Maniac, {}),
        Case<BaseBrokenHeartEffect>(Heart, Maniac, {}),
        Case<BrokenHeartEffect>(Heart, Maniac, {}),
    };
}

class EveryEffect : public testing::TestWithParam<EffectCase> {};

TEST_P(EveryEffect, ContributesWhileItIsOnAndRunsOut) {
    const EffectCase& row = GetParam();
    TestMatch match;
    PlayerObject& player = row.carrier == Role::Maniac ? match.maniac() : match.survivor(1);
    // The row must name a class in the set, because GetEffect returns null for others.
    BaseEffect& effect = *player.playerEffects->GetEffect(row.type);
    EXPECT_EQ(effect.effectType(), row.shownAs);
    // Makes sure that whatever is found after the start comes from this effect.
    EXPECT_EQ(InfluencesOn(player), Influences());

    row.writeValues(effect);
    effect.Start(1);
    // A wound brings the adrenaline rush with it, whose speed modifier would stand in place of
    // wounded_speed.
    if (row.type == typeid(WoundedEffect)) player.playerEffects->CancelEffect<AdrenalineEffect>();
    EXPECT_EQ(InfluencesOn(player), row.ExpectedOn(player));
    // These two are on and contribute, yet report that they are not to be shown.
    const bool isHidden = row.type == typeid(FacesOfDeathEffect) || row.type == typeid(BloodRageEffect);
    EXPECT_EQ(effect.IsShown()->value(), !isHidden);

    match.Run(0.9f);
    EXPECT_TRUE(effect.active()->value());
    // Allows the end to fall between 0.9 and 1.1 s. It is an assertion because the check below
    // makes sense only once the effect is off.
    ASSERT_TRUE(match.RunUntil([&] { return !effect.active()->value(); }, 0.2f));
    EXPECT_EQ(InfluencesOn(player), Influences());
}

// Names each test after its effect class. GoogleTest requires these names to be unique, so a class
// can have only one row.
INSTANTIATE_TEST_SUITE_P(PlayerEffects, EveryEffect, testing::ValuesIn(EffectCases()), [](const auto& row) {
    return Engine::SimpleTypeName(row.param.type);
});

TEST(PlayerEffects, HoldsEveryClassUnderTheKeyThatItsNameGivesIt) {
    std::vector<std::string> expected;
    for (const EffectCase& row : EffectCases()) expected.push_back(Engine::SimpleTypeName(row.type));
    // The position in this order is the key that each effect must have, so adding or renaming a
    // class can shift the keys of others.
    std::ranges::sort(expected, Tools::StateNameBefore);

    TestMatch match;
    // An effect whose key lies beyond the table makes at() throw, and a key that no effect uses
    // leaves an empty name, which fails the comparison.
    std::vector<std::string> byKey(expected.size());
    for (const auto& effect : *match.maniac().playerEffects)
        byKey.at(effect->Index()) = Engine::SimpleTypeName(typeid(*effect));
    EXPECT_EQ(byKey, expected);

    std::vector<std::string> classes;
    for (const std::type_index type : PlayerEffects::AllTypes())
        classes.push_back(Engine::SimpleTypeName(type));
    // AllTypes also lists these two, which a player's set does not hold. They may be added only
    // after the comparison by key.
    expected.emplace_back("CamperEffect");
    expected.emplace_back("StuckedEffect");
    EXPECT_THAT(classes, testing::UnorderedElementsAreArray(expected));
}

TEST(PlayerEffects, TellTheirStarterWhenTheyRunOutButNotWhenTheyAreCancelled) {
    TestMatch match;
    PlayerEffects& effects = *match.survivor().playerEffects;
    // This form of StartEffect takes a function that prepares the effect; here there is nothing to
    // prepare.
    const auto keepSpeed = [](SlowEffect&) {};
    std::string passed;
    effects.StartEffect<SlowEffect>(keepSpeed, 1, [&] { passed += "first"; });
    effects.CancelEffect<SlowEffect>();
    // Starts the same effect again after the cancel. If the first callback had been kept, "first"
    // would show up in the record when this run ends.
    effects.StartEffect<SlowEffect>(keepSpeed, 1, [&] { passed += "second"; });
    match.Run(0.9f);
    EXPECT_EQ(passed, "");
    match.Run(2);
    EXPECT_EQ(passed, "second");
}

// No carrier is ever assigned, so Init, Start and Step must all work without one. The chance is
// the third constructor argument, and two steps of 1 s use up the duration of 2 s.
TEST(CamperEffect, RaisesAChanceAndRunsWithoutACarrier) {
    const auto camper = Engine::Make<CamperEffect>(3.0f, 5.0f, 0.25f);
    EXPECT_EQ(camper->effectType(), EffectType::Camper);
    EXPECT_EQ(Engine::Make<StuckedEffect>(3.0f, 5.0f)->effectType(), EffectType::Camper);
    EXPECT_EQ(camper->Chance()->value(), 0.25f);
    camper->Init();
    camper->Start(2);
    camper->Step(1);
    EXPECT_TRUE(camper->active()->value());
    camper->Step(1);
    EXPECT_FALSE(camper->active()->value());
}

// Asking for a class outside the set is allowed and gives null, whereas starting one is an error.
TEST(PlayerEffects, RefusesAClassThatIsNotInTheSet) {
    TestMatch match;
    PlayerEffects& effects = *match.maniac().playerEffects;
    EXPECT_EQ(effects.GetEffect<StunEffect>(), nullptr);
    EXPECT_THROW(effects.StartEffect<StunEffect>(1), std::logic_error);
}

TEST(PlayerEffects, ABoundEffectFollowsItsCondition) {
    TestMatch match;
    PlayerEffects& effects = *match.survivor().playerEffects;
    Cell<bool> condition{true};
    // Declared after the condition and therefore destroyed before it.
    ConnectionCollector connections;
    const auto setSpeed = [](AssistanceEffect& effect) { effect.speed.value(0.5f); };
    // The condition already holds, so binding starts the effect at once, with the speed that
    // setSpeed gives it.
    effects.BindEffect<AssistanceEffect>(condition, setSpeed, Endless).AddTo(connections);

    const auto modifier = effects.GetPropertyModifier(CharacterPropertyEnum::speed);
    EXPECT_EQ(modifier->value(), 0.5f);
    // Turning the condition off is enough to end even an Endless effect.
    condition.value(false);
    EXPECT_EQ(modifier->value(), 0);
}

} // namespace
} // namespace GameCore::Common::Game::Effects
