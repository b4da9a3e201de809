#pragma once

#include <cstdint>
#include <string_view>

/// These have the numbers of the wire, so that screens need not include the generated messages.
namespace GameCore::Data {

/// Each group has at most one running upgrade.
enum class UpgradeGroup : std::int32_t { CharacterUpgradeGroup = 1, WorkshopUpgradeGroup = 2 };

enum class UpgradeType : std::int32_t {
    DefaultUpgradeType = 0,
    CharacterLevelUpgradeType = 1,
    CharacterSkillUpgradeType = 2,
    ItemLevelUpgradeType = 3,
    WorkbenchWeightUpgradeType = 5,
};

constexpr std::string_view ToText(UpgradeType type) {
    switch (type) {
    case UpgradeType::DefaultUpgradeType:
        return "DefaultUpgradeType";
    case UpgradeType::CharacterLevelUpgradeType:
        return "CharacterLevelUpgradeType";
    case UpgradeType::CharacterSkillUpgradeType:
        return "CharacterSkillUpgradeType";
    case UpgradeType::ItemLevelUpgradeType:
        return "ItemLevelUpgradeType";
    case UpgradeType::WorkbenchWeightUpgradeType:
        return "WorkbenchWeightUpgradeType";
    }
    return "";
}

enum class UpgradeOperation : std::int32_t { Start, Complete, SpeedUp, SpeedUpAds, ForceComplete };

} // namespace GameCore::Data
