/*
 * Turns a player's data into the bytes of a protobuf message and back, and into readable text. The
 * serializer at the end does the same for a shared pointer by calling the member functions. Only
 * the eight fields of the message travel; the items, for one, don't.
 */
#include "simulation/match/PlayerData.h"

#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "messages/Encoding.h"
#include "messages/events.pb.h"

#include <google/protobuf/io/coded_stream.h>
#include <stdexcept>

namespace GameCore::Data {

// Looked up on each call, so it follows characterId when Deserialize replaces it.
Role PlayerData::role() const { return Config::Inst().Characters[characterId].role; }

std::string PlayerData::Serialize() const {
    Events::PlayerDataInfo info;
    info.set_actor(actorNr);
    info.set_userid(userId);
    info.set_username(username);
    info.set_characterid(characterId);
    // `league` travels as the rank; Deserialize must keep the same pairing.
    info.set_rank(league);
    info.set_level(level);
    info.set_skilllevel(skillLevel);
    info.set_slots(slots);
    return Messages::Encode(info);
}

void PlayerData::Serialize(google::protobuf::io::CodedOutputStream& output) const {
    // WriteString adds no length, so a caller whose reader needs to know where the data ends must
    // write it first.
    output.WriteString(Serialize());
}

void PlayerData::Deserialize(std::string_view bytes) {
    Deserialize(Messages::Parse<Events::PlayerDataInfo>(bytes));
}

// Overwrites the eight fields and leaves the others as they were. A field that is absent from the
// message arrives as its default, not as the old value.
void PlayerData::Deserialize(const Events::PlayerDataInfo& info) {
    actorNr = info.actor();
    userId = info.userid();
    username = info.username();
    characterId = info.characterid();
    league = info.rank();
    level = info.level();
    skillLevel = info.skilllevel();
    slots = info.slots();
}

std::string ToText(const PlayerData& player) {
    std::string text = Engine::Format(
        "PlayerData\nuserId: {0}\nusername: {1}\nactorNr: {2}\ncharacterId: {3}\nitems: {4}\n",
        player.userId,
        player.username,
        player.actorNr,
        player.characterId,
        player.items.size());
    for (const ItemSlot& slot : player.items) text += Engine::Format("{0}: {1}\n", slot.item, slot.count);
    return text;
}

} // namespace GameCore::Data

namespace GameCore::Tools::Serialization {

using PlayerForm = ByteSerializer<std::shared_ptr<Data::PlayerData>>;

std::string PlayerForm::Serialize(const Value& value) {
    if (!value) throw std::logic_error("A player's data must be set before it is sent");
    return value->Serialize();
}

// Reads the whole of `data` as one player. The offset isn't used as a starting point, but handed
// back unchanged.
Decoded<PlayerForm::Value> PlayerForm::Deserialize(std::string_view data, std::size_t offset) {
    auto player = std::make_shared<Data::PlayerData>();
    player->Deserialize(data);
    return {std::move(player), offset};
}

} // namespace GameCore::Tools::Serialization
