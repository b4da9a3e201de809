/*
 * Tests the reading and writing of the protobuf wire format. A table shows that many valid forms
 * of the same content are read, and that one form is written. Broken bytes must be refused without
 * touching the target message. A randomised test then takes every class from AllMessages through
 * bytes, message and text, damages the bytes and checks that whatever still reads can be written
 * and read again.
 */
#include "messages/Encoding.h"

#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "messages/Contents.h"
#include "messages/MessageText.h"
#include "messages/Schemas.h"
#include "messages/clientProtocol.pb.h"
#include "messages/events.pb.h"
#include "messages/serverProtocol.pb.h"

#include <gmock/gmock.h>
#include <sstream>

namespace Messages {
namespace {

using namespace GameCore::Net;
using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using testing::HasSubstr;

// Reads pairs of digits between spaces until the input ends, so "08 ff" gives two bytes and an
// empty string none.
std::string FromHex(const std::string& hex) {
    std::istringstream in(hex);
    std::string bytes;
    for (int byte = 0; in >> std::hex >> byte;) bytes += static_cast<char>(byte);
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    std::string hex;
    for (const unsigned char byte : bytes) {
        if (!hex.empty()) hex += ' ';
        // The upper four bits come first: 0x1a gives '1', then 'a'.
        hex += "0123456789abcdef"[byte >> 4];
        hex += "0123456789abcdef"[byte & 15];
    }
    return hex;
}

TEST(Encoding, ReadsAllFormsAndWritesOne) {
    const auto& player = Events::PlayerDataInfo::default_instance();
    const auto& update = Events::GameInstanceUpdateInfo::default_instance();
    const auto& event = Events::GameEventInfo::default_instance();
    const auto& answer = Rest::StateMain::default_instance();
    const auto& stats = Rest::Server::Game::MatchStats::default_instance();
    const auto& character = Rest::Server::GameConfig::Character::default_instance();
    // A tag holds the field number times 8 plus the wire type: 3a is 58 = 7 * 8 + 2, field 7 with
    // a length, and 38 is the same field as a plain number. Hence both spell the list of items,
    // packed and unpacked.
    const struct {
        const char* what;
        const Message& type;
        std::string read, text, written;
    } cases[] = {
        {"nothing", player, "", "{ }", ""},
        {"written defaults", player, "08 00 1a 00 3a 00", "{ }", ""},
        {"a packed list", player, "3a 02 01 02", R"({ "items": [ 1, 2 ] })", "3a 02 01 02"},
        {"an unpacked list", player, "38 01 38 02", R"({ "items": [ 1, 2 ] })", "3a 02 01 02"},
        {"both, mixed",
         player,
         "38 01 3a 02 02 03 38 04",
         R"({ "items": [ 1, 2, 3, 4 ] })",
         "3a 04 01 02 03 04"},
        {"a field that came twice",
         player,
         "30 05 08 01 08 02",
         R"({ "actor": 2, "level": 5 })",
         "08 02 30 05"},
        {"an absent and an empty message", answer, "32 00", R"({ "payResult": { } })", "32 00"},
        {"a message in two pieces",
         answer,
         "32 02 08 01 32 02 18 01",
         R"({ "payResult": { "paymentId": "1", "success": true } })",
         "32 04 08 01 18 01"},
        {"an empty value in a map", update, "1a 02 08 03", R"({ "data": { "3": "" } })", "1a 02 08 03"},
        {"an empty entry", update, "1a 00", R"({ "data": { "0": "" } })", "1a 00"},
        {"a key that came twice",
         update,
         "1a 05 08 07 12 01 61 1a 05 08 03 12 01 62 1a 05 08 07 12 01 63",
         R"({ "data": { "7": "Yw==", "3": "Yg==" } })",
         "1a 05 08 07 12 01 63 1a 05 08 03 12 01 62"},
        {"unknown fields, one of them in an entry",
         update,
         "08 05 78 01 7b 08 01 7c 1a 04 08 03 18 01",
         R"({ "instanceId": 5, "data": { "3": "" } })",
         "08 05 1a 02 08 03"},
        {"a known number with another wire type",
         update,
         "0a 01 61 15 00 00 00 00 10 01",
         R"({ "mask": 1 })",
         "10 01"},
        {"an unnamed value", event, "10 2a", R"({ "eventType": 42 })", "10 2a"},
        {"a negative zero", stats, "15 00 00 00 80 18 01", R"({ "manLevel": 1 })", "18 01"},
        {"a negative zero in a map",
         character,
         "12 07 08 05 15 00 00 00 80",
         R"({ "basicProperties": { "5": -0 } })",
         "12 02 08 05"},
        {"NaN", stats, "15 00 00 c0 7f", R"({ "survLevel": "NaN" })", "15 00 00 c0 7f"},
    };
    for (const auto& [what, type, read, text, written] : cases) {
        SCOPED_TRACE(what);
        // New creates an empty message of the same class as the default instance, and the caller
        // owns it.
        const std::unique_ptr<Message> message(type.New());
        Parse(*message, FromHex(read));
        EXPECT_EQ(ToText(*message), text);
        // Text and bytes are checked apart because they can differ: a negative zero in a map still
        // shows in the text, while the written entry has just its key.
        EXPECT_EQ(ToHex(Encode(*message)), written);
    }
}

TEST(Encoding, WritesNoNegativeZero) {
    Rest::Server::Game::MatchStats stats;
    // Set in memory and not parsed, so it is the writer that has to leave it out.
    stats.set_survlevel(-0.0f);
    stats.set_manlevel(1);
    EXPECT_EQ(ToHex(Encode(stats)), "18 01");
}

TEST(Encoding, RefusesBrokenBytesWhole) {
    std::string nested;
    // A reader that calls itself for each group without a limit would exhaust the stack here.
    for (int depth = 0; depth < 100'000; ++depth) nested += "\x7b"; // opens group 15
    const struct {
        const char* what;
        std::string bytes;
    } cases[] = {
        {"a tag alone", FromHex("08 01 10")},
        {"an endless number", FromHex("08 ff ff ff ff ff ff ff ff ff ff ff 01")},
        {"a length beyond the end", FromHex("08 01 1a 05 61")},
        {"a huge length", FromHex("1a ff ff ff ff 07")},
        {"a length below zero", FromHex("1a ff ff ff ff ff ff ff ff ff 01")},
        {"field 0", FromHex("00 01")},
        {"an unknown wire type", FromHex("0f")},
        {"the end of no group", FromHex("08 01 0c")},
        {"deep nesting", nested},
    };
    Events::PlayerDataInfo player;
    // This level must survive every refusal. Several inputs start with the valid field 08 01, so a
    // reader that filled the message as it went would be caught with an actor in the text.
    player.set_level(7);
    for (const auto& [what, bytes] : cases) {
        EXPECT_THROW(Parse(player, bytes), std::runtime_error) << what;
        EXPECT_EQ(ToText(player), R"({ "level": 7 })") << what;
    }

    try {
        // Field 3 with a text of one byte, ff, which never occurs in UTF-8. The error has to name
        // the class as well as the reason.
        Parse<Events::PlayerDataInfo>(FromHex("1a 01 ff"));
        ADD_FAILURE() << "took bytes that are no text";
    } catch (const std::runtime_error& error) {
        EXPECT_THAT(error.what(), HasSubstr("Events.PlayerDataInfo"));
        EXPECT_THAT(error.what(), HasSubstr("invalid UTF-8"));
    }
}

/// Some valid bytes of a message class, with lists in both forms and keys that come twice.
std::string RandomBytes(const Descriptor& type, Engine::Random& random) {
    // Calls itself for message fields. Maps need no case of their own, because a descriptor
    // presents them as repeated entry messages.
    std::string bytes;
    const auto write = [&](std::uint64_t number) {
        // Writes seven bits at a time, the lowest first, with the top bit set on all bytes but the
        // last: 300 becomes ac 02.
        for (; number > 127; number >>= 7) bytes += static_cast<char>(number | 128);
        bytes += static_cast<char>(number);
    };
    const auto writeText = [&](const std::string& text) {
        write(text.size());
        bytes += text;
    };
    for (int i = 0; i < type.field_count(); ++i) {
        const FieldDescriptor& field = *type.field(i);
        // The low three bits stay free for the wire type: 0 for a plain number, 2 for a length and
        // its bytes, 5 for four bytes.
        const auto tag = static_cast<std::uint64_t>(field.number()) << 3;
        // A field comes up to three times, whether it is a list or not, so absent and overwritten
        // fields both occur.
        for (int n = random.Next(4); n > 0; --n) {
            // At most 99 << 23, about 830 million, which fits 32 bits. The random shift mixes
            // short and long encodings.
            const std::int32_t number = random.Next(100) << random.Next(24);
            if (field.cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE) {
                write(tag | 2);
                writeText(RandomBytes(*field.message_type(), random));
            } else if (field.cpp_type() == FieldDescriptor::CPPTYPE_STRING) {
                write(tag | 2);
                // One character below 128, repeated, is valid UTF-8, so such a text is never a
                // reason for refusal.
                writeText(std::string(
                    static_cast<std::size_t>(random.Next(5)), static_cast<char>(random.Next(128))));
            } else if (field.cpp_type() == FieldDescriptor::CPPTYPE_FLOAT) {
                write(tag | 5);
                // A number of 0 gives -0.0 here, so negative zeros get tested as well.
                const float value = static_cast<float>(number) / -8;
                // Copies the float as it lies in memory, which matches the wire format on a
                // little-endian machine.
                bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
            } else {
                write(tag);
                // A negative number is extended to 64 bits and so takes ten bytes, as protobuf
                // writes negative integers.
                write(static_cast<std::uint64_t>(random.Next(2) ? number : -number));
            }
        }
    }
    return bytes;
}

TEST(Encoding, KeepsWhatAnyMessageHoldsAndSurvivesDamage) {
    // A fixed seed makes a failure repeatable.
    Engine::Random random(1);
    int refused = 0, taken = 0;
    for (const Descriptor* type : AllMessages()) {
        SCOPED_TRACE(type->full_name());
        const auto& prototype = *google::protobuf::MessageFactory::generated_factory()->GetPrototype(type);
        for (int round = 0; round < 20; ++round) {
            const std::unique_ptr<Message> message(prototype.New()), again(prototype.New());
            std::string bytes = RandomBytes(*type, random);
            Parse(*message, bytes);
            // The first pass starts from undamaged bytes, so Parse must not throw, and a message
            // read back from its own encoding must be equal in content and hash.
            Parse(*again, Encode(*message));
            ASSERT_TRUE(Equal(*message, *again)) << ToText(*message) << "\n" << ToText(*again);
            ASSERT_EQ(Hash(*message), Hash(*again));
            ASSERT_NO_THROW(Engine::ParseJson(ToText(*message), type->name()));

            // What still reads after some damage must be a sound message too.
            for (int n = random.Next(1, 4); n > 0 && !bytes.empty(); --n) {
                // The place is within the bytes, and the loop stops once a cut has left none, so
                // there is always a byte to change.
                const auto place = static_cast<std::size_t>(random.Next(static_cast<int>(bytes.size())));
                if (random.Next(4) == 0)
                    bytes.resize(place);
                else
                    bytes[place] = static_cast<char>(random.Next(256));
            }
            try {
                // The message still holds the content of the undamaged bytes, which parsing has to
                // replace and not add to.
                Parse(*message, bytes);
                ++taken;
            } catch (const std::runtime_error&) {
                ++refused;
                continue;
            }
            const std::string written = Encode(*message);
            Parse(*again, written);
            // Compares bytes and not messages, since damage can turn a float into NaN, which Equal
            // holds to differ from itself.
            ASSERT_EQ(ToHex(Encode(*again)), ToHex(written));
        }
    }
    // Both outcomes must be frequent; if nearly all damage were refused, or nearly none, the loop
    // would prove little.
    EXPECT_GT(refused, 100);
    EXPECT_GT(taken, 100);
}

} // namespace
} // namespace Messages
