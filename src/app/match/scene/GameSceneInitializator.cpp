/*
 * Describes to the scene templates a component that has no fields to fill.
 */
#include "app/match/scene/GameSceneInitializator.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable GameSceneInitializator::fields =
    Engine::Describe<GameSceneInitializator>("GameSceneInitializator");

} // namespace GameCore
