/*
 * Copies the `shader` setting to the camera on the same object when `UpdateShader` is called, so a
 * later change of the field needs another call.
 */
#include "app/match/scene/camera/CameraLightRenderer.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable CameraLightRenderer::fields =
    Engine::Describe<CameraLightRenderer>("CameraLightRenderer")
        .Requires(Engine::Camera::fields)
        .Field(
            "shader",
            &CameraLightRenderer::shader,
            {{"lit", Engine::SolidShader::Lit}, {"plain", Engine::SolidShader::Plain}});

void CameraLightRenderer::UpdateShader() { object()->Get<Engine::Camera>()->shader = shader; }

} // namespace GameCore
