#pragma once

#include "app/common/testers/DebugKey.h"
#include "app/match/hud/HudPart.h"

namespace Varnick::Tools {
class SimpleObjectPool;
}

namespace GameCore::UI {

/// The picture that announces a critical hit. In a development build, releasing the key A also shows it.
class UIMapImageAnimationCriticalHit final : public HudPart<UIMapImageAnimationCriticalHit> {
public:
    static const Engine::FieldTable fields;

    void Init();

private:
    void onFrame() override;

    Engine::Handle<Varnick::Tools::SimpleObjectPool> pool;
    DebugKey debugKey;
};

} // namespace GameCore::UI
