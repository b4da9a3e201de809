#include "engine/platform/Renderer.h"

#include "engine/widgets/UIRoot.h"

#include <GLES3/gl3.h>

namespace Engine {

void Renderer::Draw(PixelSize size) {
    DrawWorld(size);
    const auto root = UIRoot::Current();
    if (root) widgets.Draw(root->drawList());
    hasDrawnMenu = root && !Camera::Main();
}

bool Renderer::IsUpToDate() const {
    const auto root = UIRoot::Current();
    return hasDrawnMenu && root && !Camera::Main() && widgets.HasDrawn(root->drawList());
}

void Renderer::KeepPace(double drawSeconds) {
    if (world) world->budget.Observe(drawSeconds);
}

void Renderer::DrawWorld(PixelSize size) {
    if (const Handle<Camera> camera = Camera::Main()) {
        if (!world) world.emplace();
        return world->Draw(*camera, size);
    }
    glViewport(0, 0, size.width, size.height);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

} // namespace Engine
