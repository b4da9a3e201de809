/*
 * Describes the exit view's fields for templates and gives a simulation exit the spawn data of the
 * scene.
 */
#include "app/match/objects/ExitController.h"

#include "engine/scene/templates/Describe.h"
#include "simulation/objects/Exit.h"

namespace GameCore {

const Engine::FieldTable ExitController::fields =
    Engine::Describe<ExitController>("ExitController").Extends(MapObjectController::fields);

void ExitController::exit(Data::Exit& v) { AdoptSpawnPoint(v); }

} // namespace GameCore
