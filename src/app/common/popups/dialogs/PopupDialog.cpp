/*
 * Builds a dialog from its template and ties its buttons and cells to its closing. The object
 * starts hidden, and the popup queue shows and hides it. A click or a cell that turns true ends in
 * `Destroy`, which drops the subscriptions and passes the object to `CloseDialog`. The handle to
 * the object then tells the state: once it is null, the dialog counts as closed, and `Show` and
 * `Hide` do nothing.
 */
#include "app/common/popups/dialogs/PopupDialog.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/VarnickPopupAnimator.h"
#include "app/common/popups/dialogs/ClosesBackwards.h"
#include "app/common/popups/dialogs/PopupTerms.h"
#include "engine/scene/templates/References.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextLabel.h"
#include "reactive/bindings/WidgetStreams.h"
#include "reactive/cells/ICell.h"

namespace GameCore::UI {
namespace {

constexpr int NormalDialogDepth = 1000;
constexpr int PriorityDialogDepth = 1500;

// Counts from 1. The counter is shared without a lock, so dialogs must be created on one thread.
Guid NewGuid() {
    static unsigned count = 0;
    return Guid{++count};
}

} // namespace

void CloseDialog(Engine::SceneObject& dialog) {
    // Another finger may be lifted in the same frame, or while the dialog closes.
    for (const auto& button : dialog.FindAll<Engine::Button>(Engine::Inactive::Include))
        button->onClick.Clear();
    const auto animation = dialog.Get<ClosesBackwards>();
    if (animation && animation->works())
        animation->Play();
    else
        dialog.Destroy();
}

PopupDialog::PopupDialog(const DialogFrame& frame)
    : PopupDialogGO(frame.prefab.Instantiate(frame.parent)), id(NewGuid()), type(frame.type),
      priority(frame.priority) {
    // `PopupQueue::Step` shows the first dialog if it is inactive. One that started active would
    // miss that step, and with it the background and the tap protection.
    Hide();
    // The same threshold as in `PopupManager::QueueOf`: `VeryHigh` still gets the depth 1000,
    // `StandbyScreen` and `ErrorDialog` get 1500.
    const bool isPriority = priority >= PriorityOfPopupDialog::StandbyScreen;
    Engine::References::As<Engine::Panel>(PopupDialogGO)->depth =
        isPriority ? PriorityDialogDepth : NormalDialogDepth;
    PopupDialogGO->Add<Varnick::Tools::VarnickPopupAnimator>();
}

void PopupDialog::Show() {
    if (PopupDialogGO) PopupDialogGO->active(true);
}

void PopupDialog::Hide() {
    if (PopupDialogGO) PopupDialogGO->active(false);
}

void PopupDialog::Destroy() {
    connectionCollector.Dispose();
    if (PopupDialogGO) CloseDialog(*PopupDialogGO);
}

void PopupDialog::CloseOn(const ICell<bool>& closePopupDialog) {
    // Reacts to updates, so the cell has to change to true after this call.
    const auto closeIf = [this](bool close) {
        if (close) Destroy();
    };
    closePopupDialog.ListenUpdates(closeIf).AddTo(connectionCollector);
}

void PopupDialog::SetHeader(const std::string& text) { SetLabel("PopupDialogHeader", text); }

void PopupDialog::SetDescription(const std::string& text) { SetLabel("PopupDialogDescription", text); }

void PopupDialog::SetButtonLabel(ButtonType button, const std::string& text) {
    SetLabel(NameOf(button), text);
}

void PopupDialog::HideButton(ButtonType button) {
    if (const auto object = Tagged(NameOf(button))) object->active(false);
}

void PopupDialog::OnClickExit(ButtonType button, std::function<void()> action) {
    const auto object = Tagged(NameOf(button));
    if (!object) return;
    // The action runs before `Destroy`, while the dialog's object still exists.
    const auto click = [this, action = std::move(action)] {
        AudioManager::Play(AudioList::MenuClick);
        if (action) action();
        Destroy();
    };
    BindClick(object->Get<Engine::Button>(), click).AddTo(connectionCollector);
}

// Inactive objects are included because the texts are set while the dialog is still hidden.
Engine::Handle<Engine::SceneObject> PopupDialog::Tagged(std::string_view tag) const {
    return PopupDialogGO->FindTagged(tag, Engine::Inactive::Include);
}

void PopupDialog::SetLabel(std::string_view tag, const std::string& text) {
    const auto object = Tagged(tag);
    if (!object) return;
    if (const auto label = object->Find<Engine::TextLabel>(Engine::Inactive::Include)) label->text(text);
}

} // namespace GameCore::UI
