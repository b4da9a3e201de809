/*
 * Tests how messages are compared, hashed and merged by their contents. Equality is tried in both
 * directions over a table of pairs, and equal messages must have equal hashes. The merge test
 * covers single values, nested messages, maps and lists in one go, then checks that a refused
 * merge changes nothing.
 */
#include "messages/Contents.h"

#include "messages/Encoding.h"
#include "messages/Entries.h"
#include "messages/MessageText.h"
#include "messages/clientProtocol.pb.h"
#include "messages/events.pb.h"
#include "messages/serverProtocol.pb.h"

#include <gtest/gtest.h>
#include <limits>

namespace Messages {
namespace {

using namespace GameCore::Net::Rest;

Server::Game::MatchStats WithLevel(float level) {
    Server::Game::MatchStats stats;
    stats.set_survlevel(level);
    return stats;
}

Events::GameInstanceUpdateInfo WithData(std::initializer_list<std::pair<int, std::string>> data) {
    Events::GameInstanceUpdateInfo update;
    for (const auto& [key, value] : data) Add(*update.mutable_data(), key, value);
    return update;
}

Events::PlayerDataInfo WithItems(std::initializer_list<int> items) {
    Events::PlayerDataInfo player;
    player.mutable_items()->Add(items.begin(), items.end());
    return player;
}

TEST(Contents, EqualByValue) {
    StateMain withEmptyUser;
    // Asking for the mutable user creates it, so the field is present though empty.
    withEmptyUser.mutable_user();
    StateUser withCharacter, withDefaultCharacter;
    withCharacter.add_characters()->set_key(3); // as parsed from an entry without a value
    // Writes the default value explicitly, which must equal the entry above that has none.
    Set(*withDefaultCharacter.mutable_characters(), 3, {});
    const float nan = std::numeric_limits<float>::quiet_NaN();
    const struct {
        const char* what;
        // The temporaries in the table live as long as the array, since they are bound to
        // reference members in the braces of an aggregate.
        const google::protobuf::Message &a, &b;
        bool equal;
    } cases[] = {
        {"classes", StateItem(), Server::StateItem(), false},
        {"zeros", WithLevel(0.0f), WithLevel(-0.0f), true},
        {"NaN", WithLevel(nan), WithLevel(nan), false},
        {"an empty and an absent message", withEmptyUser, StateMain(), false},
        {"lists in another order", WithItems({1, 2}), WithItems({2, 1}), false},
        {"lists of another length", WithItems({1, 2}), WithItems({1, 2, 0}), false},
        {"maps in another order", WithData({{1, "a"}, {2, "b"}}), WithData({{2, "b"}, {1, "a"}}), true},
        {"maps with other values", WithData({{1, "a"}, {2, "b"}}), WithData({{1, "a"}, {2, "c"}}), false},
        {"maps with other keys", WithData({{1, "a"}, {2, "b"}}), WithData({{1, "a"}, {3, "b"}}), false},
        {"an entry's absent value", withCharacter, withDefaultCharacter, true},
    };
    for (const auto& [what, a, b, equal] : cases) {
        EXPECT_EQ(Equal(a, b), equal) << what;
        EXPECT_EQ(Equal(b, a), equal) << what;
        // Unequal messages may share a hash by chance, so the table makes no claim about theirs.
        if (equal) {
            EXPECT_EQ(Hash(a), Hash(b)) << what;
        }
    }
    // These two pairs show that the order of a list and the values of a map do enter the hash.
    EXPECT_NE(Hash(WithItems({1, 2})), Hash(WithItems({2, 1})));
    EXPECT_NE(Hash(WithData({{1, "a"}})), Hash(WithData({{1, "b"}})));
}

// What is set in both is overwritten (time 1 becomes 2), what is set in one is kept, nested users
// are merged field by field, and list items are appended. The new map key 1 comes after the
// existing 2, so the text shows insertion order.
TEST(Contents, MergeOverwritesWhatDiffersFromItsDefault) {
    StateMain into, from;
    into.set_error(5);
    into.set_time(1);
    into.mutable_user()->set_level(3);
    Add(*into.mutable_user()->mutable_itemlevels(), 2, 1);
    into.add_goldprices()->set_price(1);
    from.set_time(2);
    from.mutable_user()->set_name("Ann");
    Add(*from.mutable_user()->mutable_itemlevels(), 1, 1);
    from.add_goldprices()->set_price(2);
    Merge(into, from);
    EXPECT_EQ(
        ToText(into),
        R"({ "error": 5, "user": { "name": "Ann", "level": 3, "itemLevels": { "2": 1, "1": 1 } }, )"
        R"("time": "2", "goldPrices": [ { "price": 1 }, { "price": 2 } ] })");

    const StateMain before = into;
    // The first merge has already brought item level 1, so the second meets a key that exists and
    // must throw. The comparison with the copy proves that nothing was changed before the throw,
    // neither here nor for the foreign class.
    EXPECT_THROW(Merge(into, from), std::logic_error) << "the same keys again";
    EXPECT_THROW(Merge(into, StateUser()), std::logic_error);
    EXPECT_TRUE(Equal(into, before));

    Server::Game::MatchStats stats = WithLevel(3);
    // Negative zero counts as the default, so it must not overwrite the 3.
    Merge(stats, WithLevel(-0.0f));
    EXPECT_EQ(stats.survlevel(), 3);
}

} // namespace
} // namespace Messages
