#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class TextLabel;
}

namespace GameCore::Data {
struct CharacterAttribute;
namespace ProfileModel {
class Character;
}
} // namespace GameCore::Data

namespace GameCore::UI {

/// Shows how an attribute has grown with the character's latest level: `<ui.AttributeGain/>`.
class UICharacterSelection_Parametr_Cell final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The rows of a list appear one after another by their index, and every other one has a background.
    void Init(
        const Data::CharacterAttribute& attribute, const Data::ProfileModel::Character& character, int index);
    /// Plays the value's pulse in reverse.
    void Reverse();

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::TextLabel> labelParametrName;
    Engine::Handle<Engine::TextLabel> labelCurrentValue;
    Engine::Handle<Engine::SceneObject> gradient;
};

} // namespace GameCore::UI
