/*
 * Puts items through one scenario driven by a table: a row names the item, the way it is used and
 * the effect it should leave. The fixture builds a match from the row, with two units of the item
 * carried by the local player. The test then uses the item, looks at the effect on the right
 * player, and checks that one unit is gone, one use is reported and the group is cooling down. The
 * same table is compared with the configuration at the end, so an item added to the configuration
 * needs a row here too.
 */
#include "engine/core/Contains.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/items/BaseItemAbility.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/CompassEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/items/ItemMatch.h"

#include <gtest/gtest.h>
#include <optional>
#include <set>

namespace GameCore::Common::Game::Items {
namespace {

using namespace Effects;
using Data::CharacterAttributeEnum;

// Picks the path through the test. OnSelf and OnOpponent decide whose effects are inspected,
// InCage repeats the use until a unit is spent, and Never expects a refusal.
enum class Use { OnSelf, OnOpponent, InCage, Never };

/// An item at level 1 of the development configuration.
struct ItemCase {
    std::string name;
    ItemGroupTypes group;
    Use use;
    // Has to be set in OnSelf and OnOpponent rows, because ExpectEffectOn dereferences it. InCage
    // and Never rows leave it empty and do not reach that code.
    std::optional<std::type_index> effect{};
    // The default stands for an effect that reports itself as endless, as in the rows of
    // ThrowingKnife and Spear.
    float duration = Endless;
    // Zero means that the speed is not checked, not that it is expected to be unchanged.
    float speedModifier = 0;
    // Bonuses to compare, attribute by attribute. Attributes left out of the list are not looked
    // at.
    std::vector<std::pair<CharacterAttributeEnum, int>> points{};
};

// Fields follow the order of ItemCase, and a row may stop early to take the defaults: Grenade ends
// after its duration of 2.5, and Lockpick ends after its use.
std::vector<ItemCase> ItemCases() {
    using enum ItemGroupTypes;
    using enum Use;
    using enum CharacterAttributeEnum;
    return {
        {"Bandage", Survivor_HealItem, OnSelf, typeid(HealItemSmallEffect), 12, 0, {{SurvivorMedicine, 5}}},
        {"HealItem", Survivor_HealItem, OnSelf, typeid(HealItemEffect), 20, 0, {{SurvivorMedicine, 8}}},
        {"FirstAid", Survivor_HealItem, OnSelf, typeid(HealItemEffect), 20, 0, {{SurvivorMedicine, 10}}},
        {"MedKit", Survivor_HealItem, OnSelf, typeid(HealItemEffect), 25, 0, {{SurvivorMedicine, 14}}},
        {"Nippers", Survivor_RepairItem, OnSelf, typeid(RepairItemEffect), 15, 0, {{SurvivorEnginery, 8}}},
        {"ToolBox", Survivor_RepairItem, OnSelf, typeid(RepairItemEffect), 20, 0, {{SurvivorEnginery, 12}}},
        {"SmallGrenade", Survivor_Grenade, OnOpponent, typeid(GrenadeStunEffect), 2},
        {"Grenade", Survivor_Grenade, OnOpponent, typeid(GrenadeStunEffect), 2.5f},
        {"MidGrenade", Survivor_Grenade, OnOpponent, typeid(GrenadeStunEffect), 3},
        {"HeavyGrenade", Survivor_Grenade, OnOpponent, typeid(GrenadeStunEffect), 3.5f},
        {"Flashlight", Survivor_Flashlight, OnOpponent, typeid(GrenadeStunEffect), 1.5f},
        {"HolyWater", Survivor_HolyWater, OnOpponent, typeid(HolyWaterEffect), 4},
        {"EnergyDrink", Survivor_Stimulator, OnSelf, typeid(EnergyDrinkEffect), 4, 0.2f},
        {"Stimulator", Survivor_Stimulator, OnSelf, typeid(EnergyDrinkEffect), 5, 0.25f},
        {"InvisiblePotionSmall", Survivor_Invisibility, OnSelf, typeid(InvisibilityEffect), 5},
        {"InvisiblePotion", Survivor_Invisibility, OnSelf, typeid(InvisibilityEffect), 8},
        {"SurvivorCompass", Survivor_Compass, OnSelf, typeid(ShowManiacEffect), 8},
        {"Lockpick", Survivor_UnlockItem, InCage},
        {"GoldenLockpick", Survivor_UnlockItem, InCage},
        {"Key", NoCooldown, InCage},

        {"Stone", Maniac_Stone, OnOpponent, typeid(SlowEffect), 4, -0.25f},
        {"ThrowingKnife", Maniac_Knife, OnOpponent, typeid(WoundedEffect)},
        {"Spear", Maniac_Spear, OnOpponent, typeid(StunnedEffect)},
        {"FuryPotion",
         Maniac_Stimulator,
         OnSelf,
         typeid(FuryEffect),
         8,
         0,
         {{ManiacStrength, 8}, {CommonSpeed, 30}}},
        {"MadnessPotion", Maniac_Stimulator, OnSelf, typeid(MadnessEffect), 8, 0.08f, {{ManiacStrength, 12}}},
        {"MassacrePotion", Maniac_Stimulator, Never},
        {"AncientMask", Maniac_Mask, OnSelf, typeid(AncientMaskEffect), 12},
        {"BrokenHeart", Maniac_Heart, OnSelf, typeid(BrokenHeartEffect), 15},
        {"DraculaCloak", Maniac_Invisiblity, OnSelf, typeid(DrakulaCloakEffect), 12},
        {"InvisibleCloak", Maniac_Invisiblity, OnSelf, typeid(InvisibilityEffect), 8},
        {"ManiacCompass", Maniac_Compass, OnSelf, typeid(ShowSurvivorEffect), 8},
    };
}

class EveryItem : public testing::TestWithParam<ItemCase> {
protected:
    // Finds the effect by the class given in the row, then compares its values. For FuryPotion
    // that means an active effect of duration 8, 8 points of ManiacStrength and 30 of CommonSpeed,
    // and no look at the speed modifier, which is 0 in its row.
    void ExpectEffectOn(const PlayerObject& target) const {
        PlayerEffects& effects = *target.playerEffects;
        const BaseEffect& effect = *effects.GetEffect(*row.effect);
        EXPECT_TRUE(effect.active()->value());
        // Use has already run the match for a second by now, yet the row's full value is expected:
        // duration() is the whole length of the effect, not the time left.
        EXPECT_EQ(effect.endless() ? Endless : effect.duration(), row.duration);
        for (const auto& [attribute, points] : row.points) {
            EXPECT_EQ(effects.GetAttributeBonus(attribute)->value(), points);
        }
        if (row.speedModifier == 0) return;
        EXPECT_FLOAT_EQ(
            effects.GetPropertyModifier(CharacterPropertyEnum::speed)->value(), row.speedModifier);
    }

