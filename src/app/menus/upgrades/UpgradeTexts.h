#pragma once

#include "backend/controllers/UpgradesController.h"
#include "config/Role.h"
#include "config/Upgrades.h"

#include <string>

namespace GameCore::Data {
struct CharacterSkillData;
}

/// Describes upgrades that are running or about to start.
namespace GameCore::UI::UpgradeTexts {

/// The level that the target reaches.
int NextLevel(Data::UpgradeTarget target);
/// The skill that the character learns next. Throws if it has learned them all.
const Data::CharacterSkillData& NextSkill(int characterId);
Data::Role RoleOfWorkbench(int id);

std::string QuotedTitle(const Data::CharacterSkillData& skill);
/// How long the upgrade takes, or that it is under way.
std::string TrainingTime(const Data::IUpgradable& cost, bool isRunning);

} // namespace GameCore::UI::UpgradeTexts
