/*
 * A tile whose answers to the popup manager are plain fields that a test may change, and which
 * notes in isToast that SetPopupState was called.
 */
#pragma once

#include "app/common/popups/toasts/ITilePopup.h"

namespace GameCore::UI {

class SampleTile : public Engine::Component, public ITilePopup {
public:
    Engine::Handle<Engine::SceneObject> View() const override { return object(); }
    bool IsActual() const override { return isActual; }
    bool ShowTitle() const override { return showsTitle; }
    void SetPopupState() override { isToast = true; }

    bool isActual = true;
    bool showsTitle = false;
    bool isToast = false;
};

} // namespace GameCore::UI
