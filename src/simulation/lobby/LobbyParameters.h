/*
 * Fixes the lobby's limits on waiting, rating and ping as compile-time constants, inline so that
 * the files that include them share one definition of each.
 */
#pragma once

#include <cstdint>

namespace GameSimulation::Core::Lobby::LobbyParameters {

// Seconds.
inline constexpr float WaitingTime = 120;
inline constexpr float TimeBeforeExpandSearchRange = 5;
inline constexpr float TimeToSendMessages = 0.5f;
inline constexpr float TimeToStartGame = 2;

// Ratings.
inline constexpr std::int32_t RangeExpansion = 1;
inline constexpr std::int32_t MaxOfRangeExpansion = 3;
inline constexpr std::int32_t MinRating = 1;
inline constexpr std::int32_t MaxRating = 30;

// How a player is to watch its ping.
inline constexpr std::int32_t MaxAveragePing = 300;
// An integer, unlike the times above: 2.5 written here would become 2.
inline constexpr std::int32_t TimeToPingMonitoring = 2;
inline constexpr std::int32_t CapasityOfPingsLinkedList = 5;
inline constexpr std::int32_t MaxCountOfExceeding = 5;

} // namespace GameSimulation::Core::Lobby::LobbyParameters
