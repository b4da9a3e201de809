/*
 * Turns requests into `PopupDialog` objects and hands them to one of two queues, which show them.
 * Requests are refused until `LoadPrefabsAsync` has run to its end. A new dialog passes through
 * `AddPopupDialogInQueue`, which parks it in `waitingQueue` while a reward effect runs. Each late
 * frame releases what may be released, steps both queues and updates the tap blocker. Closing a
 * dialog destroys its object; its queue drops the entry later by itself.
 */
#include "app/common/popups/dialogs/PopupManager.h"

#include "app/common/flow/ActionQueueController.h"
#include "app/common/popups/dialogs/MessagePopupDialog.h"
#include "app/common/popups/dialogs/PopupQueue.h"
#include "app/common/popups/dialogs/StandbyPopupDialog.h"
#include "app/common/popups/dialogs/UniquePopupDialog.h"
#include "app/common/prefabs/SlicedLoad.h"
#include "app/common/prefabs/TemplateList.h"
#include "app/common/resourcebar/EffectManager.h"
#include "backend/ports/IAppState.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

const std::string UniversalPopupDialogsDir = "Prefabs/UI/Popups/Universal/";
const std::string UniquePopupDialogsDir = "Prefabs/UI/Popups/Unique/";

bool IsRewardEffectRunning() {
    const auto effects = Effects::EffectManager::Instance();
    return effects && effects->State() == StateOfManager::Running;
}

bool IsSingleInstance(PopupType type) {
    return type == PopupType::SimpleDialogOfQuit || type == PopupType::SimpleDialogOfQuitMatch;
}

// Compares by the order of the enumerators: `VeryLow` to `High` match, `VeryHigh` and above don't.
bool IsNonPriority(const PopupDialog& dialog) { return dialog.Priority() <= PriorityOfPopupDialog::High; }

// `Destroy` leaves the list unchanged, since the queue removes closed dialogs in `Step`, so the
// loop can go on. A dialog that is still closing matches too and counts for the result.
bool CloseWhere(const PopupQueue& queue, const std::function<bool(const PopupDialog&)>& matches) {
    bool hasClosed = false;
    for (const auto& dialog : queue.dialogs()) {
        if (!matches(*dialog)) continue;
        dialog->Destroy();
        hasClosed = true;
    }
    return hasClosed;
}

// Counts whole seconds, and just those after which the dialog is active, so time spent hidden
// behind another dialog is free. With 2.5 seconds the rest goes 1.5, 0.5, -0.5, and the dialog
// closes after the third. The shared pointer keeps the dialog valid across the waits, even if its
// queue has dropped it meanwhile.
Engine::Routine CloseAfterShownFor(std::shared_ptr<PopupDialog> dialog, float seconds) {
    while (seconds > 0 && !dialog->IsClosed()) {
        co_yield Engine::Seconds{1};
        if (dialog->IsActive()) seconds -= 1;
    }
    dialog->Destroy();
}

} // namespace

// clang-format off
const Engine::FieldTable PopupManager::fields = Engine::Describe<PopupManager>("PopupManager")
    .Field("priorityQueue", &PopupManager::priorityQueue)
    .Field("normalQueue", &PopupManager::normalQueue)
    .Field("tapBlocker", &PopupManager::tapBlocker)
    .Field("dialogs", &PopupManager::dialogs)
    .Field("samples", &PopupManager::samples)
    .Field("prefabsOfUniquePopupDialogsNames", &PopupManager::prefabsOfUniquePopupDialogsNames);
// clang-format on

