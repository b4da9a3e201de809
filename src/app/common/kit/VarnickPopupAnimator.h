#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Tweener;
class Widget;
} // namespace Engine

namespace Varnick::Tools {

/// Plays the TweenScale and the TweenAlpha of its object whenever that is shown. An object that has neither
/// gets those of a dialog that opens.
class VarnickPopupAnimator final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Plays them in reverse, and then hides the object. Does nothing while it is still opening.
    void Hide();

private:
    void onCreate() override;
    void onEnable() override;
    bool needsFrames() const override { return false; }

    void AddOpening();
    void FinishHiding();

    Engine::Handle<Engine::Widget> wgtDarkAlphaBackground;   // is dimmed meanwhile
    Engine::Handle<Engine::SceneObject> objDeactivateOnHide; // by default the own object
    float darkMultiplyer = 1;

    std::vector<Engine::Handle<Engine::Tweener>> tweens; // the first is that of the object itself
};

} // namespace Varnick::Tools
