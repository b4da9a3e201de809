#pragma once

#include "engine/scene/SceneObject.h"

namespace Varnick::Tools {

/// Undoes the turns of its parent, so that particles keep their direction.
class VarnickParticlesPositioner final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onEnable() override;
    void onFrame() override;

    Engine::Vector3 lockAngle; // the parent's, at the beginning
};

} // namespace Varnick::Tools
