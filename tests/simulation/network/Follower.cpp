/*
 * Plays the client's side of a match: a start message builds a level of its own from the standard
 * arena, updates then change it, and ticks move its timer. Instance ids are the same on both ends,
 * which is how Find gets from an object of the host to the copy here.
 */
#include "simulation/network/Follower.h"

#include "engine/core/Make.h"
#include "messages/Encoding.h"
#include "messages/events.pb.h"
#include "simulation/Arena.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/match/AStarCarrier.h"
#include "simulation/network/Following.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelData.h"

namespace GameCore::Testing {

void Follower::Receive(std::uint8_t code, std::string_view bytes) {
    using namespace Multiplayer::PhotonMessage;
    if (code == GAME_START) Start(Messages::Parse<Events::StartGameMessage>(bytes));
    // Needs the level that a start message makes, so one must have come first. Other codes are
    // ignored.
    if (code == GAME_UPDATE_STATE) followed->ApplyUpdate(Messages::Parse<Events::UpdateStateMessage>(bytes));
}

void Follower::Start(const Events::StartGameMessage& message) {
    // Cleared first, because it points into the level that the next line lets go; if the start
    // then throws, HasStarted stays false.
    local = nullptr;
    followed = Engine::Make<Data::Level>();
    followed->GameHost = &host;
    followed->random = Tools::GameRandom(static_cast<std::uint64_t>(userId));
    local = &Common::Game::Multiplayer::Following::Start(*followed, message, Arena().MakeLevelData(), userId);

    // Baked once and shared by all followers.
    static const std::string graph = Arena().BakeGraph();
    followed->pathfinding = std::make_shared<Common::Game::AStarCarrier>(followed->scheduler, graph, "{}");
}

void Follower::Tick() {
    if (!HasStarted()) return;
    followed->timer.Tick();
    // Only the host times a gate's swing, but the autopilot waits for it.
    for (Data::Gate* gate : followed->gates()) {
        if (gate->opened->value())
            gate->openTimer.value(gate->openTimer.value() - followed->timer.deltaTime());
    }
}

void Follower::StartAutopilot() {
    Data::PlayerData& record = *local->playerData();
    record.aiLevel = 5;
    record.aiRole = record.IsManiac() ? Data::AIRole::Maniac : Data::AIRole::Engineer;
    local->playerAI->Start();
}

Data::GameInstance& Follower::Find(const Data::GameInstance& original) const {
    return *followed->GetTarget(original.instanceId);
}

} // namespace GameCore::Testing
