/*
 * Feeds waiting tiles to the panel in the order they were added. CheckCurrentPopup runs every
 * frame and also when the panel reports that a tile has ended. It starts a tile only if the
 * manager is active, the panel is free and no popup window is open.
 */
#include "app/common/popups/toasts/TilePopupManager.h"

#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/toasts/ITilePopup.h"
#include "app/common/popups/toasts/UITilePopupPanel.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable TilePopupManager::fields =
    Engine::Describe<TilePopupManager>("TilePopupManager").Requires(UITilePopupPanel::fields);

void TilePopupManager::onCreate() {
    MonoSingleton::onCreate();
    container = object()->Get<UITilePopupPanel>();
    // Lets the next tile follow at once instead of a frame later. Only the panel's Stop raises
    // this, not Hide.
    container->OnTileShown.Add(this, &TilePopupManager::CheckCurrentPopup);
}

void TilePopupManager::AddPopup(const Engine::Handle<ITilePopup>& popup) {
    popup->View()->active(false);
    tilePopups.push_back(popup);
}

void TilePopupManager::IsActive(bool v) {
    isActive = v;
    if (!isActive) container->Hide();
}

void TilePopupManager::RemovePopups(const std::type_info& type) {
    const auto isOfType = [&type](const Engine::Handle<ITilePopup>& popup) {
        const ITilePopup* const tile = popup.get();
        // Compares the dynamic type, so classes derived from it don't match. The null test comes
        // first because typeid throws on a dereferenced null pointer.
        return tile && typeid(*tile) == type;
    };
    if (isOfType(currentPopup)) container->Hide();
    std::erase_if(tilePopups, [&](const Engine::Handle<ITilePopup>& popup) {
        if (!isOfType(popup)) return false;
        popup->View()->Destroy();
        return true;
    });
}

void TilePopupManager::CheckCurrentPopup() {
    const auto screens = StateMachine::panelPool();
    if (screens && screens->HasActivePopup()) return;
    // Outdated and vanished tiles are passed over in one go; the loop ends once Show has made the
    // panel busy.
    while (isActive && !container->isShowing() && !tilePopups.empty()) {
        const auto popup = tilePopups.front();
        tilePopups.pop_front();
        if (!popup) continue;
        if (popup->IsActual()) {
            popup->SetPopupState();
            container->Show(*popup);
            currentPopup = popup;
        } else {
            popup->View()->Destroy();
        }
    }
}

} // namespace GameCore::UI
