/*
 * Keeps a pool of footprints: a new step takes a free mark or a fresh instance, and the visibility
 * check and the clearing go through the whole pool.
 */
#include "app/match/views/Steps.h"

#include "app/common/prefabs/PrefabObject.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/StepPoolObject.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/players/Step.h"

#include <algorithm>

namespace GameCore {

const Engine::FieldTable Steps::fields = Engine::Describe<Steps>("Steps");

void Steps::CreateStep(const std::shared_ptr<Data::Step>& step) {
    if (step->time > 0) FromPool().Show(step);
}

void Steps::CheckVisibility() {
    for (const auto& mark : pool) mark->CheckVisibility(*LevelController::me());
}

void Steps::Clear() {
    for (const auto& mark : pool) mark->Unlock();
}

// Returns the first mark without a step. The pool grows when no mark is free and isn't shrunk, so
// its size is the highest number of marks in use at once.
StepPoolObject& Steps::FromPool() {
    const auto unused = std::ranges::find_if(pool, [](const auto& mark) { return !mark->inUse(); });
    if (unused != pool.end()) return **unused;
    return *pool.emplace_back(
        UI::PrefabObject::InstantiatePrefab("Footprint", object())->Get<StepPoolObject>());
}

} // namespace GameCore
