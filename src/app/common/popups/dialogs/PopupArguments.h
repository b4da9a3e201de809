#pragma once

#include "backend/common/Callback.h"
#include "backend/common/UpgradeType.h"
#include "config/Role.h"

#include <memory>
#include <optional>

namespace GameCore::Common::Game::Items {
struct ItemData;
}

namespace GameCore::Data::ProfileModel {
class Character;
class SpecialOffer;
class Upgrade;
class Workbench;
class Workbenches;
} // namespace GameCore::Data::ProfileModel

/// The arguments of unique dialogs; those that the backend client passes lie beside its ports. Plain pointers
/// refer into the profile or the configuration, which outlive all dialogs.
namespace GameCore::UI {

struct HelpReferenceDTO {
    Data::ProfileModel::Character* Character = nullptr;
};

struct LevelUpDTO {
    int CharId = 0;
    int Level = 0;
};

struct LimitOfferDTO {
    Data::ProfileModel::SpecialOffer* SpecialOffer = nullptr;
};

struct OtherProgressResearchDTO {
    std::shared_ptr<Data::ProfileModel::Upgrade> NextUpgrade;
    Data::UpgradeGroup UpgradeGroup = Data::UpgradeGroup::CharacterUpgradeGroup;
};

struct ProfileLevelUpDTO {
    int Level = 0;
};

struct SecretPackageDTO {
    Data::Role Role = Data::Role::Survivor;
    Data::ProfileModel::Workbenches* Workbenches = nullptr;
    GameCore::Callback<> Callback{};
};

struct SkillLevelUpDTO {
    Data::ProfileModel::Character* Character = nullptr;
};

struct SpeedItemUpDTO {
    Data::ProfileModel::Workbench* Workbench = nullptr;
};

struct UnlockPopupDTO {
    std::optional<int> CharId{};
    std::optional<Data::Role> PlayerRole{};
};

struct WorkShopItemInfoDTO {
    const GameCore::Common::Game::Items::ItemData* ItemData = nullptr;
};

struct WorkShopUpgradeMachineDTO {
    Data::Role PlayerRole = Data::Role::Survivor;
    Data::ProfileModel::Workbench* Workbench = nullptr;
};

} // namespace GameCore::UI
