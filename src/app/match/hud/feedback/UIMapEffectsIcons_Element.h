#pragma once

#include "engine/scene/SceneObject.h"

#include <string>

namespace Engine {
class Image;
class ProgressBar;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// One entry of the UIMapEffectsIcons.
class UIMapEffectsIcons_Element final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The effect's term also selects its icon and colour.
    void Init(const std::string& term);
    void ShowRemaining(float share);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::Image> sprIco;
    Engine::Handle<Engine::ProgressBar> progressBar;
    Engine::Handle<Engine::TextLabel> labelText;
};

} // namespace GameCore::UI
