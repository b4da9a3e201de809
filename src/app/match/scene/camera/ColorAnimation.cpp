/*
 * Lays a red overlay on the solids of its object. `onStart` sets the colour with no opacity, and
 * the fixed steps then change only its alpha.
 */
#include "app/match/scene/camera/ColorAnimation.h"

#include "app/match/scene/LevelController.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/FieldValues.h"
#include "simulation/players/PlayerObject.h"

#include <cmath>

namespace GameCore {

// Halves the fear and rounds to hundredths: 0.333 becomes 16.65, then 17, then 0.17. A fear of 1
// gives 0.5.
float ColorAnimation::AlphaOf(float fear) { return std::nearbyint(fear * 50) / 100; }

void ColorAnimation::onStart() {
    parts = object()->FindAll<Engine::Solid>(Engine::Inactive::Include);
    const auto clearRed = Engine::Parsed<Engine::Color>("maniac 0");
    for (const auto& part : parts) part->material.overlay = clearRed;
}

void ColorAnimation::onFixedStep() {
    const auto& shown = LevelController::instance()->cameraController->currentPlayer;
    // While a maniac is shown, the last alpha stays.
    if (!shown || shown->playerObject()->IsManiac()) return;
    const float alpha = AlphaOf(shown->playerObject()->fear.value());
    for (const auto& part : parts) {
        if (part) part->material.overlay.a = alpha;
    }
}

} // namespace GameCore
