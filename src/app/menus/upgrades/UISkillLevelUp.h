#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "config/Role.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct CharacterSkillData;
}

namespace GameCore::UI {

class SkillTile;

/// Presents the skill that a character has just learned, and leads to it. Its argument is a
/// `SkillLevelUpDTO`.
class UISkillLevelUp final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

    /// Shows the stamp of the role.
    void UpdateStamp(Data::Role role);

private:
    void onStart() override;

    void GoToSkill();

    Engine::Handle<Engine::Button> nextBtn;
    Engine::Handle<Engine::TextLabel> title;
    Engine::Handle<Engine::TextLabel> description;
    Engine::Handle<SkillTile> tile;
    Engine::Handle<Engine::SceneObject> survivorStamp, maniacStamp;
    const Data::CharacterSkillData* _skill = nullptr; ///< null if it isn't configured
};

} // namespace GameCore::UI
