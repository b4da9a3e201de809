#pragma once

#include "app/common/popups/dialogs/IManager.h"
#include "app/common/popups/dialogs/PopupTypes.h"
#include "backend/common/MonoSingleton.h"
#include "engine/core/Routine.h"
#include "engine/scene/templates/Template.h"
#include "reactive/fwd.h"

#include <any>
#include <memory>
#include <string_view>
#include <vector>

namespace GameCore::UI {

class PopupDialog;
class PopupQueue;
struct DialogFrame;

/// Opens all modal dialogs. Standby screens and errors wait in one queue, all others in a second one below
/// it; each queue shows its dialog of the highest priority. Dialogs that are requested during a reward effect
/// are parked until it ends and, up to the priority `High`, until the action queue is unlocked.
///
///     PopupManager::Instance()->InitializeDialog<UILevelUp>(priority, LevelUpDTO{id, 2});
///
/// A request returns nothing if it has queued no dialog, as before the templates are loaded.
class PopupManager final : public MonoSingleton<PopupManager>, public IManager {
public:
    static const Engine::FieldTable fields;

    /// Reports fractions from 0 to 1.
    Engine::Routine LoadPrefabsAsync(std::function<void(float)> progressCallback = {});

    /// The screen closes when the cell changes to true, or after it has been shown for so many seconds.
    std::optional<Guid> InitializeStandbyScreen(
        PopupType type,
        const ICell<bool>& closePopupDialog,
        std::optional<float> timeToDestroy = {},
        PriorityOfPopupDialog priority = PriorityOfPopupDialog::StandbyScreen);
    /// Its only button is `ButtonExit`.
    std::optional<Guid> InitializeErrorDialog(
        PopupType type,
        const DialogOverrides& overrides = {},
        PriorityOfPopupDialog priority = PriorityOfPopupDialog::ErrorDialog);
    /// A quit dialog is refused while one of its type is queued.
    std::optional<Guid> InitializeSimpleDialog(
        PopupType type,
        const DialogOverrides& overrides = {},
        PriorityOfPopupDialog priority = PriorityOfPopupDialog::High);
    /// Opens the unique template whose root carries a T. If T is a PopupDialogInfo, it receives the argument.
    /// The dialog closes when the cell, which may be null, changes to true.
    template <class T>
    std::optional<Guid> InitializeDialog(
        PriorityOfPopupDialog priority,
        std::any dto = {},
        PopupType type = PopupType::Unique,
        const ICell<bool>* closePopupDialog = nullptr) {
        return InitializeDialog<T>("", priority, std::move(dto), type, closePopupDialog);
    }
    /// The same for the template of that name, if several carry a T.
    template <class T>
    std::optional<Guid> InitializeDialog(
        std::string_view prefabName,
        PriorityOfPopupDialog priority,
        std::any dto = {},
        PopupType type = PopupType::Unique,
        const ICell<bool>* closePopupDialog = nullptr) {
        const auto carriesContent = [](const Engine::SceneObject& root) { return bool(root.Get<T>()); };
        const Engine::Template prefab = FindUnique(carriesContent, prefabName);
        return InitializeUniqueDialog(prefab, type, priority, std::move(dto), closePopupDialog);
    }

    // These close dialogs of the normal queue, and return whether there was one. Non-priority is up to
    // `High`.

    bool FindAndClosePopupDialog(Guid guid);
    bool CloseNonPriorityPopupDialogs();
    /// Only the one on the screen.
    bool CloseNonPriorityPopupDialog();

    // Waiting dialogs count for these, parked ones don't.

    bool PopupDialogIsDisplayed(PopupType popupType) const;
    bool IsEmpty() const;

    /// Covers the screen and the normal queue with an invisible panel, as it also does while a dialog opens.
    /// A running match stays uncovered.
    void BlockTaps(bool blocked);

    StateOfManager State() const override { return state; }
    void SwitchState(StateOfManager newState) override { state = newState; }

private:
    using ContentTest = bool (*)(const Engine::SceneObject& root);

    struct UniqueTemplate {
        Engine::Template prefab;
        /// An instance that is never active, whose components identify the template.
        Engine::Handle<Engine::SceneObject> sample;
    };
    struct Parked {
        std::shared_ptr<PopupDialog> dialog;
        Engine::Handle<PopupQueue> queue;
    };

    void onLateFrame() override;

    void LoadUnique(const std::string& name);
    /// Any name matches an empty one.
    Engine::Template FindUnique(ContentTest carriesContent, std::string_view prefabName) const;
    std::optional<Guid> InitializeUniqueDialog(
        const Engine::Template& prefab,
        PopupType type,
        PriorityOfPopupDialog priority,
        std::any dto,
        const ICell<bool>* closePopupDialog);
    const Engine::Handle<PopupQueue>& QueueOf(PriorityOfPopupDialog priority) const;
    DialogFrame FrameOf(const Engine::Template& prefab, PopupType type, PriorityOfPopupDialog priority) const;
    void InsertParked();
    void UpdateTapBlocker();
    Guid AddPopupDialogInQueue(std::shared_ptr<PopupDialog> dialog, const Engine::Handle<PopupQueue>& queue);

    Engine::Handle<PopupQueue> priorityQueue;
    Engine::Handle<PopupQueue> normalQueue;
    Engine::Handle<Engine::SceneObject> tapBlocker;
    Engine::Handle<Engine::SceneObject> dialogs;
    Engine::Handle<Engine::SceneObject> samples;
    std::vector<std::string> prefabsOfUniquePopupDialogsNames;

    Engine::Template standbyScreen;
    Engine::Template errorDialog;
    Engine::Template simpleDialogTypeOne;
    std::vector<UniqueTemplate> prefabsOfUniquePopupDialogs;
    std::vector<Parked> waitingQueue;
    StateOfManager state = StateOfManager::Running;
    bool loaded = false;
    bool blocksTaps = false;
};

} // namespace GameCore::UI
