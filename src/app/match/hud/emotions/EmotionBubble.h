#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"

#include <string>

namespace Engine {
class TextLabel;
class Widget;
} // namespace Engine

namespace GameCore::UI {

class UIFollowTarget;

/// A speech bubble over a character, which hides itself after a while.
class EmotionBubble final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void InitBubble(
        Engine::Color color,
        std::string term,
        float seconds,
        const Engine::Handle<Engine::SceneObject>& target);

private:
    void onFrame() override;

    Engine::Handle<Engine::Widget> bubble, tail;
    Engine::Handle<Engine::TextLabel> label;
    Engine::Handle<UIFollowTarget> followTarget;
    float timeLeft = 0;
};

} // namespace GameCore::UI
