/*
 * Draws one skill as an icon, a value text and a role colour, with marks for its state. The short
 * overload derives the text from the skill's type and hands over to the full one, which sets every
 * part anew, so a tile can be reused for another skill.
 */
#include "app/menus/upgrades/SkillTile.h"

#include "app/common/pictures/ColorCollection.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/menus/upgrades/SkillValueText.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable SkillTile::fields = Engine::Describe<SkillTile>("SkillTile")
    .Field("icon", &SkillTile::icon)
    .Field("label", &SkillTile::label)
    .Field("learned", &SkillTile::learned)
    .Field("locked", &SkillTile::locked);
// clang-format on

void SkillTile::Show(const Data::CharacterSkillData& skill) {
    Show(skill, SkillValueText::GetDisplayValueWithType(skill.type, skill.value), IconState::Active);
}

void SkillTile::Show(const Data::CharacterSkillData& skill, std::string valueText, IconState state) {
    icon->sprite(MainResourcesCollection::GetCharacterSkillIcon(skill));
    // Must run before the next line, which moves the text away.
    label->object()->active(!valueText.empty());
    label->text(std::move(valueText));
    learned->color = ColorCollection::GetLightColor(Data::Config::Inst().Characters[skill.charId].role);
    learned->object()->active(state == IconState::Active);
    // For `Unlock` neither mark is shown, since each tests for its own state.
    locked->active(state == IconState::Lock);
}

} // namespace GameCore::UI