Engine::Routine PopupManager::LoadPrefabsAsync(std::function<void(float)> progressCallback) {
    LogMistakesInList(
        "Prefabs/UI/Popups/Manager.xml", prefabsOfUniquePopupDialogsNames, UniquePopupDialogsDir);
    standbyScreen = Engine::Template::Load(UniversalPopupDialogsDir + "StandbyScreen");
    errorDialog = Engine::Template::Load(UniversalPopupDialogsDir + "ErrorDialog");
    simpleDialogTypeOne = Engine::Template::Load(UniversalPopupDialogsDir + "SimpleDialog");

    std::vector<std::function<void()>> steps;
    // Each template is a step of its own, so that the work can be divided between them.
    for (const std::string& name : prefabsOfUniquePopupDialogsNames)
        steps.push_back([this, name] { LoadUnique(name); });
    // The inner routine is resumed by hand, and whatever it waits for is passed on to the runner
    // of this one.
    Engine::Routine load = LoadInSlices(std::move(steps), progressCallback);
    while (load.Resume()) co_yield load.waitsFor();
    // Set last, because a request before this point could search an incomplete list of templates.
    loaded = true;
}

// A name that doesn't load leaves no entry, so a request for it finds an empty template and
// returns nothing.
void PopupManager::LoadUnique(const std::string& name) {
    if (const auto prefab = Engine::Template::Load(UniquePopupDialogsDir + name))
        prefabsOfUniquePopupDialogs.push_back({prefab, prefab.Instantiate(samples)});
}

std::optional<Guid> PopupManager::InitializeStandbyScreen(
    PopupType type,
    const ICell<bool>& closePopupDialog,
    std::optional<float> timeToDestroy,
    PriorityOfPopupDialog priority) {
    // Relies on the standby types being the first enumerators: 0 to 3 pass, while `Error`, which
    // is 4, is refused.
    if (!loaded || type > PopupType::StandbyOfProcessingRequestToYoomoney) return {};
    const auto dialog = std::make_shared<StandbyPopupDialog>(FrameOf(standbyScreen, type, priority));
    dialog->CloseOn(closePopupDialog);
    if (timeToDestroy) Engine::Start(this, CloseAfterShownFor(dialog, *timeToDestroy));
    // The priority sets the order within this queue but doesn't choose the queue, unlike for
    // errors and simple dialogs.
    return AddPopupDialogInQueue(dialog, priorityQueue);
}

std::optional<Guid> PopupManager::InitializeErrorDialog(
    PopupType type, const DialogOverrides& overrides, PriorityOfPopupDialog priority) {
    if (!loaded) return {};
    const DialogFrame frame = FrameOf(errorDialog, type, priority);
    return AddPopupDialogInQueue(
        std::make_shared<MessagePopupDialog>(frame, PopupType::Error, overrides), QueueOf(priority));
}

std::optional<Guid> PopupManager::InitializeSimpleDialog(
    PopupType type, const DialogOverrides& overrides, PriorityOfPopupDialog priority) {
    if (!loaded || (IsSingleInstance(type) && PopupDialogIsDisplayed(type))) return {};
    const auto dialog =
        std::make_shared<MessagePopupDialog>(FrameOf(simpleDialogTypeOne, type, priority), type, overrides);
    return AddPopupDialogInQueue(dialog, QueueOf(priority));
}

// If several templates match, the first in the order of loading wins. Without a match the result
// is an empty template, which `InitializeUniqueDialog` refuses.
Engine::Template PopupManager::FindUnique(ContentTest carriesContent, std::string_view prefabName) const {
    const auto found = std::ranges::find_if(prefabsOfUniquePopupDialogs, [&](const UniqueTemplate& unique) {
        return carriesContent(*unique.sample) && (prefabName.empty() || unique.prefab.name() == prefabName);
    });
    return found == prefabsOfUniquePopupDialogs.end() ? Engine::Template() : found->prefab;
}

std::optional<Guid> PopupManager::InitializeUniqueDialog(
    const Engine::Template& prefab,
    PopupType type,
    PriorityOfPopupDialog priority,
    std::any dto,
    const ICell<bool>* closePopupDialog) {
    if (!loaded || !prefab) return {};
    const auto dialog = std::make_shared<UniquePopupDialog>(FrameOf(prefab, type, priority), std::move(dto));
    if (closePopupDialog) dialog->CloseOn(*closePopupDialog);
    // Unique dialogs go here at any priority, which keeps them within reach of
    // `FindAndClosePopupDialog`, as that searches this queue alone.
    return AddPopupDialogInQueue(dialog, normalQueue);
}

