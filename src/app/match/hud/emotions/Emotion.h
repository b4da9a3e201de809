#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Handlers.h"

#include <string>

namespace Engine {
class Button;
class Tweener;
} // namespace Engine

namespace GameCore::UI {

/// One choice of the emotion wheel. It takes two taps, so that a slip of the thumb sends nothing.
class Emotion final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Unfold(bool isOpen);

    int emotionId = 0;
    std::string str;                ///< the term of the bubble's text
    Engine::Color color;            ///< of the bubble
    Engine::Handlers<int> onChosen; ///< with the id

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void OnClick();

    Engine::Handle<Engine::Button> button;
    Engine::Handle<Engine::Tweener> unfolding;
    Engine::Handle<Engine::SceneObject> firstHit; // the mark that is shown between the two taps
};

} // namespace GameCore::UI
