#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Data::ProfileModel {
class Character;
}

namespace GameCore::UI {

/// A portrait in the character screen's strip, which a tap selects.
class UICharacterSelection_CharacterFrame final : public Engine::Component {
public:
    using Character = Data::ProfileModel::Character;

    static const Engine::FieldTable fields;

    /// Null leaves the frame empty.
    void Init(Character* shown);

    Character* character() const { return _character; }
    /// -1 for an empty frame.
    int charId() const;

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void Show(Character& character);
    void ShowState(bool isUnlocked, bool isActive);
    void OnPressAction();

    Engine::Handle<Engine::SceneObject> portrait, lock, levelPlate, Plus;
    Engine::Handle<Engine::Image> sprAvatar, selection;
    Engine::Handle<Engine::TextLabel> labelLevel, labelName;
    Character* _character = nullptr;
    ConnectionCollector _connections;
};

} // namespace GameCore::UI
