/*
 * Checks in which order, how often and with what value listeners are told when writes are grouped
 * by Transaction::Perform. The fixture holds two cells that start at 1 and a stream; its Listen
 * helper makes a listener append a name and the number to one string. Tests write inside Perform
 * and compare that string afterwards, including when the action or a listener throws, or a source
 * is destroyed on the way.
 */
#include "reactive/Transaction.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

namespace {

struct Transactions : ::testing::Test {
    // Runs after every test, so a failure that leaves a transaction open shows up in the test that
    // caused it.
    ~Transactions() override { EXPECT_FALSE(Transaction::isRunning()); }

    template <class S>
    void Listen(S& source, const std::string& name, Priority priority) {
        const auto write = [this, name](int v) { heard += name + std::to_string(v) + " "; };
        // Cells are told apart from streams by having ListenUpdates.
        if constexpr (requires { source.ListenUpdates(write); }) {
            source.ListenUpdates(write, priority);
        } else {
            source.Listen(write, priority);
        }
    }

    std::string heard;
    std::shared_ptr<Cell<int>> a = MakeCell(1), b = MakeCell(1);
    Stream<int> stream;
};

} // namespace

TEST_F(Transactions, DeliverEachPriorityOfAllSourcesInTurn) {
    for (const Priority priority : {Priority::Post, Priority::Pre}) {
        Listen(*b, "b", priority);
        Listen(*a, "a", priority);
        Listen(stream, "s", priority);
    }
    Transaction::Perform([&] {
        a->value(2);
        stream.Send(1);
        b->value(5);
        stream.Send(2);
        a->value(3);
        EXPECT_EQ(a->value(), 3);
        EXPECT_EQ(heard, "");
    });
    // Sources come in the order of their first write, a, s, b, not in that of listening. The cell
    // tells only its last value, 3, while the stream tells both of its own.
    EXPECT_EQ(heard, "a3 s1 s2 b5 a3 s1 s2 b5 ");
    EXPECT_EQ(a->value(), 3);
}

TEST_F(Transactions, SayNothingOfWhatIsAsItWas) {
    Listen(*a, "a", Priority::Normal);
    Transaction::Perform([&] {
        a->value(2);
        a->value(1);
    });
    Transaction::Perform([] {});
    EXPECT_EQ(heard, "");
}

TEST_F(Transactions, DeliverWhatListenersWriteToThoseWhoseTurnHasPassed) {
    Listen(*b, "pre", Priority::Pre);
    Listen(*b, "post", Priority::Post);
    // Writes b during the delivery; its Pre listener must still hear 20, and before the Post one.
    a->ListenUpdates([&](int v) { b->value(v * 10); });
    Transaction::Perform([&] { a->value(2); });
    EXPECT_EQ(heard, "pre20 post20 ");
    EXPECT_EQ(b->value(), 20);
}

TEST_F(Transactions, ReachDerivedCells) {
    const auto sum = Merge(a, b, std::plus());
    const auto twice = Map(sum, [](int v) { return 2 * v; });
    Listen(*twice, "t", Priority::Normal);
    Transaction::Perform([&] {
        a->value(2);
        b->value(3);
    });
    // Told once, as 2 * (2 + 3). An update after the first write alone would have given 2 * (2 +
    // 1) = 6.
    EXPECT_EQ(heard, "t10 ");
    EXPECT_EQ(twice->value(), 10);
}

TEST_F(Transactions, ChangeNothingWhenTheyFail) {
    Listen(*a, "a", Priority::Normal);
    Listen(stream, "s", Priority::Normal);
    const auto fail = [&] {
        a->value(2);
        stream.Send(1);
        throw std::runtime_error("fails");
    };
    EXPECT_THROW(Transaction::Perform(fail), std::runtime_error);
    EXPECT_EQ(a->value(), 1);
    // A second transaction, to show that the failed one left nothing behind to be delivered.
    Transaction::Perform([&] { b->value(2); });
    EXPECT_EQ(heard, "");
}

TEST_F(Transactions, LetWhatGoesWithThemWriteAndSend) {
    struct View {
        explicit View(Cell<int>& cell) : shown(cell) {}
        ~View() { shown.value(shown.value() - 1); }
        Cell<int>& shown;
    };
    const auto view = MakeCell(std::make_shared<View>(*a));
    Listen(*a, "a", Priority::Normal);
    // Drops the last owner of the View, whose destructor writes 1 - 1 = 0 to a; that write must
    // still be told.
    Transaction::Perform([&] { view->value(nullptr); });
    EXPECT_EQ(heard, "a0 ");
}

TEST_F(Transactions, HoldBackWhatACellTellsWhenItBecomesActive) {
    Listen(*a, "a", Priority::Normal);
    a->Active(false);
    a->value(2);
    const auto fail = [&] {
        a->Active(true);
        throw std::runtime_error("fails");
    };
    // The failure must undo the activation too, or the next Active(true) would find nothing left
    // to tell.
    EXPECT_THROW(Transaction::Perform(fail), std::runtime_error);
    Transaction::Perform([&] {
        a->Active(true);
        EXPECT_EQ(heard, "");
    });
    EXPECT_EQ(heard, "a2 ");
}

TEST_F(Transactions, LetCellsGoThatTheyMark) {
    for (const bool fails : {false, true}) {
        const auto change = [&] {
            b->value(2);
            // The listener destroys its own cell, which the transaction has already marked; it
            // must be called both on success and on failure.
            b->Dirty().Listen([&] { b = nullptr; });
            if (fails) throw std::runtime_error("fails");
        };
        b = MakeCell(1);
        try {
            Transaction::Perform(change);
        } catch (const std::runtime_error&) {
            EXPECT_TRUE(fails);
        }
        EXPECT_EQ(b, nullptr);
    }
}

TEST_F(Transactions, KeepTheNewStateWhenAListenerFails) {
    a->ListenUpdates([] { throw std::runtime_error("fails"); });
    Listen(*b, "b", Priority::Normal);
    const auto change = [&] {
        // Written first, so its failing listener runs before b's, which is then never called,
        // though both new values stay.
        a->value(2);
        b->value(2);
    };
    EXPECT_THROW(Transaction::Perform(change), std::runtime_error);
    EXPECT_EQ(a->value() + b->value(), 4);
    EXPECT_EQ(heard, "");
}

TEST_F(Transactions, ForgetSourcesThatAreGone) {
    Listen(*b, "b", Priority::Normal);
    Transaction::Perform([&] {
        // Destroyed at the end of the action, with its value still waiting for delivery.
        Stream<int> gone;
        gone.Send(1);
        b->value(2);
        b = nullptr;
    });
    EXPECT_EQ(heard, "");
}
