#pragma once

#include "engine/platform/world/GradingPass.h"
#include "engine/platform/world/ImageEffects.h"
#include "engine/platform/world/PixelBudget.h"
#include "engine/platform/world/SolidPass.h"
#include "engine/platform/world/SpritePass.h"
#include "engine/platform/world/WorldTarget.h"

#include <optional>

namespace Engine {

/// Draws what a camera sees. A hardware renderer gets multisampling; a software one gets a limit on the
/// number of pixels, and slightly softened edges instead.
class WorldRenderer {
public:
    WorldRenderer();

    /// Fills the screen. Leaves it bound, with depth test, culling and blending off.
    void Draw(const Camera& camera, PixelSize screen);

    PixelBudget budget; ///< binds only a software renderer

private:
    void FitTarget(PixelSize screen);
    void DrawWorld();

    bool isSoftware;
    WorldDrawList world;
    SolidPass solids;
    SpritePass sprites;
    ImageEffects imageEffects;
    GradingPass grading;
    std::optional<WorldTarget> target;
};

} // namespace Engine
