#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// Lets a dialog play its opening in reverse before it goes. Add it to the root of the dialog's template.
class ClosesBackwards final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Destroys the dialog afterwards, or as soon as another dialog hides it. May be repeated.
    void Play();
    bool isPlaying() const { return plays; }

private:
    void onDisable() override;
    bool needsFrames() const override { return false; }

    bool plays = false;
};

} // namespace GameCore::UI
