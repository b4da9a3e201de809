/*
 * Checks a single replicated state from both ends: what it writes for one viewer or for all, and
 * what it does with the bytes it receives. On the sending side each viewer has its own record of
 * what it was sent, and target, range, frequency and force decide whether a pass reaches it. The
 * receiving side must keep its value when bytes are unusable. Variants that hold a progress, a
 * converted object or a key are covered at the end.
 */
#include "simulation/replication/GameInstanceState.h"

#include "engine/core/Log.h"
#include "messages/Entries.h"
#include "messages/events.pb.h"
#include "simulation/match/PlayerData.h"
#include "simulation/replication/GameInstanceStateCustom.h"
#include "simulation/replication/GameInstanceStateProgress.h"
#include "simulation/replication/GameInstanceStateWithKey.h"

#include <cmath>
#include <gtest/gtest.h>
#include <map>
#include <memory>
#include <optional>
#include <string>

namespace GameCore::Data {
namespace {

using namespace std::string_literals;
using Tools::Point;
using enum Tools::StateTargetTypes;
using enum Tools::StateUpdateFrequency;
using enum Tools::StateDeliveryDistances;

// No record at all, as opposed to the marker below, which is sent and tells the viewer that it no
// longer knows the value.
const std::optional<std::string> Nothing;
const std::optional<std::string> UnknownMarker = "";

/// What the viewer is sent.
std::optional<std::string> Collect(IGameInstanceState& state, const ViewerTurn& turn) {
    std::optional<Events::GameInstanceUpdateInfo> info;
    state.CollectUpdate(info, turn);
    if (!info) return {};
    // Only the low five bits of the index choose the mask bit, so index 32 uses bit 0. The key
    // carries the full index.
    EXPECT_EQ(info->mask(), 1 << (state.Index() & 31));
    EXPECT_EQ(info->data_size(), 1);
    EXPECT_EQ(info->data(0).key(), state.Index());
    return info->data(0).value();
}

TEST(GameInstanceState, SendsEachViewerWhatItLacks) {
    GameInstanceState<std::uint8_t> state('a');
    // The first index beyond the 32 bits of a mask.
    state.SetIndex(32);
    state.TargetType(AllInRange);
    state.UpdateRange(SmallRange);
    state.UpdateFrequency(HighFrequency);

    const struct {
        const char* what;
        std::uint8_t value;
        ViewerTurn turn;
        std::optional<std::string> sent;
    } steps[] = {
        {"a new viewer", 'a', {1, false, SmallRange, HighFrequency, 1}, "a"},
        {"no change", 'a', {1, false, SmallRange, HighFrequency, 2}, Nothing},
        {"a change, but a pass for others", 'b', {1, false, SmallRange, MediumFrequency, 3}, Nothing},
        {"a forced pass for others", 'b', {1, false, SmallRange, MediumFrequency, 3, true}, Nothing},
        {"the next pass", 'b', {1, false, SmallRange, HighFrequency, 4}, "b"},
        {"another viewer in the same pass", 'b', {2, false, SmallRange, HighFrequency, 4}, "b"},
        {"a forced pass", 'b', {1, false, SmallRange, HighFrequency, 4, true}, "b"},
        {"a forced pass after a change", 'c', {1, false, SmallRange, HighFrequency, 4, true}, "c"},
        {"after that", 'c', {1, false, SmallRange, HighFrequency, 5}, Nothing},

        {"out of range", 'c', {1, false, MediumRange, HighFrequency, 6}, UnknownMarker},
        {"still out", 'd', {1, false, BigRange, HighFrequency, 7}, Nothing},
        {"still out, and forced", 'd', {1, false, BigRange, HighFrequency, 7, true}, UnknownMarker},
        {"back", 'd', {1, false, SmallRange, HighFrequency, 8}, "d"},
        {"out again", 'd', {1, false, BigRange, HighFrequency, 9}, UnknownMarker},
        {"back without a change", 'd', {1, false, SmallRange, HighFrequency, 10}, "d"},
        {"after that", 'd', {1, false, SmallRange, HighFrequency, 11}, Nothing},

        {"a new viewer out of range", 'd', {3, false, BigRange, HighFrequency, 11}, UnknownMarker},
        {"the owner, wherever it looks", 'd', {4, true, BigRange, HighFrequency, 11}, "d"},
    };
    // The steps share one state and depend on their order. A pass for another frequency sends
    // nothing, even when forced, but the change stays pending. Leaving the range sends the marker
    // once, and again only if forced. Coming back sends the value even without a change, since the
    // marker has replaced it. The owner is exempt from the range.
    for (const auto& [what, value, turn, sent] : steps) {
        SCOPED_TRACE(what);
        state.value(value);
        EXPECT_EQ(Collect(state, turn), sent);
    }

    state.IgnoreRange = true;
    // Viewer 3 was told before that the value is unknown, and now gets it from the same distance.
    EXPECT_EQ(Collect(state, {.actorNr = 3, .range = BigRange, .frequencyMask = HighFrequency}), "d");

    state.TargetType(OnlyLocal);
    state.value('e');
    EXPECT_EQ(Collect(state, {.actorNr = 1, .range = SmallRange, .frequencyMask = HighFrequency}), Nothing);
    EXPECT_EQ(Collect(state, {.actorNr = 4, .local = true, .frequencyMask = HighFrequency}), "e");
}

TEST(GameInstanceState, TakesPartInEveryPassUnlessItHasAFrequency) {
    GameInstanceState<std::uint8_t> state('a');
    EXPECT_EQ(Collect(state, {.actorNr = 1, .frequencyMask = MinFrequency}), "a");
}

TEST(GameInstanceState, HoldsBackChangesTooSmallToSee) {
    // The function tells whether a change is worth sending. With false it is asked only for
    // viewers out of range, with true for those in range as well.
    GameInstanceState<float> near(
        [](float sent, float current) { return std::abs(sent - current) >= 2; }, false);
    GameInstanceState<float> all(
        [](float sent, float current) { return std::abs(sent - current) >= 2; }, true);
    near.UpdateRange(SmallRange);
    std::int64_t pass = 0;
    const auto isSent = [&](auto& state, float value, Tools::StateDeliveryDistances range) {
        state.value(value);
        // Each call is a pass of its own. The marker counts as sent too, because only the presence
        // of a record is tested.
        return Collect(state, {.actorNr = 1, .range = range, .updateIndex = ++pass}).has_value();
    };

    EXPECT_TRUE(isSent(near, 10, BigRange));
    EXPECT_FALSE(isSent(near, 11, BigRange));
    // 12 is only 1 above the held back 11 but 2 above the 10 that was sent. A slow drift therefore
    // gets through in the end.
    EXPECT_TRUE(isSent(near, 12, BigRange)) << "measured from what was sent";
    EXPECT_FALSE(isSent(near, 13, BigRange));
    // In range the filter is off for this state, and the 13 from the pass before is still pending.
    EXPECT_TRUE(isSent(near, 13, SmallRange)) << "held back, but not forgotten";

    EXPECT_TRUE(isSent(all, 10, SmallRange));
    EXPECT_FALSE(isSent(all, 11, SmallRange));
    EXPECT_TRUE(isSent(all, 12, SmallRange));
    // Dirties the state for viewer 1 alone, and lets the unchanged 12 past the filter.
    all.SetDirty(1, true);
    EXPECT_TRUE(isSent(all, 12, SmallRange)) << "the viewer may have lost it";

    all.TargetType(AllInRange);
    all.UpdateRange(SmallRange);
    // With the new target, being out of range yields the marker. It takes the value away from the
    // viewer, so the filter has nothing to compare with on the return.
    EXPECT_TRUE(isSent(all, 12, BigRange));
    EXPECT_TRUE(isSent(all, 12, SmallRange))
        << "a viewer without a value gets it, however little has changed";
}

TEST(GameInstanceState, LetsGoOfWhatItHasSent) {
    GameInstanceState<std::shared_ptr<PlayerData>> state(std::make_shared<PlayerData>());
    const std::weak_ptr<PlayerData> sent = state.value();
    EXPECT_TRUE(Collect(state, {.actorNr = 1}));
    state.value(nullptr);
    // Fails if the state keeps a copy of the sent pointer to compare with later values.
    EXPECT_TRUE(sent.expired());
}

/// A record with one state.
Events::GameInstanceUpdateInfo Record(std::int32_t index, std::string bytes) {
    Events::GameInstanceUpdateInfo info;
    info.set_mask(1 << index);
    Messages::Add(*info.mutable_data(), index, std::move(bytes));
    return info;
}

TEST(GameInstanceState, TakesWhatItReceives) {
    GameInstanceState<std::int16_t> state(7);
    state.SetIndex(3);
    int shownAtOnce = 0;
    ConnectionCollector connections;
    state.forceUpdate.Listen([&] { ++shownAtOnce; }).AddTo(connections);

    // The marker leaves the last value in place and only sets Unknown. With a time of 0 the change
    // is also announced through forceUpdate.
    state.GetDataFromInfo(Record(3, ""), 0);
    EXPECT_EQ(state.value(), 7);
    EXPECT_TRUE(state.Unknown.value());
    EXPECT_EQ(shownAtOnce, 1);

    const Engine::LogCapture log;
    // One byte is too short for a 16-bit value. The failure is logged with the state's index, and
    // value, Unknown and the signal stay as they were.
    state.GetDataFromInfo(Record(3, "\1"), 0);
    EXPECT_EQ(state.value(), 7);
    EXPECT_TRUE(state.Unknown.value());
    EXPECT_EQ(shownAtOnce, 1);
    EXPECT_EQ(log.entries().size(), 1u);
    EXPECT_TRUE(log.texts(Engine::LogLevel::Error).starts_with("Replicated state 3: "));

    // The low byte comes first, so 2 and 1 make 0x0102. A usable value clears Unknown, and a time
    // above 0 raises no signal.
    state.GetDataFromInfo(Record(3, "\2\1"), 0.5f);
    EXPECT_EQ(state.value(), 0x0102);
    EXPECT_FALSE(state.Unknown.value());
    EXPECT_EQ(shownAtOnce, 1);

    Events::GameInstanceUpdateInfo unmarked = Record(3, "\3\3");
    // The entry has the right key, but its mask bit is not set, so it is ignored. The record after
    // it is for another index.
    unmarked.set_mask(1 << 4);
    state.GetDataFromInfo(unmarked, 0);
    state.GetDataFromInfo(Record(4, "\3\3"), 0);
    EXPECT_EQ(state.value(), 0x0102);

    // The object may end with what it receives.
    state
        .Bind([&](std::int16_t v) {
            if (v == 1) state.Dispose();
        })
        .AddTo(connections);
    // The listener disposes the state in the middle of its own update, and the rest of that call
    // must cope. The next record is then ignored and the value stays 0. The s suffix keeps the
    // zero byte in the string.
    state.GetDataFromInfo(Record(3, "\1\0"s), 0);
    EXPECT_TRUE(state.Disposed());
    state.GetDataFromInfo(Record(3, "\2\0"s), 0);
    EXPECT_EQ(state.value(), 0);
    state.Dispose();
}

TEST(GameInstanceState, IsWrittenForAllOnceAfterEachChange) {
    GameInstanceState<std::uint8_t> state('a');
    const auto write = [&](bool force) {
        Events::GameInstanceUpdateInfo info;
        state.AddDataToInfo(info, force);
        return info.data_size() ? info.data(0).value() : "";
    };
    EXPECT_EQ(write(false), "a");
    EXPECT_EQ(write(false), "");
    EXPECT_EQ(write(true), "a");
    state.value('b');
    Events::GameInstanceCreateInfo start;
    // The record for a new object counts as a write for all, so the update after it has nothing
    // left to say.
    state.AddDataToInfo(start);
    EXPECT_EQ(start.data(0).value(), "b");
    EXPECT_EQ(write(false), "");
}

TEST(GameInstanceStateProgress, StaysBetweenZeroAndOne) {
    const struct {
        float written;
        float held;
        const char* bytes;
        float received;
    } cases[] = {
        {0.5f, 0.5f, "\x7F", 127.0f / 255},
        {1.7f, 1, "\xFF", 1},
        {-0.2f, 0, "", 0},
    };
    for (const auto& [written, held, bytes, received] : cases) {
        GameInstanceStateProgress state;
        state.value(written);
        EXPECT_EQ(state.value(), held);
        // Serialization limits the raw input itself, and cuts 0.5 * 255 = 127.5 down to 127. What
        // arrives is thus 127 / 255, slightly less than a half. The length is passed because a
        // byte may be zero.
        EXPECT_EQ(state.SerializeValue(written), std::string(bytes, 1));
        EXPECT_EQ(state.DeserializeValue({bytes, 1}), received);
    }
}

TEST(GameInstanceStateCustom, TravelsAsItsPacket) {
    struct Player {
        std::int16_t id;
    };
    const std::map<std::int16_t, std::shared_ptr<Player>> players{
        {0, nullptr}, {4, std::make_shared<Player>(Player{4})}, {9, std::make_shared<Player>(Player{9})}};
    using State = GameInstanceStateCustom<std::shared_ptr<Player>, std::int16_t>;
    // The first function turns a player into the number that travels, the second finds the player
    // again. The second throws for an unknown number.
    State state(
        [](const std::shared_ptr<Player>& player) { return player ? player->id : std::int16_t{0}; },
        [&](std::int16_t id) { return players.at(id); });

    EXPECT_EQ(Collect(state, {.actorNr = 1}), "\0\0"s);
    state.GetDataFromInfo(Record(0, "\x09\0"s), 0);
    EXPECT_EQ(state.value(), players.at(9));
    // A received value is sent on like one that was set here.
    EXPECT_EQ(Collect(state, {.actorNr = 1, .updateIndex = 1}), "\x09\0"s);
    state.GetDataFromInfo(Record(0, "\0\0"s), 0);
    EXPECT_EQ(state.value(), nullptr);

    const Engine::LogCapture log;
    state.GetDataFromInfo(Record(0, "\4\0"s), 0);
    // The lookup throws for 5. The state catches this, logs it once and keeps player 4 from the
    // record before.
    state.GetDataFromInfo(Record(0, "\5\0"s), 0);
    EXPECT_EQ(state.value(), players.at(4)) << "nobody has the number 5";
    EXPECT_EQ(log.entries().size(), 1u);
}

TEST(GameInstanceStateWithKey, KeepsItsKeyToItself) {
    GameInstanceStateWithKey<std::string, std::uint8_t> state("lamp", 'a');
    // The key is not part of the bytes, so both ends must already agree on it.
    EXPECT_EQ(Collect(state, {.actorNr = 1}), "a");
    state.GetDataFromInfo(Record(0, "b"), 0);
    EXPECT_EQ(state.value(), 'b');
    EXPECT_EQ(state.Key, "lamp");
}

TEST(GameInstanceState, TravelsInTheFormOfAnotherType) {
    enum class Mood { Calm, Angry };
    GameInstanceState<Mood, std::uint8_t> state(Mood::Angry);
    EXPECT_EQ(state.SerializeValue(Mood::Angry), "\1");
    EXPECT_EQ(state.DeserializeValue("\1"), Mood::Angry);
    // Without a second type to travel as, the enum has no form for sending, which shows only when
    // a value is serialized.
    EXPECT_THROW(GameInstanceState<Mood>().SerializeValue(Mood::Calm), std::logic_error);
}

} // namespace
} // namespace GameCore::Data