    /// Tries until the item has been spent, which for the key takes a success.
    void UseInCage() {
        match.LockUp(match.me());
        // This condition also drives the scenario. Each call that still finds both units may start
        // another try, and the first call that finds fewer than 2 ends the run.
        const auto tryAgain = [&] {
            if (item.count().value() < 2) return true;
            // A new try waits until no ability is running, so one in progress is not triggered
            // over.
            if (!match.me().playerAbilities->CurrentAbility.value()) match.items().TriggerItem(&item);
            return false;
        };
        EXPECT_TRUE(match.RunUntil(tryAgain));
    }

    // Relies on the starting count of 2: a single use leaves 1, where a double charge would leave
    // 0. The size is asserted first because the report is then read by index.
    void ExpectOneReportedUse() const {
        EXPECT_EQ(item.count().value(), 1);
        ASSERT_EQ(match.host.usedItems.size(), 1u);
        const auto& report = match.host.usedItems[0];
        EXPECT_EQ(report.itemid(), item.item.id);
        EXPECT_EQ(report.userid(), match.me().playerData()->userId);
        EXPECT_EQ(report.charid(), match.me().playerData()->characterId);
    }

    // The order of these three members matters, since they are initialised as declared: the match
    // is built from the row, and the item is looked up in the match.
    const ItemCase& row = GetParam();
    ItemMatch match{{row.name}};
    BaseItem& item = match.item();
};

TEST_P(EveryItem, HasItsEffectAndIsConsumedReportedAndCooledDown) {
    EXPECT_EQ(item.CooldownGroup(), row.group);
    EXPECT_EQ(item.Ability()->ItemGroup(), row.group);
    EXPECT_EQ(match.me().playerAbilities->GetAbilityByItem(item), item.Ability());
    // typeid of a reference to a polymorphic object gives its actual class, so the concrete item
    // class has to be in the list, not BaseItem.
    EXPECT_TRUE(Engine::Contains(PlayerItems::AllItemTypes(), std::type_index(typeid(item))));
    // A refused item must keep both units, and the checks on effect, report and cooldown do not
    // apply to it.
    if (row.use == Use::Never) {
        EXPECT_FALSE(match.Use());
        EXPECT_EQ(item.count().value(), 2);
        return;
    }

    if (row.use == Use::InCage) {
        UseInCage();
    } else {
        // Stops on a refusal, because without a use there would be no effect for ExpectEffectOn to
        // dereference.
        ASSERT_TRUE(match.Use());
        ExpectEffectOn(row.use == Use::OnSelf ? match.me() : match.opponent());
    }
    ExpectOneReportedUse();
    // The match has run for about a second since the item was triggered, so the cell reads roughly
    // 1 less than the configured cooldown. The tolerance of 1.1 covers that second and a little
    // more.
    EXPECT_NEAR(
        match.items().GroupCooldowns->GetGroupCooldownCell(row.group)->value(), item.values().cooldown, 1.1);
    // One unit is still in the slot, so this refusal does not come from running out.
    EXPECT_FALSE(match.Use());
}

// The item's name becomes the name of the test, so names must be unique and made of characters
// that GoogleTest accepts there.
INSTANTIATE_TEST_SUITE_P(Items, EveryItem, testing::ValuesIn(ItemCases()), [](const auto& row) {
    return row.param.name;
});

// Compares the sets both ways: an item without a row fails, and so does a row whose item is no
// longer configured.
TEST(ItemCases, CoverTheDevelopmentConfiguration) {
    const Data::DevelopmentConfig config;
    std::set<std::string> configured, covered;
    for (const auto& [id, data] : Data::Config::Inst().Items) configured.insert(data.name);
    for (const ItemCase& row : ItemCases()) covered.insert(row.name);
    EXPECT_EQ(covered, configured);
}

} // namespace
} // namespace GameCore::Common::Game::Items
