/*
 * Checks that what players can buy or upgrade in the development configuration is worth having.
 * The fixture loads that configuration, and each test walks one or two of its tables, mostly
 * comparing a level with the one before it. Nothing is modified, so a failure points to numbers in
 * the JSON or to how they are scaled on loading.
 */
#include "config/DevelopmentConfig.h"
#include "engine/core/Contains.h"

#include <cmath>
#include <gtest/gtest.h>
#include <set>
#include <tuple>

namespace GameCore::Data {
namespace {

/// Every level that assets/config/game.json sells changes a number, and no free level needs a purchase.
class GoodsTest : public testing::Test {
protected:
    DevelopmentConfig development;
    const Config& config = Config::Inst();
};

TEST_F(GoodsTest, EveryItemLevelChangesANumber) {
    // As tuples, two levels are equal only if all four numbers agree, so one changed number is
    // enough.
    const auto numbers = [](const auto& level) {
        return std::tuple(level.duration, level.cooldown, level.param1, level.param2);
    };
    for (const auto& [id, item] : config.Items) {
        for (const auto& [level, values] : item.levels) {
            // Level 1 has no predecessor. The others look up level - 1, so the levels must be
            // numbered without gaps.
            if (level == 1) continue;
            EXPECT_NE(numbers(values), numbers(item.levels[level - 1])) << item.name << level;
        }
    }
}

TEST_F(GoodsTest, CooldownsAreWholeOrHalfSeconds) {
    for (const auto& [id, item] : config.Items) {
        for (const auto& [level, values] : item.levels) {
            // Doubling makes halves whole: 7.5 becomes 15 and passes, 7.25 becomes 14.5 and fails.
            const float halfSeconds = 2 * values.cooldown;
            EXPECT_EQ(halfSeconds, std::trunc(halfSeconds)) << item.name << level;
        }
    }
}

TEST_F(GoodsTest, ItemsGiveWholeAttributePointsAndMoreAtEachLevel) {
    using Level = GameCore::Common::Game::Items::ItemLevel;
    // Member pointers choose the number to check, and FuryPotion stands twice because both of its
    // parameters count.
    const std::pair<std::string, float Level::*> points[] = {
        {"Bandage", &Level::param1},
        {"HealItem", &Level::param1},
        {"FirstAid", &Level::param1},
        {"MedKit", &Level::param1},
        {"Nippers", &Level::param1},
        {"ToolBox", &Level::param1},
        {"FuryPotion", &Level::param1},
        {"FuryPotion", &Level::param2},
        {"MadnessPotion", &Level::param1},
    };
    for (const auto& [name, parameter] : points) {
        float before = 0;
        for (const auto& [level, values] : config.GetItemByName(name)->levels) {
            const float now = values.*parameter;
            EXPECT_EQ(now, std::trunc(now)) << name << level; // the texts round, the match truncates
            // The exchange returns the previous level's number and stores this one for the next
            // pass. Since that starts at 0, the first level must already give something.
            EXPECT_GT(now, std::exchange(before, now)) << name << level;
        }
    }
}

TEST_F(GoodsTest, EveryLevelOfACharacterAndOfAWorkbenchRaisesANumber) {
    for (const auto& [id, character] : config.Characters) {
        const auto attributes = config.GetCharacterAttributesByRole(character.role);
        for (const auto& [level, values] : character.levels) {
            // One rising attribute is enough. Level 1 needs no exception here, because
            // GetAttribute answers 0 for a level that does not exist.
            const auto rises = [&](const CharacterAttribute* attribute) {
                const CharacterAttributeEnum key = config.GetAttributeById(attribute->id);
                return character.GetAttribute(level, key) > character.GetAttribute(level - 1, key);
            };
            EXPECT_TRUE(std::ranges::any_of(attributes, rises)) << id << ", level " << level;
        }
    }
    for (const auto& [level, bench] : config.WorkbenchWeightLevels) {
        // Here table entries are compared directly, so level 1 has to be skipped.
        if (level == 1) continue;
        EXPECT_GT(bench.value, config.WorkbenchWeightLevels[level - 1].value) << level;
    }
}

TEST_F(GoodsTest, EverySkillAddsSomething) {
    for (const auto& [id, character] : config.Characters) {
        std::set<int> customSkills;
        for (const auto& [level, skill] : character.skills) {
            // An active or passive skill counts as new if its subtype has not occurred before for
            // this character; insert reports that in its second member. Other skills must carry a
            // value other than 0.
            const bool isCustom =
                Engine::IsOneOf(skill.type, {SkillType::ActiveSkill, SkillType::PassiveSkill});
            const bool isNew = isCustom ? customSkills.insert(skill.subType).second : skill.value != 0;
            EXPECT_TRUE(isNew) << skill.id;
            if (skill.type != SkillType::PropertyModifier) continue;
            const bool isExperience = config.CharacterProperties[skill.subType].name.starts_with("exp_bonus");
            const auto property = static_cast<CharacterPropertyEnum>(skill.subType);
            // A modifier is useless on a property that is 0. The fallback is 1 for experience
            // bonuses and 0 for the rest, so only an experience bonus may be missing from the
            // character's own properties.
            EXPECT_NE(character.GetBasicProperty(property, isExperience), 0) << skill.id << " modifies 0";
        }
    }
}

TEST_F(GoodsTest, NoItemLevelNeedsACharacterThatOnlyMoneyBuys) {
    std::set<int> sold;
    for (const auto& [id, offer] : config.SpecialOffers)
        sold.insert(offer.characters.begin(), offer.characters.end());
    // A character that a story quest also gives away can be had without money, so it leaves the
    // set. This has to follow the collecting of all offers.
    for (const auto& [id, reward] : config.StoryQuestRewards) {
        if (reward.type == Net::Rest::GameConfig::StoryQuestReward::Character)
            sold.erase(reward.value.front());
    }
    for (const auto& [id, item] : config.Items) {
        for (const auto& [level, values] : item.levels) {
            // Finds the character that owns each required skill. This relies on the skill
            // existing, which HasTheItemsThatCodeNamesById checks.
            for (const int skill : values.UnlockSkills)
                EXPECT_FALSE(sold.contains(config.GetSkillById(skill)->charId)) << item.name << level;
        }
    }
}

} // namespace
} // namespace GameCore::Data
