/*
 * Lets templates set the delay after which an object is destroyed.
 */
#include "app/match/objects/TimerDelite.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable TimerDelite::fields =
    Engine::Describe<TimerDelite>("TimerDelite").Field("timeToDestroy", &TimerDelite::timeToDestroy);

} // namespace GameCore
