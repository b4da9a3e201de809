/*
 * Turns the type in a creation record into a new match object, by one switch with a case for each
 * class. The caller gets it as the common base GameInstance and works on through that. An added
 * type needs its own case, or it falls to the default and yields no object.
 */
#include "simulation/replication/GameInstanceFactory.h"

#include "engine/core/Make.h"
#include "messages/events.pb.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/DropObject.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Data {

std::shared_ptr<GameInstance> GameInstanceFactory::Create(const Events::GameInstanceCreateInfo& info) {
    switch (info.instancetype()) {
    case Events::Player:
        return Engine::Make<PlayerObject>();
    case Events::Generator:
        return Engine::Make<Generator>();
    case Events::Door:
        return Engine::Make<Door>();
    case Events::Gate:
        return Engine::Make<Gate>();
    case Events::Exit:
        return Engine::Make<Exit>();
    case Events::Cage:
        return Engine::Make<Cage>();
    case Events::Drop:
        return Engine::Make<DropObject>();
    default:
        return nullptr;
    }
}

} // namespace GameCore::Data
