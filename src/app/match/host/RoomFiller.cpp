/*
 * Fills a room with the local player and bots, one seat at a time. `Fill` seats up to three bots
 * at once, then the local player, then one bot after each random delay until the simulation
 * reports a full room. Every seat goes through `Seat`, which keeps the lobby's slots and the
 * simulation's room in step.
 */
#include "app/match/host/RoomFiller.h"

#include "app/match/host/MatchChoices.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/host/Usernames.h"
#include "config/Config.h"
#include "engine/core/Log.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/FrameClock.h"
#include "simulation/match/Simulation.h"
#include "simulation/rooms/LobbyBot.h"
#include "tools/Extensions.h"

#include <algorithm>

namespace GameCore {
namespace {

using Tools::Extensions::SharedRandom;

constexpr int LastActorNr = 5;
constexpr float ShortestJoinDelay = 1.5f;
constexpr float LongestJoinDelay = 7;

float NextJoinDelay() {
    // A random value of 0.5 gives 1.5 + 0.5 * 5.5 = 4.25 seconds.
    return Engine::Mathf::Lerp(
        ShortestJoinDelay, LongestJoinDelay, static_cast<float>(SharedRandom().NextDouble()));
}

/// The level of the local character, or one below.
int LevelNear(int playerLevel) {
    const int lowest = std::max(playerLevel - 1, 1);
    const int highest = std::min(playerLevel, static_cast<int>(Data::Config::Inst().CharacterLevels.size()));
    // The upper bound is exclusive: at level 7 of 10 this draws from 6 and 7, and at level 1 it
    // gives 1.
    return lowest > highest ? lowest : SharedRandom().Next(lowest, highest + 1);
}

} // namespace

Engine::Routine RoomFiller::Fill(std::shared_ptr<Data::PlayerData> local) {
    SeatEarlyBots(*local);
    Seat(local);
    while (!simulation.CheckRoom()) {
        // `Hurry` cuts the current delay short at the next fixed step and skips the later ones.
        for (float delay = NextJoinDelay(); delay > 0 && !skipJoinDelay;
             delay -= Engine::FrameClock::FixedStepSeconds) {
            co_yield Engine::FixedStep{};
        }
        SeatBot(NextBotRole(*local), *local);
    }
    LogBots();
}

void RoomFiller::SeatEarlyBots(const Data::PlayerData& local) {
    // Gives 0, 1 or 2, so a survivor's seat is left for the local player.
    const int survivors = SharedRandom().Next(3);
    if (SharedRandom().Next(2) == 1 && NeedsManiac(local)) SeatBot(Data::Role::Maniac, local);
    for (int i = 0; i < survivors; ++i) SeatBot(Data::Role::Survivor, local);
}

Data::Role RoomFiller::NextBotRole(const Data::PlayerData& local) const {
    // Two draws in three favour the maniac. Bots are numbered 2 to 5, so if 2, 3 and 4 became
    // survivors beside a local survivor, 5 has to be the maniac.
    const bool isManiacsTurn = nextActorNr == LastActorNr || SharedRandom().Next(3) >= 1;
    return isManiacsTurn && NeedsManiac(local) ? Data::Role::Maniac : Data::Role::Survivor;
}

bool RoomFiller::NeedsManiac(const Data::PlayerData& local) const {
    return !local.IsManiac() && simulation.CheckRoom(Data::Role::Maniac);
}

void RoomFiller::SeatBot(Data::Role role, const Data::PlayerData& local) {
    const auto bot = GameSimulation::Core::Lobby::LobbyBot::CreateBot(
        role,
        LevelNear(local.level),
        nextActorNr++,
        Tools::Extensions::Random(carrier.object()->Get<Usernames>()->names),
        MatchChoices::GetBotLevel(local.IsManiac(), role == Data::Role::Maniac));
    // Keeps the ids distinct, as `FillSlot` ignores an id that is already seated. For a local id
    // of 100, bots 2 to 5 get 103 to 106.
    bot->userId = local.userId + bot->actorNr + 1;
    Seat(bot);
}

void RoomFiller::Seat(const std::shared_ptr<Data::PlayerData>& player) {
    carrier.FillSlot(player);
    simulation.JoinRoom(player);
}

void RoomFiller::LogBots() const {
    std::string line;
    for (const auto& player : simulation.GetPlayers()) {
        if (player->isBot) line += Engine::Format("{0} ai: {1}; ", player->username, player->aiLevel);
    }
    Engine::LogInfo(line);
}

} // namespace GameCore
