#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Sprite.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"
#include "simulation/fwd.h"

#include <memory>
#include <string>

namespace Engine {
class Image;
class ProgressBar;
class RunningRoutine;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// The bar at the local character that shows the progress while it is healed, is freed or recovers.
class UIStatusBarPlayer final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init(Data::PlayerObject& player);

private:
    bool needsFrames() const override { return false; }

    void WatchHealers(Data::PlayerObject& player);
    void WatchRescuers(Data::PlayerObject& player);
    void WatchRecovery(Data::PlayerObject& player);
    void SetUpStatus(const Engine::Sprite& cause, std::string term, const ICell<float>& causeProgress);

    Engine::Handle<Engine::SceneObject> bar;
    Engine::Handle<Engine::Image> icon;
    Engine::Handle<Engine::ProgressBar> progress;
    Engine::Handle<Engine::TextLabel> text;
    Engine::Sprite sprIcoHeal, sprIcoFree, sprIcoRising;

    Cell<bool> IsTargetOfAbility;
    std::shared_ptr<Engine::RunningRoutine> healing;
    ConnectionCollector progressTails;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
