#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace GameCore {

class MoveController;

/// Draws survivors who stand inside one another side by side. Only their figures move: the characters and
/// their capsules stay where the simulation has them.
class SideBySide final : public Engine::Component {
public:
    /// Takes the views of all players.
    explicit SideBySide(const std::vector<Engine::Handle<MoveController>>& views);

private:
    struct Survivor {
        Engine::Handle<MoveController> view;
        Engine::Vector3 aside; // from the character to its figure
        Engine::Vector3 goal;  // where `aside` goes
    };

    void onFrame() override;
    void StepAside(Survivor& survivor) const;
    /// Returns how far aside the survivor stands best.
    Engine::Vector3 FindRoom(const Survivor& survivor) const;
    /// Grows with each of the others who is too close to the point. Where they are going counts, not where
    /// they are drawn: two who dodged each other's figures might never come to rest.
    float Crowding(const Survivor& survivor, Engine::Vector3 point) const;

    std::vector<Survivor> survivors;
};

} // namespace GameCore
