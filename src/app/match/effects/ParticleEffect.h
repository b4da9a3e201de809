#pragma once

#include "engine/scene/SceneObject.h"

#include <string_view>

namespace GameCore {

/// An effect on a character that emits only while it is switched on again and again.
class ParticleEffect final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    static void
    SetEffectState(const Engine::Handle<Engine::SceneObject>& character, std::string_view tag, bool isActive);
    /// Also removes the particles that are still alive.
    static void
    EffectForceDisable(const Engine::Handle<Engine::SceneObject>& character, std::string_view tag);

private:
    static constexpr float KeepAliveTime = 0.2f;

    void onFrame() override;

    float timeToFinish = 0;
};

} // namespace GameCore
