/*
 * Keeps panels and popup windows in two maps by their class, and shows one by hiding the others
 * first. A component that implements both interfaces is in both maps, which is what lets it stay
 * open when the screen changes. Entries aren't removed when a component is destroyed, so lookups
 * must allow for empty handles.
 */
#include "app/common/flow/PanelPool.h"

#include "app/common/flow/ActionQueueController.h"
#include "engine/core/Log.h"
#include "engine/core/text/TypeName.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "services/ads/AdsController.h"

#include <algorithm>

namespace GameCore {

const Engine::FieldTable PanelPool::fields = Engine::Describe<PanelPool>("PanelPool");

void PanelPool::Register(const Engine::Handle<Engine::SceneObject>& object) {
    // The key is the component's actual class, not the interface, so `Get` finds a panel only by
    // that exact class and not by a base class.
    for (const auto& handle : object->GetAll<Engine::Component>()) {
        Engine::Component& component = *handle;
        if (dynamic_cast<IUIRootNode*>(&component)) panels[typeid(component)] = handle;
        if (dynamic_cast<IUIPopUpWindow*>(&component)) popUpWindows[typeid(component)] = handle;
    }
}

void PanelPool::RegisterAll(const Engine::Handle<Engine::SceneObject>& root) {
    for (const auto& child : root->children()) Register(child);
}

Engine::Handle<Engine::Component> PanelPool::GetByName(std::string_view name) const {
    for (const auto& [type, panel] : panels) {
        if (panel && Engine::TypeName(type) == name) return panel;
    }
    Engine::LogInfo("PanelPool.GetByName failed for " + std::string(name));
    return {};
}

Engine::Handle<IMainScreen> PanelPool::ScreenOf(GameState state) const {
    for (const auto& [type, panel] : panels) {
        auto* const screen = dynamic_cast<IMainScreen*>(panel.get());
        if (screen && screen->state() == state) return screen;
    }
    return nullptr;
}

void PanelPool::Activate(GameState state) {
    const auto requested = ScreenOf(state);
    // Hiding comes first, so that the new screen has the last word on what the screens share.
    for (const auto& [type, panel] : panels) {
        // A panel that is also a popup window stays, unless `DoNotAnimate` named it for this
        // switch. `DoNotDeactivate` outweighs that: a panel named in both stays.
        const bool isWindow = popUpWindows.contains(type) && !donotanimatewindow.contains(type);
        const bool isKept = isWindow || IsNotDeactivated(type) || donotdeactivate.contains(type);
        if (panel != requested && !isKept) SetActiveSafe(panel, false);
    }
    // `IMainScreen` isn't a component itself, so the cast goes across to the component that
    // implements it.
    SetActiveSafe(Engine::Handle<Component>(dynamic_cast<Component*>(requested.get())), true);
    // Both lists are used up by one switch; left filled, they would change the outcome of later
    // ones too.
    donotdeactivate.clear();
    donotanimatewindow.clear();
}

void PanelPool::ActivateSingle(std::type_index type) {
    if (const auto found = panels.find(type); found != panels.end()) SetActiveSafe(found->second, true);
}

void PanelPool::DeactivateAll() {
    for (const auto& [type, panel] : panels) {
        // Popup windows that are also panels are hidden here, unlike in `Activate`, and the lists
        // for the next switch are neither read nor cleared.
        if (!IsNotDeactivated(type)) SetActiveSafe(panel, false);
    }
}

bool PanelPool::IsNotDeactivated(std::type_index type) { return type == typeid(AdsController); }

void PanelPool::SetActivePopup(std::type_index type) {
    const auto requested = popUpWindows.find(type);
    // Checked before anything is hidden, so a failed request leaves the current window open.
    if (requested == popUpWindows.end() || !requested->second) {
        return Engine::LogError("Запрошенный Popup не найден: " + Engine::TypeName(type));
    }
    for (const auto& [other, window] : popUpWindows) {
        if (other != type) SetActiveSafe(window, false);
    }
    SetActiveSafe(requested->second, true);
}

void PanelPool::SetActivePopup() {
    for (const auto& [type, window] : popUpWindows) SetActiveSafe(window, false);
}

bool PanelPool::HasActivePopup() const {
    return std::ranges::any_of(popUpWindows, [](const auto& registered) {
        const auto& window = registered.second;
        return window && window->object()->active();
    });
}

bool PanelPool::BackActionCheckPopup() {
    bool closedAny = false;
    for (const auto& [type, window] : popUpWindows) {
        if (!window || !window->object()->active()) continue;
        closedAny = true;
        // A window that closes itself counts as closed, but is not hidden here and the queue isn't
        // told: its own closing steps have to do both.
        if (dynamic_cast<IUIPopUpWindow&>(*window).HandleBackKey()) continue;
        // Hidden before the queue goes on, because the next action may show this same window
        // again.
        window->object()->active(false);
        ActionQueueController::Inst().CallAction();
    }
    return closedAny;
}

} // namespace GameCore
