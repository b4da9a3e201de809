#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"

#include <string>
#include <vector>

namespace Engine {
class TextLabel;
class TweenColor;
} // namespace Engine

namespace GameCore::UI {

/// The name tag that follows a character in a match, and disappears together with it: the template
/// "Prefabs/UI/Parts/NameBubble".
class NameBubble final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void InitBubble(std::string name, const Engine::Handle<Engine::SceneObject>& target);
    void SetTarget(const Engine::Handle<Engine::SceneObject>& target);
    /// Fades the name and the tail.
    void SetColor(Engine::Color from, Engine::Color to);
    void DisableName();

    Engine::Color startColor;

private:
    void onFrame() override;

    Engine::Handle<Engine::TextLabel> label;
    std::vector<Engine::Handle<Engine::TweenColor>> colorTweens;
    Engine::Color disableColor;
};

} // namespace GameCore::UI