const Engine::Handle<PopupQueue>& PopupManager::QueueOf(PriorityOfPopupDialog priority) const {
    return priority >= PriorityOfPopupDialog::StandbyScreen ? priorityQueue : normalQueue;
}

DialogFrame
PopupManager::FrameOf(const Engine::Template& prefab, PopupType type, PriorityOfPopupDialog priority) const {
    return {type, priority, prefab, dialogs};
}

Guid PopupManager::AddPopupDialogInQueue(
    std::shared_ptr<PopupDialog> dialog, const Engine::Handle<PopupQueue>& queue) {
    // Read first, because the dialog is moved away below.
    const Guid guid = dialog->guid();
    if (IsRewardEffectRunning()) state = StateOfManager::Awaiting;
    if (state == StateOfManager::Awaiting) {
        waitingQueue.push_back({std::move(dialog), queue});
    } else {
        // Earlier requests go in first. Among equal priorities the queue keeps the order of
        // arrival, so the new dialog would otherwise overtake them.
        InsertParked();
        queue->Insert(std::move(dialog));
    }
    return guid;
}

void PopupManager::InsertParked() {
    // The list is taken out as a whole, so that dialogs which must wait longer can be parked
    // again, in their old order, without disturbing the loop.
    for (Parked& parked : std::exchange(waitingQueue, {})) {
        // It could lead out of the lobby or the match.
        const bool waits = IsNonPriority(*parked.dialog) && ActionQueueController::Inst().IsLocked();
        waits ? waitingQueue.push_back(std::move(parked)) : parked.queue->Insert(std::move(parked.dialog));
    }
}

bool PopupManager::FindAndClosePopupDialog(Guid guid) {
    return CloseWhere(*normalQueue, [guid](const PopupDialog& dialog) { return dialog.guid() == guid; });
}

bool PopupManager::CloseNonPriorityPopupDialogs() { return CloseWhere(*normalQueue, IsNonPriority); }

// Tests `IsActive` as well, so dialogs that wait behind the visible one stay queued.
bool PopupManager::CloseNonPriorityPopupDialog() {
    return CloseWhere(
        *normalQueue, [](const PopupDialog& dialog) { return dialog.IsActive() && IsNonPriority(dialog); });
}

bool PopupManager::PopupDialogIsDisplayed(PopupType popupType) const {
    const auto isOfType = [popupType](const auto& dialog) { return dialog->Type() == popupType; };
    return std::ranges::any_of(priorityQueue->dialogs(), isOfType) ||
        std::ranges::any_of(normalQueue->dialogs(), isOfType);
}

bool PopupManager::IsEmpty() const {
    return priorityQueue->dialogs().empty() && normalQueue->dialogs().empty();
}

void PopupManager::BlockTaps(bool blocked) {
    blocksTaps = blocked;
    UpdateTapBlocker();
}

void PopupManager::UpdateTapBlocker() {
    // A running match suspends the block but doesn't clear `blocksTaps`, so it applies again after
    // the match. The protection of an opening dialog holds during a match too.
    const bool isBuying = blocksTaps && !IAppState::Current().MatchIsRunning();
    tapBlocker->active(isBuying || normalQueue->isOpening());
}

// The order matters: dialogs are released before the queues step, so that one can appear in the
// same frame, and the blocker comes last because `Step` decides whether a dialog is opening.
// Without a running effect the state returns to `Running` here, whatever `SwitchState` has set.
void PopupManager::onLateFrame() {
    if (!IsRewardEffectRunning()) {
        state = StateOfManager::Running;
        InsertParked();
    }
    priorityQueue->Step();
    normalQueue->Step();
    UpdateTapBlocker();
}

} // namespace GameCore::UI
