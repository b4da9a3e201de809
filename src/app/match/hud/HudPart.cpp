/*
 * Finds the object that the HUD's parts share, through the `UIMap`.
 */
#include "app/match/hud/HudPart.h"

#include "app/match/hud/UIMap.h"

namespace GameCore::UI {

Engine::Handle<Engine::SceneObject> HudObject() {
    const auto hud = UIMap::inst();
    return hud ? hud->object() : nullptr;
}

} // namespace GameCore::UI
