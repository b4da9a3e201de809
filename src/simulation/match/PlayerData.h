#pragma once

#include "config/AIRole.h"
#include "config/Role.h"
#include "tools/serialization/ByteSerializer.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Events {
class PlayerDataInfo;
}
namespace google::protobuf::io {
class CodedOutputStream;
}

namespace GameCore::Data {

/// A slot of the equipment that a player brings into a match.
struct ItemSlot {
    std::int32_t item = 0; ///< id
    std::int32_t count = 0;
    std::int32_t level = 0;
    bool unlimited = false; ///< isn't used up
};

enum class PlayerReadyState { NotReady, LobbyReady, GameReady };

/// One participant of a match. Only the fields marked "sent" are replicated.
struct PlayerData {
    std::string token;
    std::int32_t actorNr = 0;     ///< sent; the player's number in its room
    std::int64_t userId = 0;      ///< sent
    std::string username;         ///< sent
    std::int32_t characterId = 0; ///< sent
    std::int32_t league = 0;      ///< sent
    std::int32_t level = 0;       ///< sent
    std::int32_t skillLevel = 0;  ///< sent; the steps of the character's skill tree that it has
    std::int32_t slots = 0;       ///< sent; for items
    std::int32_t goldLimit = 100; ///< the most gold that it can gain in the match
    bool IsEndedGame = false;
    bool hasGoldenLockpick = false;
    std::vector<ItemSlot> items;
    bool isBot = false;
    PlayerReadyState ready = PlayerReadyState::NotReady;
    bool active = false; ///< still in play
    bool isLeaver = false;
    AIRole aiRole = AIRole::Maniac;
    std::int32_t aiLevel = 0;

    /// The role of the character, which must be configured.
    Role role() const;
    bool IsManiac() const { return role() == Role::Maniac; }
    std::int32_t MatchmakingRating() const { return league; }

    std::string Serialize() const;
    void Serialize(google::protobuf::io::CodedOutputStream& output) const;
    /// Reads the replicated fields. Invalid bytes throw a std::runtime_error.
    void Deserialize(std::string_view bytes);
    void Deserialize(const Events::PlayerDataInfo& info);
};

std::string ToText(const PlayerData& player);

} // namespace GameCore::Data

/// Reads the whole buffer, whatever the offset. A null record can't be written.
template <>
struct GameCore::Tools::Serialization::ByteSerializer<std::shared_ptr<GameCore::Data::PlayerData>> {
    using Value = std::shared_ptr<Data::PlayerData>;
    static std::string Serialize(const Value& value);
    static Decoded<Value> Deserialize(std::string_view data, std::size_t offset);
};
