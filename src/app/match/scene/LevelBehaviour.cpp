#include "app/match/scene/LevelBehaviour.h"

#include "app/match/views/Steps.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

// clang-format off
const Engine::FieldTable LevelBehaviour::fields = Engine::Describe<LevelBehaviour>("LevelBehaviour")
    .Field("steps", &LevelBehaviour::steps)
    .Field("drop", &LevelBehaviour::drop)
    .Field("doorOpenTime", &LevelBehaviour::doorOpenTime);
// clang-format on

} // namespace GameCore
