#pragma once

#include "engine/scene/SceneObject.h"

#include <string>

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct CharacterSkillData;
}

namespace GameCore::UI {

/// A skill's picture and value, on the colour of its owner's role: `<ui.SkillTile/>`.
class SkillTile final : public Engine::Component {
public:
    enum class IconState { Lock, Unlock, Active };

    static const Engine::FieldTable fields;

    /// As a learned skill, with the value by its type.
    void Show(const Data::CharacterSkillData& skill);
    void Show(const Data::CharacterSkillData& skill, std::string valueText, IconState state);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::Image> icon;
    Engine::Handle<Engine::TextLabel> label;
    Engine::Handle<Engine::Image> learned;
    Engine::Handle<Engine::SceneObject> locked;
};

} // namespace GameCore::UI
