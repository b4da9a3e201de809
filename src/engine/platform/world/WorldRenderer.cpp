/*
 * Runs a whole frame for one camera: it collects what is to be drawn, draws shadows and world into
 * an offscreen target, applies the image effects, and grades the result onto the screen. The
 * target is kept between frames and made anew only when its size changes.
 */
#include "engine/platform/world/WorldRenderer.h"

#include "engine/platform/gl/SoftwareRenderer.h"

namespace Engine {
namespace {

constexpr int HardwareSamples = 4;
constexpr float SoftwareSoftening = 0.3f; // pixels

} // namespace

WorldRenderer::WorldRenderer() : isSoftware(Gl::IsSoftwareRenderer()) {}

void WorldRenderer::Draw(const Camera& camera, PixelSize screen) {
    // Raised before the world is collected, so that handlers can still change what this frame
    // shows.
    camera.beforeCulling->Raise();
    world.Collect(camera);
    FitTarget(screen);
    DrawWorld();

    const Gl::Texture& picture = imageEffects.Apply(camera, target->Resolve(), target->size);
    const Vector2 pixel{
        1 / static_cast<float>(target->size.width), 1 / static_cast<float>(target->size.height)};
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, screen.width, screen.height);
    // The offset is in texture coordinates: with a target 1000 pixels wide, 0.3 pixels become
    // 0.0003.
    grading.Draw(picture, camera, isSoftware ? pixel * SoftwareSoftening : Vector2{});
    camera.afterDrawing->Raise();
}

void WorldRenderer::FitTarget(PixelSize screen) {
    const PixelSize size = isSoftware ? budget.Fit(screen) : screen;
    if (!target || target->size != size) target.emplace(size, isSoftware ? 0 : HardwareSamples);
}

void WorldRenderer::DrawWorld() {
    glDisable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);
    solids.DrawShadows(world);
    // Begin binds the target for all the draws after it, so the shadows have to be finished by
    // now.
    target->Begin(world.air.fog);
    solids.DrawOpaque(world);
    glEnable(GL_BLEND);
    // Veiled sprites come before the translucent solids, which then blend over them; the other
    // sprites blend over both.
    sprites.Draw(world.view, world.veiledSprites);
    solids.DrawTranslucent(world);
    sprites.Draw(world.view, world.sprites);
    for (const GLenum feature : {GL_DEPTH_TEST, GL_CULL_FACE, GL_BLEND}) glDisable(feature);
}

} // namespace Engine
