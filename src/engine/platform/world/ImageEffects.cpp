/*
 * Runs a picture through the camera's working image effects in turn, each reading the result of
 * the one before.
 */
#include "engine/platform/world/ImageEffects.h"

#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/CameraImageEffect.h"

namespace Engine {

const Gl::Texture& ImageEffects::Apply(const Camera& camera, const Gl::Texture& picture, PixelSize size) {
    const Gl::Texture* finished = &picture;
    std::size_t next = 0;
    for (const auto& effect : camera.object()->GetAll<CameraImageEffect>()) {
        if (!effect->works()) continue;
        // Two targets take turns, so that no effect samples the texture it draws into: three
        // effects use 0, 1 and 0.
        std::optional<WorldTarget>& target = targets[next];
        next = 1 - next;
        if (!target || target->size != size) target.emplace(size, 0);
        target->Begin(Color::Black);

        const ImageMaterial& material = effect->material();
        // A shader is compiled at its first use and found by its source afterwards.
        const ScreenPass& pass = passes.try_emplace(material.shader, material.shader).first->second;
        const Gl::Program& program = pass.Use();
        for (const auto& [uniform, value] : material.numbers) program.Set(uniform.c_str(), value);
        pass.Draw(*finished);
        finished = &target->Resolve();
    }
    return *finished;
}

} // namespace Engine
