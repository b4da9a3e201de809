/*
 * Supplies the numbers and phrases that describe an upgrade. Levels are read from the current
 * profile at each call, so once an upgrade has raised the level, NextLevel gives the one after it.
 * What target.data identifies, a character, an item or a workbench, depends on the target's type.
 */
#include "app/menus/upgrades/UpgradeTexts.h"

#include "app/common/text/FormatTerm.h"
#include "app/common/text/StringTools.h"
#include "app/common/text/UII2Localize.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"

namespace GameCore::UI::UpgradeTexts {

int NextLevel(Data::UpgradeTarget target) {
    Data::Profile& profile = Data::Profile::Current();
    const int id = target.data;
    switch (target.type) {
    case Data::UpgradeType::CharacterLevelUpgradeType:
        return profile.Characters().Get(id).Level().value() + 1;
    case Data::UpgradeType::CharacterSkillUpgradeType:
        return profile.Characters().Get(id).SkillLevel().value() + 1;
    case Data::UpgradeType::ItemLevelUpgradeType:
        return profile.GetItemLevelCell(id).value() + 1;
    case Data::UpgradeType::WorkbenchWeightUpgradeType:
        return profile.WorkbenchesOf(RoleOfWorkbench(id)).Get(id).WeightLevel().value() + 1;
    default:
        // A type without a case gives 0 rather than an error.
        return 0;
    }
}

const Data::CharacterSkillData& NextSkill(int characterId) {
    // The next skill level is also the key into the skills: at skill level 2 this takes the entry
    // at 3.
    const int position = NextLevel({Data::UpgradeType::CharacterSkillUpgradeType, characterId});
    return Data::Config::Inst().Characters[characterId].skills[position];
}

// The role follows from the id alone: 100 gives Survivor, 101 gives Maniac.
Data::Role RoleOfWorkbench(int id) { return id > 100 ? Data::Role::Maniac : Data::Role::Survivor; }

std::string QuotedTitle(const Data::CharacterSkillData& skill) {
    return '"' + UII2Localize::GetLocalization(skill.title()) + '"';
}

std::string TrainingTime(const Data::IUpgradable& cost, bool isRunning) {
    if (isRunning) return UII2Localize::GetLocalization("CharacterSelection_NewUpdate");
    // UpgradeTime() is in minutes and the formatter takes seconds: 90 goes in as 5400.
    return FormatTerm(
        "CharacterSelection_Time", StringTools::SecondsToCooldownLocalize(cost.UpgradeTime() * 60));
}

} // namespace GameCore::UI::UpgradeTexts
