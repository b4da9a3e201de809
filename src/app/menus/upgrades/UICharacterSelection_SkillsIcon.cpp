/*
 * Shows one skill as a step of the tree and derives its state from two levels of the owner. The
 * skill level decides whether the step is learned, and the character level whether it may be
 * learned yet. Show hands that state to the tile and sets the plus sign and the arrow to match.
 * Nothing here watches the owner, so the caller has to call Show again after either level changes.
 */
#include "app/menus/upgrades/UICharacterSelection_SkillsIcon.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/pictures/ColorCollection.h"
#include "backend/model/Character.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {

namespace {

using SkillsIcon = UICharacterSelection_SkillsIcon;

// Character levels needed per skill level: the skill of level 3 unlocks at character level 6.
constexpr int LevelsPerSkill = 2;

} // namespace

// clang-format off
const Engine::FieldTable SkillsIcon::fields = Engine::Describe<SkillsIcon>("UICharacterSelection_SkillsIcon")
    .Field("tile", &SkillsIcon::tile)
    .Field("plusIcon", &SkillsIcon::plusIcon)
    .Field("light", &SkillsIcon::light)
    .Optional("litArrow", &SkillsIcon::litArrow);
// clang-format on

SkillTile::IconState
SkillsIcon::StateOf(const Data::CharacterSkillData& skill, const Data::ProfileModel::Character& owner) {
    using enum SkillTile::IconState;
    // Learned comes first, so a learned skill stays Active whatever the character level. With
    // skill level 2 and character level 5, skill 2 is Active and skill 3 is Lock, as 5 < 6.
    if (skill.level <= owner.SkillLevel().value()) return Active;
    return owner.Level().value() < LevelsPerSkill * skill.level ? Lock : Unlock;
}

bool SkillsIcon::IsNext(const Data::CharacterSkillData& skill, const Data::ProfileModel::Character& owner) {
    return skill.level == owner.SkillLevel().value() + 1 &&
        StateOf(skill, owner) == SkillTile::IconState::Unlock;
}

void SkillsIcon::Show(
    const Data::CharacterSkillData& skill,
    std::string valueText,
    const Data::ProfileModel::Character& owner) {
    const SkillTile::IconState state = StateOf(skill, owner);
    tile->Show(skill, std::move(valueText), state);
    plusIcon->active(IsNext(skill, owner));
    // The arrow is optional in the field table, so everything that touches it has to stay below
    // this check.
    if (!litArrow) return;
    litArrow->color = ColorCollection::GetLightColor(owner.Role());
    litArrow->object()->active(state == SkillTile::IconState::Active);
}

void SkillsIcon::InitEffect() {
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(tile->object()->Get<Engine::TweenScale>());
}

} // namespace GameCore::UI
