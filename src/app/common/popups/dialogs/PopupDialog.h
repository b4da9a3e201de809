#pragma once

#include "app/common/popups/dialogs/PopupTypes.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/fwd.h"

#include <string_view>

namespace Engine {
class Template;
}

namespace GameCore::UI {

/// What every dialog is built from.
struct DialogFrame {
    PopupType type;
    PriorityOfPopupDialog priority;
    const Engine::Template& prefab;
    Engine::Handle<Engine::SceneObject> parent;
};

/// Destroys a dialog's object at the end of the frame, or of its closing animation. Its buttons take no
/// further click.
void CloseDialog(Engine::SceneObject& dialog);

/// An entry of the popup manager's queues. It starts hidden, and outlives its object until it is dequeued.
class PopupDialog {
public:
    virtual ~PopupDialog() = default;

    Guid guid() const { return id; }
    PopupType Type() const { return type; }
    PriorityOfPopupDialog Priority() const { return priority; }
    /// The seconds from `Show` until the background fades in.
    virtual float StartDelay() const { return 0; }
    bool IsActive() const { return PopupDialogGO && PopupDialogGO->active(); }
    bool IsClosed() const { return !PopupDialogGO; }

    void Show();
    void Hide();
    /// Closes the dialog; `IsClosed` follows once its object is destroyed. May be repeated.
    void Destroy();
    /// Closes the dialog when the cell changes to true.
    void CloseOn(const ICell<bool>& closePopupDialog);

protected:
    explicit PopupDialog(const DialogFrame& frame);

    // Templates mark their labels and buttons by tags. What a template lacks is skipped.

    void SetHeader(const std::string& text);
    void SetDescription(const std::string& text);
    void SetButtonLabel(ButtonType button, const std::string& text);
    void HideButton(ButtonType button);
    /// Makes the button click, run the action if there is one, and close the dialog.
    void OnClickExit(ButtonType button, std::function<void()> action = {});

    Engine::Handle<Engine::SceneObject> PopupDialogGO;
    ConnectionCollector connectionCollector;

private:
    Engine::Handle<Engine::SceneObject> Tagged(std::string_view tag) const;
    void SetLabel(std::string_view tag, const std::string& text);

    Guid id;
    PopupType type;
    PriorityOfPopupDialog priority;
};

} // namespace GameCore::UI
