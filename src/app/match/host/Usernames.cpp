/*
 * Registers the component's list of bot names as the template field `names`.
 */
#include "app/match/host/Usernames.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable Usernames::fields =
    Engine::Describe<Usernames>("Usernames").Field("names", &Usernames::names);

} // namespace GameCore
