#pragma once

#include <cstdint>
#include <vector>

namespace GameCore::Data {

/// The cost of upgrading to the next level.
class IUpgradable {
public:
    virtual ~IUpgradable() = default;
    virtual std::int32_t Silver() const = 0;
    virtual std::int32_t Gold() const = 0;
    virtual std::int32_t UpgradeTime() const = 0; ///< minutes
};

struct SilverUpgrade : IUpgradable {
    std::int32_t level = 0;
    std::int32_t silver = 0;
    std::int32_t upgradeTime = 0;

    std::int32_t Silver() const override { return silver; }
    std::int32_t Gold() const override { return 0; }
    std::int32_t UpgradeTime() const override { return upgradeTime; }
};

struct CharacterSkillLevelUpgrade : SilverUpgrade {};
struct ItemLevelUpgrade : SilverUpgrade {};
struct CharacterLevelUpgrade : SilverUpgrade {
    std::int32_t gold = 0; ///< if above 0, it replaces silver while LevelUpGoldStepAB is on

    std::int32_t Gold() const override { return gold; }
};

struct WorkbenchLevel : IUpgradable {
    std::int32_t level = 0;
    std::int32_t value = 0; ///< weight that the workbench holds
    std::int32_t silverPrice = 0;
    std::int32_t upgradeTime = 0;

    std::int32_t Silver() const override { return silverPrice; }
    std::int32_t Gold() const override { return 0; }
    std::int32_t UpgradeTime() const override { return upgradeTime; }
};

/// The reason why an item can't be upgraded.
struct RequirementsForLevelItem {
    std::vector<std::int32_t> MissingSkills;

    bool NeedSomeSkills() const { return !MissingSkills.empty(); }
};

} // namespace GameCore::Data
