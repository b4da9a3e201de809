/*
 * Checks what a player's record sends over the wire, how it reads as text, and where its role
 * comes from. Serialize writes a selection of the fields, and Deserialize fills another record
 * from those bytes, so comparing both sides shows what stays behind. The last test covers the set
 * operations on role flags.
 */
#include "simulation/match/PlayerData.h"

#include "config/FreshConfig.h"
#include "config/Role.h"
#include "messages/Encoding.h"
#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"
#include "messages/events.pb.h"

#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <gtest/gtest.h>
#include <stdexcept>

namespace GameCore::Data {
namespace {

TEST(PlayerData, SendsWhatOthersMayKnow) {
    PlayerData sent;
    sent.token = "secret";
    sent.actorNr = 1;
    // Too large for 32 bits, so the round trip also shows that the id isn't cut short.
    sent.userId = 1'000'000'000'000;
    sent.username = "Ann";
    sent.characterId = 102;
    sent.league = 7;
    sent.level = 30;
    sent.skillLevel = 5;
    sent.slots = 3;
    sent.goldLimit = 8;
    sent.items = {{.item = 2, .count = 4}};
    const std::string bytes = sent.Serialize();
    // The league travels in the field called rank.
    EXPECT_EQ(Messages::Parse<Events::PlayerDataInfo>(bytes).rank(), 7);
    EXPECT_EQ(bytes.find("secret"), std::string::npos);

    std::string written;
    {
        google::protobuf::io::StringOutputStream stream(&written);
        google::protobuf::io::CodedOutputStream output(&stream);
        // Both streams have to be destroyed before the string is read, because their destructors
        // give back unused buffer space; until then it may have surplus bytes at its end.
        sent.Serialize(output);
    }
    EXPECT_EQ(written, bytes);

    PlayerData received;
    received.Deserialize(bytes);
    EXPECT_EQ(received.Serialize(), bytes);
    EXPECT_EQ(received.league, 7);
    // The 8 of the sender isn't transmitted, so the receiver keeps its own 100. The items are left
    // out in the same way.
    EXPECT_EQ(received.goldLimit, 100);
    EXPECT_TRUE(received.items.empty());

    // A lone 0xFF announces a further byte that never comes. Parsing fails, and the record must
    // keep its earlier contents.
    EXPECT_THROW(received.Deserialize("\xFF"), std::runtime_error);
    EXPECT_EQ(received.Serialize(), bytes);
}

TEST(PlayerData, IsDescribedWithItsItems) {
    PlayerData player;
    player.actorNr = 1;
    player.userId = 42;
    player.username = "Ann";
    player.characterId = 102;
    player.items = {{.item = 2, .count = 4}, {}};
    EXPECT_EQ(
        ToText(player),
        "PlayerData\nuserId: 42\nusername: Ann\nactorNr: 1\ncharacterId: 102\nitems: 2\n2: 4\n0: 0\n");
}

TEST(PlayerData, HasTheRoleOfItsCharacter) {
    const FreshConfig fresh;
    Net::Rest::GameConfig config;
    Net::Rest::GameConfig::Character maniac;
    maniac.set_role(Net::Rest::GameConfig::Maniac);
    Messages::Add(*config.mutable_characters(), 101, maniac);
    Config::OnSync(&config);

    PlayerData player;
    player.characterId = 101;
    // The record stores just the character id, so the synced config has to know character 101 as a
    // maniac.
    EXPECT_TRUE(player.IsManiac());
}

TEST(RoleFlags, ContainOthers) {
    EXPECT_EQ(ToFlag(Role::Maniac), RoleFlags::Maniac);
    // Is asks whether the first set lies within the second, so None is within any role. Contains
    // takes its arguments the other way round, with the larger set first.
    EXPECT_TRUE(Is(RoleFlags::Survivor, RoleFlags::All));
    EXPECT_FALSE(Is(RoleFlags::All, RoleFlags::Survivor));
    EXPECT_TRUE(Is(RoleFlags::None, RoleFlags::Maniac));
    EXPECT_TRUE(Contains(RoleFlags::All, RoleFlags::Maniac));
}

} // namespace
} // namespace GameCore::Data
