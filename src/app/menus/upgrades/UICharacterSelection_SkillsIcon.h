#pragma once

#include "app/menus/upgrades/SkillTile.h"

namespace GameCore::Data::ProfileModel {
class Character;
}

namespace GameCore::UI {

/// A step of the skill tree: its tile, and the arrow that leads into it.
class UICharacterSelection_SkillsIcon final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    static SkillTile::IconState
    StateOf(const Data::CharacterSkillData& skill, const Data::ProfileModel::Character& owner);
    /// Whether it is the first skill that isn't learned, and the owner's level allows it.
    static bool IsNext(const Data::CharacterSkillData& skill, const Data::ProfileModel::Character& owner);

    void Show(
        const Data::CharacterSkillData& skill,
        std::string valueText,
        const Data::ProfileModel::Character& owner);
    void SelectItem(bool isSelected) { light->active(isSelected); }
    /// Pulses once.
    void InitEffect();

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<SkillTile> tile;
    Engine::Handle<Engine::SceneObject> plusIcon;
    Engine::Handle<Engine::SceneObject> light;
    Engine::Handle<Engine::Image> litArrow; ///< the first step has none
};

} // namespace GameCore::UI
