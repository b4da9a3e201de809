#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <span>

namespace GameCore {

/// Shows the local player's properties in the testers' debug list. Does nothing in a release version.
class CharacterDebugInfo final : public Engine::Component {
public:
    struct Line {
        Data::CharacterPropertyEnum property;
        const char* label;
    };

    explicit CharacterDebugInfo(Data::PlayerObject& shown) : player(shown) {}

private:
    void onCreate() override;
    void onDestroy() override;

    void InitPropertyDebugInfo(std::span<const Line> lines);
    void ShowCriticalChances() const;
    Engine::Routine UpdateToManiacDistanceDebug();

    Data::PlayerObject& player;
    ConnectionCollector tails;
};

} // namespace GameCore
