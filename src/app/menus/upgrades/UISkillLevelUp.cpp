/*
 * Announces a skill of the character given in the dialog's argument, looked up by the skill level
 * the character has when the dialog starts. The result fills the title, description and tile, and
 * is kept for the button, which closes the dialog and then leads to the workshop or to the skill.
 * If the lookup finds nothing, the texts and the tile are left as they are and the button only
 * closes.
 */
#include "app/menus/upgrades/UISkillLevelUp.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/menus/character/CharacterDestinations.h"
#include "app/menus/upgrades/SkillTile.h"
#include "app/menus/workshop/UIWorkShop.h"
#include "backend/model/Character.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISkillLevelUp::fields = Engine::Describe<UISkillLevelUp>("UISkillLevelUp")
    .Field("nextBtn", &UISkillLevelUp::nextBtn)
    .Field("title", &UISkillLevelUp::title)
    .Field("description", &UISkillLevelUp::description)
    .Field("tile", &UISkillLevelUp::tile)
    .Field("survivorStamp", &UISkillLevelUp::survivorStamp)
    .Field("maniacStamp", &UISkillLevelUp::maniacStamp);
// clang-format on

void UISkillLevelUp::UpdateStamp(Data::Role role) {
    // Both stamps are set every time, so a later call with the other role leaves no stale one
    // visible.
    survivorStamp->active(role == Data::Role::Survivor);
    maniacStamp->active(role == Data::Role::Maniac);
}

void UISkillLevelUp::onStart() {
    constexpr float SoundDelay = 0.2f;
    AudioManager::Play(AudioList::MenuBuySkill, SoundDelay);
    // The handler reads _skill at the tap, so it can be attached before the lookup below. Attached
    // after the early return, it would be missing for a skill that isn't configured.
    OnMenuClick(nextBtn, [this] {
        Close();
        // GoToSkill still reads the dialog's argument and _skill, so both must stay usable after
        // Close().
        if (_skill) GoToSkill();
    });

    const Data::ProfileModel::Character& character = *DTO<SkillLevelUpDTO>()->Character;
    UpdateStamp(character.Role());
    _skill = character.Config()->GetSkill(character.SkillLevel().value());
    if (!_skill) return;
    title->term(_skill->title());
    description->term(_skill->description());
    tile->Show(*_skill);
}

void UISkillLevelUp::GoToSkill() {
    const Data::Role role = DTO<SkillLevelUpDTO>()->Character->Role();
    // A step without a type changes nothing on the character: it unlocks something in the workshop.
    if (_skill->type == Data::SkillType{}) return UIWorkShop::instance()->Init(role);
    CharacterDestinations::OpenSkill(*_skill);
}

} // namespace GameCore::UI
