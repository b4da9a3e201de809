#pragma once

#include "app/match/hud/HudPart.h"
#include "simulation/fwd.h"
#include "simulation/gameplay/effects/EffectType.h"

#include <map>

namespace Varnick::Tools {
class SimpleObjectPool;
}

namespace GameCore::UI {

class UIMapEffectsIcons_Element;

/// Lists the effects on the local player, each with a bar of its remaining time.
class UIMapEffectsIcons final : public HudPart<UIMapEffectsIcons> {
public:
    static const Engine::FieldTable fields;

    /// A progress of 1 removes the effect's icon. Some kinds of effect have none.
    void Show(const Common::Game::Effects::BaseEffect& effect, float progress);

private:
    void onDisable() override { dictOfElements.clear(); } // the pool hides the icons
    bool needsFrames() const override { return false; }

    Engine::Handle<Varnick::Tools::SimpleObjectPool> pool;
    std::map<Common::Game::Effects::EffectType, Engine::Handle<UIMapEffectsIcons_Element>> dictOfElements;
};

} // namespace GameCore::UI
