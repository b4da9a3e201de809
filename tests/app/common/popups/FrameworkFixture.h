/*
 * Instantiates the framework prefab, looks up its three managers and runs the loading of the
 * dialog prefabs to its end, so a derived test starts with everything ready.
 */
#pragma once

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/toasts/TilePopupManager.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "engine/widgets/WidgetFixture.h"

namespace GameCore::UI {

/// The dialogs, toasts and tooltips over an empty screen, without the rest of the application.
class FrameworkFixture : public Engine::WidgetFixture {
protected:
    FrameworkFixture() { Finish(popups->LoadPrefabsAsync()); }

    static void Finish(Engine::Routine routine) {
        while (routine.Resume()) {
        }
    }

    // Must stay the first member: members are initialised in the order of their declaration, and
    // the managers are looked up right after it.
    const Engine::Handle<Engine::SceneObject> framework =
        Engine::Template::Load("Prefabs/Framework").Instantiate(root->camera());
    const Engine::Handle<PopupManager> popups = PopupManager::Instance();
    const Engine::Handle<TooltipManager> tooltips = TooltipManager::Instance();
    const Engine::Handle<TilePopupManager> tiles = TilePopupManager::Instance();
};

} // namespace GameCore::UI
