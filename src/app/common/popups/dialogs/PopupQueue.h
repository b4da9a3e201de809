#pragma once

#include "engine/scene/SceneObject.h"

#include <list>
#include <memory>
#include <optional>

namespace Engine {
class TweenAlpha;
}

namespace GameCore::UI {

class PopupDialog;

/// Dialogs by descending priority, and then by arrival. It shows the first over a dimmed background.
class PopupQueue final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// A closed dialog stays here until it has become the first.
    const std::list<std::shared_ptr<PopupDialog>>& dialogs() const { return queued; }
    /// A dialog that becomes the first hides the previous one until it has closed.
    void Insert(std::shared_ptr<PopupDialog> dialog);
    /// To be called once a frame.
    void Step();
    /// Whether the dialog has just appeared. A tap may then be the second one of the double tap that opened
    /// it, and mustn't reach any of its controls.
    bool isOpening() const;

private:
    bool needsFrames() const override { return false; }

    void ShowFirst();
    void RemoveFirst();
    void CountDownToFadeIn();

    Engine::Handle<Engine::TweenAlpha> background;
    std::list<std::shared_ptr<PopupDialog>> queued;
    double shownAt = -1;
    std::optional<float> backTimer; // the seconds until the background fades in
};

} // namespace GameCore::UI
