/*
 * Tells the template system how to fill a LevelBehaviour. Besides its single fields it takes a
 * list of blockers, and DescribeLayerPair says how one of them is read: a set of layers together
 * with the kind of obstacle they stand for.
 */
#include "app/client/match/LevelBehaviour.h"

#include "app/client/views/Steps.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {
namespace {

Engine::Describe<ClientRaycaster::LayerPair> DescribeLayerPair() {
    using enum Common::Game::PhysicsLayers;
    // The quoted kinds are what a template has to write, including the spelling "ThorwableBlock".
    return Engine::Describe<ClientRaycaster::LayerPair>()
        .Field("layers", &ClientRaycaster::LayerPair::LayerMask)
        .Field(
            "kind",
            &ClientRaycaster::LayerPair::PhysicsLayer,
            {{"Walls", Walls},
             {"Doors", Doors},
             {"Obstacles", Obstacles},
             {"WallsTransparent", WallsTransparent},
             {"DoorsTransparent", DoorsTransparent},
             {"ThorwableBlock", ThorwableBlock}});
}

} // namespace

// Templates refer to these keys, so renaming one means changing the templates that use it.
const Engine::FieldTable LevelBehaviour::fields = Engine::Describe<LevelBehaviour>("LevelBehaviour")
    .Field("steps", &LevelBehaviour::steps)
    .Field("drop", &LevelBehaviour::drop)
    .Field("doorOpenTime", &LevelBehaviour::doorOpenTime)
    .Records("blocker", &LevelBehaviour::blockers, DescribeLayerPair());

} // namespace GameCore
