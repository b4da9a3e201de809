#pragma once

#include "engine/scene/rendering/Camera.h"

namespace GameCore {

/// Makes the camera on its object draw everything with one shader.
class CameraLightRenderer final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void UpdateShader();

    Engine::SolidShader shader = Engine::SolidShader::Plain;

private:
    bool needsFrames() const override { return false; }
};

} // namespace GameCore
