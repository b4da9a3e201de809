#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class RunningRoutine;
class TweenFill;
class TweenRotation;
} // namespace Engine

namespace GameCore::UI {

/// Turns an hourglass over again and again, and lets its sand run: the template "Prefabs/UI/Parts/HourGlass".
class Animation_HourGlass final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    bool needsFrames() const override { return false; }

    Engine::Routine Run();

    Engine::Handle<Engine::TweenRotation> hourGlass;
    Engine::Handle<Engine::TweenFill> topSand;
    Engine::Handle<Engine::TweenFill> bottomSand;
    std::shared_ptr<Engine::RunningRoutine> running;
};

} // namespace GameCore::UI
