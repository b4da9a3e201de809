#pragma once

#include "app/match/hud/HudPart.h"

#include <string>

namespace Varnick::Tools {
class SimpleObjectPool;
}

namespace GameCore::UI {

class NameBubble;

/// The name tags over the other survivors. They are hidden with the HUD.
class UIMapPlayerName final : public HudPart<UIMapPlayerName> {
public:
    static const Engine::FieldTable fields;

    Engine::Handle<NameBubble> InitName(std::string name, const Engine::Handle<Engine::SceneObject>& target);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Varnick::Tools::SimpleObjectPool> pool;
};

} // namespace GameCore::UI
