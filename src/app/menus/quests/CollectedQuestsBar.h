#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class ProgressBar;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Shows how many quests of a day or a chapter have been collected.
class CollectedQuestsBar final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The bar glides to the new value, except to 0.
    void Show(int collected, int total);

private:
    void onEnable() override;
    void onFrame() override;

    Engine::Handle<Engine::ProgressBar> Progress;
    Engine::Handle<Engine::TextLabel> ProgressLabel;
    float ProgressVal = 0;
};

} // namespace GameCore::UI
