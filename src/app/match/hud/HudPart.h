#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// The object of `UIMap::inst`. Missing until the match's screens have been loaded.
Engine::Handle<Engine::SceneObject> HudObject();

/// The base of a component T that lies beside the UIMap, on the HUD's object.
template <class T>
class HudPart : public Engine::Component {
public:
    /// Missing while there is no HUD.
    static Engine::Handle<T> inst() {
        const auto hud = HudObject();
        return hud ? hud->Get<T>() : nullptr;
    }
};

} // namespace GameCore::UI
