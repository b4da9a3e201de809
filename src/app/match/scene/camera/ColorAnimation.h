#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Solid;
}

namespace GameCore {

/// Reddens the character on its object with the fear of the survivor whom the camera shows.
class ColorAnimation final : public Engine::Component {
public:
    /// The opacity of the overlay for a fear from 0 to 1.
    static float AlphaOf(float fear);

private:
    void onStart() override;
    void onFixedStep() override;

    std::vector<Engine::Handle<Engine::Solid>> parts;
};

} // namespace GameCore
