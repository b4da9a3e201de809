#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Varnick::Tools {

/// Moves its object around a closed path at a constant speed.
class VarnickTweenPath final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The share of the lap at the end of each segment.
    const std::vector<float>& factorPoints() const { return listOfFactorPoints; }

private:
    void onEnable() override;
    void onFrame() override;

    /// The corner after the last is the first.
    Engine::Vector3 Corner(std::size_t index) const {
        return listOfPositions[index % listOfPositions.size()];
    }

    std::vector<Engine::Vector3> listOfPositions;
    float duration = 1; // of a lap
    float tweenFactor = 0;
    std::vector<float> listOfFactorPoints;
};

} // namespace Varnick::Tools
