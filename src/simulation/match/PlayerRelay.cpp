#include "simulation/match/PlayerRelay.h"

#include "reactive/operators/Map.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::Multiplayer {
namespace {

constexpr std::uint32_t MaxGoodRtt = 299;

} // namespace

PlayerRelay::PlayerRelay(PlayerObject& owner)
    : badConnection(Map(RTT, [](std::uint32_t rtt) { return rtt > MaxGoodRtt; })), player(&owner) {}

void PlayerRelay::AddEmotionInput(std::int32_t emotion) { player->ShowEmotion(emotion); }

void PlayerRelay::Dispose() { RTT.Dispose(); }

} // namespace GameCore::Common::Game::Multiplayer
