#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"

namespace Engine {
class Button;
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Data::ProfileModel {
class Character;
}

namespace GameCore::UI {

/// Announces a character's new level with what its attributes have gained. Its argument is a `LevelUpDTO`.
class UILevelUp final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    using Character = Data::ProfileModel::Character;

    void onStart() override;

    void ShowCharacter(const Character& character, int level);
    void InitParametrsCells(Character& character);

    Engine::Handle<Engine::SceneObject> maniacInterface, survivorInterface;
    Engine::Handle<Engine::Image> photoCard;
    Engine::Handle<Engine::TextLabel> labelName, labelLevel;
    Engine::Handle<Engine::SceneObject> pref; ///< the hidden row that the attributes' rows are copies of
    Engine::Handle<Engine::Button> btnClose;
};

} // namespace GameCore::UI
