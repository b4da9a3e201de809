#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class Image;
class TextLabel;
class Tweener;
} // namespace Engine

namespace GameCore::UI {

/// A character's picture with its level, both of which grow in.
class UILevelUp_Character final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init(int charId, int level);
    void Hide() { object()->active(false); }

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::Tweener> circleTS;
    Engine::Handle<Engine::Image> sprCharacter;
    Engine::Handle<Engine::TextLabel> labelLevelNum;
};

} // namespace GameCore::UI
