/*
 * Checks how a state remembers earlier values: by time, in a client and a server history, and by
 * update pass. The tests look values up, trim the histories, move a state into the past and back,
 * and make sure that saved values are released when nobody needs them or the state is disposed.
 */
#include "simulation/replication/GameInstanceStateHistory.h"

#include "messages/events.pb.h"
#include "simulation/replication/GameInstanceState.h"
#include "simulation/replication/HistoryCell.h"

#include <gtest/gtest.h>
#include <optional>

namespace GameCore::Data {
namespace {

TEST(GameInstanceStateHistory, KnowsTheValueOfATime) {
    GameInstanceState<int> state(9);
    // Without any saves the current value answers for every time.
    EXPECT_EQ(state.GetClientHistoryValue(25), 9);

    for (const std::uint32_t time : {10, 20, 30}) {
        state.value(static_cast<int>(time));
        state.SaveInClientHistory(time);
    }
    // A time before the first save gets the oldest value, and a time between two saves gets the
    // earlier one, so 25 yields the 20.
    EXPECT_EQ(state.GetClientHistoryValue(5), 10);
    EXPECT_EQ(state.GetClientHistoryValue(20), 20);
    EXPECT_EQ(state.GetClientHistoryValue(25), 20);
    EXPECT_EQ(state.GetClientHistoryValue(99), 30);
    // Trimming includes the given time: the saves at 10 and 20 both go, and 30 is the oldest left.
    state.TrimClientHistory(20);
    EXPECT_EQ(state.GetClientHistoryValue(25), 30);

    EXPECT_EQ(state.GetServerHistoryValue(25), 30) << "it has none yet";
    state.SaveInServerHistory(10);
    state.value(40);
    EXPECT_EQ(state.GetServerHistoryValue(25), 30);
    // In a state that is not on the server the trim does nothing and the saved 30 still answers.
    // On the server the save is dropped, and the current 40 takes over.
    for (const bool isServer : {false, true}) {
        state.isServer = isServer;
        state.TrimServerHistory(10);
        EXPECT_EQ(state.GetServerHistoryValue(25), isServer ? 40 : 30);
    }
}

TEST(HistoryCell, FollowsItsState) {
    GameInstanceState<int> state(1);
    const HistoryCell<int> cell(state);
    EXPECT_EQ(cell.value(), 1);
    state.value(2);
    EXPECT_EQ(cell.value(), 2);
}

TEST(GameInstanceStateHistory, FallsBackToATime) {
    GameInstanceState<int> state;
    state.isServer = true;
    for (const int value : {1, 2}) {
        state.value(value);
        state.SaveInServerHistory(static_cast<std::uint32_t>(10 * value));
    }
    const auto input = MakeCell(3);
    // The input's 3 becomes the present value, which is in neither save.
    state.SetInputCell(input);

    state.FallBackToTimestamp(25);
    EXPECT_EQ(state.value(), 2);
    // Going from one past time to another must not overwrite the present value that was put aside,
    // or the return below would give 2.
    state.FallBackToTimestamp(15);
    EXPECT_EQ(state.value(), 1);
    state.FallBackToTimestamp(5);
    // Unlike a lookup, which would give the oldest value, falling back before the first save shows
    // the present. The state still counts as being in the past.
    EXPECT_EQ(state.value(), 3) << "nothing is saved for that time";
    EXPECT_TRUE(state.InThePast());
    state.FallBackToTimestamp(10);
    state.ReturnToPresent();
    EXPECT_EQ(state.value(), 3);
    EXPECT_FALSE(state.InThePast());
    input->value(4);
    EXPECT_EQ(state.value(), 4) << "it still follows its input";
}

TEST(GameInstanceStateHistory, LetsGoOfThePastWhenItIsDisposed) {
    GameInstanceState<std::shared_ptr<int>> state(std::make_shared<int>());
    const std::weak_ptr<int> old = state.value();
    state.isServer = true;
    // The steps from here on give the state several reasons to hold on to the pointer: a history,
    // a value kept for a pass and a fall back. The weak pointer expires only if disposal clears
    // them all.
    state.UseHistory(true);
    state.SaveInClientHistory(1);
    state.SaveCurrentValueForUpdateId(1);
    state.FallBackToTimestamp(1);
    state.Dispose();
    EXPECT_TRUE(old.expired());
}

TEST(GameInstanceStateHistory, KeepsTheValueOfAPassUntilNobodyNeedsIt) {
    GameInstanceState<int> state;
    state.SaveCurrentValueForUpdateId(1);
    EXPECT_EQ(state.GetValuePerUpdate(1), nullptr) << "no pass would ever drop it";
    state.UseHistory(true);
    state.UsedByInput(true);
    const auto pass = [&](std::int64_t updateIndex, int value) {
        state.value(value);
        // Both viewers are served within the same pass, so they share one saved value.
        for (const std::int32_t actorNr : {1, 2}) {
            std::optional<Events::GameInstanceUpdateInfo> info;
            state.CollectUpdate(info, {.actorNr = actorNr, .updateIndex = updateIndex});
        }
    };
    pass(1, 10);
    pass(2, 20);
    pass(3, 30);
    EXPECT_EQ(state.GetValueForUpdateId(1), 10);
    EXPECT_EQ(state.GetValueForUpdateId(2), 20);
    // Nothing is saved for pass 7, so the current value answers.
    EXPECT_EQ(state.GetValueForUpdateId(7), 30);

    state.PlayerReceivedUpdate(2, 3);
    // Each of five players has a bit, actor number less one. Player 3 has confirmed pass 2, which
    // also settles pass 1: 31 - 4 = 27. Pass 3 is newer and keeps all five bits.
    EXPECT_EQ(state.GetValuePerUpdate(1)->NeedForPlayersMask, 27u);
    EXPECT_EQ(state.GetValuePerUpdate(3)->NeedForPlayersMask, 31u);

    for (const std::int32_t actorNr : {1, 2, 4, 5}) state.PlayerReceivedUpdate(2, actorNr);
    // Now all five have confirmed pass 2, and inputs have got as far as pass 1. A value must be
    // free of both claims to be dropped, so after the next pass 1 is gone and 2 remains.
    state.UsedStateForInput(1);
    pass(4, 40);
    EXPECT_EQ(state.GetValuePerUpdate(1), nullptr);
    EXPECT_NE(state.GetValuePerUpdate(2), nullptr) << "an input may still refer to it";
}

} // namespace
} // namespace GameCore::Data
