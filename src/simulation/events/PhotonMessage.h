#pragma once

#include <cstdint>

/// The codes of the messages on the channels of the lobby and the match.
namespace GameCore::Multiplayer::PhotonMessage {

// From the host or the lobby to the players.
inline constexpr std::uint8_t SERVER_REBOOT_SOON = 100;
inline constexpr std::uint8_t SERVER_APPLICATION_UPDATE_REQUIRED = 101;
inline constexpr std::uint8_t SERVER_CUSTOM_MESSAGE = 150;
inline constexpr std::uint8_t LOBBY_UPDATE_ROOM = 1;
inline constexpr std::uint8_t LOBBY_JOIN_ROOM = 2;
inline constexpr std::uint8_t LOBBY_LEAVE_ROOM = 3;
inline constexpr std::uint8_t LOBBY_PLAYER_JOINED = 4;
inline constexpr std::uint8_t GAME_START = 1;
inline constexpr std::uint8_t GAME_UPDATE_STATE = 2;
inline constexpr std::uint8_t GAME_END = 3;

// From a player.
inline constexpr std::uint8_t PLAYER_LEAVE_LOBBY = 1;
inline constexpr std::uint8_t PLAYER_START_GAME = 2;
inline constexpr std::uint8_t PLAYER_JOIN_LOBBY = 3;
inline constexpr std::uint8_t PLAYER_READY = 101;
inline constexpr std::uint8_t PLAYER_MOVE_INPUT = 102;
inline constexpr std::uint8_t PLAYER_USE_ABILITY_INPUT = 103;
inline constexpr std::uint8_t PLAYER_CANCEL_ABILITY_INPUT = 104;
inline constexpr std::uint8_t PLAYER_END_GAME = 105;
inline constexpr std::uint8_t PLAYER_INSPECT_PLAYER_INPUT = 106;
inline constexpr std::uint8_t PLAYER_FORCE_UPDATE = 107;
inline constexpr std::uint8_t PLAYER_EMOTION_INPUT = 108;

} // namespace GameCore::Multiplayer::PhotonMessage
