/*
 * Spreads out the figures of survivors who crowd one another. In each frame, `onFrame` drops views
 * that are gone, then lets `StepAside` choose a goal for each survivor that isn't local and move
 * its figure a little towards it. `FindRoom` tries spots around the character and rates them by
 * `Crowding`, which looks at the goals of the others. Survivors are handled in turn, so later ones
 * already see the goals that earlier ones chose in the same frame, and two in one place don't keep
 * making the same move.
 */
#include "app/match/views/SideBySide.h"

#include "app/match/scene/GeomUtils.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/TransparentObject.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/views/MoveController.h"
#include "app/match/views/ViewsController.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/physics/CapsuleController.h"
#include "engine/scene/rendering/Camera.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>
#include <cmath>

namespace GameCore {
namespace {

using Engine::Vector3;

// Two figures closer than this crowd each other. Half of it each, in opposite directions, is just
// enough for two in the same place.
constexpr float Room = 0.8f;
constexpr float LongestWay = 0.55f;
constexpr float Speed = 1.2f;

/// To make room for anybody else would betray one whom the player can't see.
bool StandsInSight(const MoveController& view) {
    using enum Data::PlayerState;
    // `MoveController` writes 1 as the target alpha only for a character in full view, so the
    // exact comparison also rules out those fading or faint.
    return !view.playerObject()->CheckState(Stunned, Locked, Dead) && view.figure()->activeInTree() &&
        view.transparentObject->targetAlpha == 1;
}

Engine::CapsuleController& CapsuleOf(const MoveController& view) {
    return *view.viewsController->CurrentView()->capsule;
}

} // namespace

SideBySide::SideBySide(const std::vector<Engine::Handle<MoveController>>& views) {
    for (const auto& view : views) {
        if (!view->playerObject()->IsManiac()) survivors.push_back({view, {}, {}});
    }
}

void SideBySide::onFrame() {
    if (!LevelController::me()) return; // the level is disposed
    // This must come before the loop, since both `StepAside` and `Crowding` follow the handles of
    // all entries.
    std::erase_if(survivors, [](const Survivor& survivor) { return !survivor.view; });
    for (Survivor& survivor : survivors) {
        // A local player's figure stays on its character and its goal stays zero. It still counts
        // in `Crowding`, so the others make way for it.
        if (!survivor.view->playerObject()->isLocal) StepAside(survivor);
    }
}

void SideBySide::StepAside(Survivor& survivor) const {
    const MoveController& view = *survivor.view;
    survivor.goal = StandsInSight(view) ? FindRoom(survivor) : Vector3{};
    // With both at zero the figure already stands on its character: the frame in which `aside`
    // reached zero has put it there.
    if (survivor.goal == Vector3{} && survivor.aside == Vector3{}) return;

    // At 1.2 units per second the longest way of 0.55 takes a little under half a second.
    const Vector3 next = GeomUtils::MoveTo(survivor.aside, survivor.goal, Speed * clock().frameTime());
    Engine::CapsuleController& capsule = CapsuleOf(view);
    survivor.aside = capsule.works() ? capsule.TryMove(next) : next;
    // The position is set anew from the character each time, as the character may have walked on
    // since the last frame.
    view.figure()->transform().position(view.transform().position() + survivor.aside);
}

Vector3 SideBySide::FindRoom(const Survivor& survivor) const {
    const Vector3 place = survivor.view->transform().position();
    const float crowding = Crowding(survivor, place);
    // Measured at the character's own place and not at the figure's: once the others have gone,
    // the goal is zero again and the figure returns.
    if (crowding == 0) return {};

    struct Spot {
        Vector3 aside;
        float cost;
    };
    // Staying put competes as well, with no effort added to its cost.
    std::vector<Spot> spots{{{}, crowding}};
    const Vector3 right = LevelController::instance()->cameraController->dynamicCamera->transform().right();
    const Vector3 ahead = Vector3::Cross(right, Vector3::Up);
    for (const float way : {Room / 2, LongestWay}) { // half the way is enough if the other one also moves
        for (float angle = 0; angle < 360; angle += 30) {
            const float depth = std::sin(Engine::Mathf::Radians(angle));
            const Vector3 aside = (right * std::cos(Engine::Mathf::Radians(angle)) + ahead * depth) * way;
            // Of spots with equal room, the best is beside the others on the screen, and near.
            const float effort = std::abs(depth) + way + aside.Distance(survivor.goal);
            // The small weight lets room decide first. With one other survivor in the same place,
            // staying costs 0.64. A step of 0.4 to the side leaves 0.4 lacking and costs 0.16 +
            // 0.008; one of 0.55 leaves 0.25 lacking and costs 0.0625 + 0.011, so it wins. The
            // distance to the present goal is part of the effort, which keeps a figure from
            // hopping between equal spots.
            spots.push_back({aside, Crowding(survivor, place + aside) + 0.01f * effort});
        }
    }
    std::ranges::sort(spots, {}, &Spot::cost);
    const auto isFree = [&capsule = CapsuleOf(*survivor.view)](const Spot& spot) {
        // A spot counts as free if the capsule gets within 0.05 of it. The cheapest come first, so
        // the search stops at the best one that can be reached.
        return capsule.TryMove(spot.aside).Distance(spot.aside) < 0.05f;
    };
    const auto best = std::ranges::find_if(spots, isFree);
    return best == spots.end() ? Vector3{} : best->aside;
}

float SideBySide::Crowding(const Survivor& survivor, Vector3 point) const {
    float sum = 0;
    for (const Survivor& other : survivors) {
        // The survivor is told from the others by its address, so callers must pass an element of
        // `survivors`; a copy would crowd itself.
        if (&other == &survivor || !StandsInSight(*other.view)) continue;
        const Vector3 place = other.view->transform().position() + other.goal;
        const float lack = std::max(Room - point.Distance(place), 0.f);
        // Squaring makes one deep overlap worse than several slight ones: a lack of 0.4 counts
        // 0.16, two of 0.2 together only 0.08.
        sum += lack * lack;
    }
    return sum;
}

} // namespace GameCore
