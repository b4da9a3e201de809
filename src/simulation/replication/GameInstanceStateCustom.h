/*
 * Sends a game value through two converters: one makes the small packet value that is serialised,
 * the other turns a received one back. GameInstanceState calls both overrides, when it sends and
 * when it receives. No precision function is passed to it, so ShouldSend holds back no change.
 */
#pragma once

#include "simulation/replication/GameInstanceState.h"

#include <functional>
#include <utility>

namespace GameCore::Data {

/// A replicated value of the game, such as a player, that travels as a small TPacket, such as its number.
template <class TGame, Tools::Serialization::HasByteForm TPacket>
class GameInstanceStateCustom : public GameInstanceState<TGame> {
public:
    using GameToPacketConverter = std::function<TPacket(const TGame&)>;
    using PacketToGameConverter = std::function<TGame(TPacket)>;

    GameInstanceStateCustom(GameToPacketConverter toPacket, PacketToGameConverter toGame)
        : GameInstanceStateCustom(TGame(), std::move(toPacket), std::move(toGame)) {}
    GameInstanceStateCustom(TGame initial, GameToPacketConverter toPacket, PacketToGameConverter toGame)
        : GameInstanceState<TGame>(std::move(initial)), gameToPacketConverter(std::move(toPacket)),
          packetToGameConverter(std::move(toGame)) {}

    std::string SerializeValue(const TGame& v) const override {
        return Tools::Serialization::ByteSerializer<TPacket>::Serialize(gameToPacketConverter(v));
    }
    // The converter may throw, for example if a lookup fails: Deserialize, which calls this, then
    // logs it and keeps the old value.
    TGame DeserializeValue(std::string_view bytes) const override {
        return packetToGameConverter(
            Tools::Serialization::ByteSerializer<TPacket>::Deserialize(bytes, 0).value);
    }

private:
    const GameToPacketConverter gameToPacketConverter;
    const PacketToGameConverter packetToGameConverter;
};

} // namespace GameCore::Data
