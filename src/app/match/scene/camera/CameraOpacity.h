#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Collider;
}

namespace GameCore {

class TransparentObject;

/// Fades the roofs that lie between the camera and the character that it shows.
class CameraOpacity final : public Engine::Component {
private:
    void onStart() override;
    void onFrame() override;
    void FadeRoofsBefore(Engine::Vector3 camera, Engine::Vector3 point);

    std::vector<Engine::Handle<TransparentObject>> roofsList;
    std::vector<Engine::Handle<Engine::Collider>> hits; // reused
};

} // namespace GameCore
