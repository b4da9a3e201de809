/*
 * Checks the holders of subscriptions by the order in which they end what they hold. Make gives a
 * subscription that writes its letter to ended when it is disposed, and listeners on a
 * DisposeStream write '!', so one string records the course of a test. The later tests add items
 * held under a key, and a stream that loses its listeners while it delivers.
 */
#include "reactive/Disposables.h"

#include <array>
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;

namespace {

struct Disposables : ::testing::Test {
    /// Writes its name down whenever it's ended.
    Subscription Make(char name) {
        // Each Dispose writes the letter again, so an item ended twice would show.
        struct Named final : IDisposable {
            Named(std::string& writeTo, char letter) : ended(writeTo), name(letter) {}
            void Dispose() override { ended += name; }
            std::string& ended;
            char name;
        };
        return MakeRef<Named>(ended, name);
    }

    std::string ended;
};

} // namespace

TEST_F(Disposables, AreEndedByTheirCollectorInOrder) {
    {
        ConnectionCollector collector;
        const Subscription a = Make('a');
        EXPECT_EQ(a.AddTo(collector), a);
        Make('b').AddTo(collector);
        collector.Dispose();
        collector.Dispose();
        EXPECT_EQ(ended, "ab");
        EXPECT_EQ(collector.Count(), 0u);
        // A disposed collector can be filled again: Clear ends c, and the closing brace ends d.
        Make('c').AddTo(collector);
        collector.Clear();
        Make('d').AddTo(collector);
        EXPECT_EQ(ended, "abc");
    }
    EXPECT_EQ(ended, "abcd");
}

TEST_F(Disposables, FillAHolderOneByOne) {
    const auto holder = MakeRef<SingleAssignmentDisposable>();
    holder->DisposeStream.Listen([&] { ended += '!'; });
    // Disposing an empty holder sends nothing, as the expected string starts with a and not with
    // '!'; it can still be filled afterwards.
    holder->Dispose();
    EXPECT_TRUE(holder->IsDisposed());
    holder->Disposable(Make('a'));
    // The holder takes one item at a time, and the refused b is not ended either: its letter is
    // missing below.
    EXPECT_THROW(holder->Disposable(Make('b')), std::logic_error);
    holder->Dispose();
    holder->Disposable(Make('c'));
    EXPECT_FALSE(holder->IsDisposed());
    holder->Dispose();
    EXPECT_EQ(ended, "a!c!");
}

TEST_F(Disposables, MakeAListThatIsOne) {
    const auto list = MakeRef<ListDisposable>();
    list->DisposeStream.Listen([&] { ended += '!'; });
    const Subscription a = Make('a');
    list->Add(a);
    list->Clear();
    list->Add(a);
    list->SetArray({Make('b'), Make('c')});
    EXPECT_FALSE(list->Remove(a));
    list->Add(a);
    EXPECT_TRUE(list->Contains(a));
    EXPECT_TRUE(list->Remove(a));
    EXPECT_FALSE(list->IsDisposed());
    list->Dispose();
    // A second Dispose finds nothing to end but still sends '!'. From then on the list ends at
    // once whatever is added, which gives the last d.
    list->Dispose();
    list->Add(Make('d'));
    EXPECT_EQ(ended, "abc!!d");
    EXPECT_EQ(list->Count(), 0u);
    EXPECT_THROW(list->Add({}), std::invalid_argument);
}

TEST_F(Disposables, AreCopiedIntoAnArray) {
    const Subscription a = Make('a'), b = Make('b');
    const auto list = MakeRef<ListDisposable>(std::vector{a, Subscription(), b});
    std::array<Subscription, 3> array;
    // The empty subscription is not copied, so a and b fill places 1 and 2. Starting at place 2
    // leaves room for one only, which throws.
    list->CopyTo(array, 1);
    EXPECT_EQ(array, (std::array<Subscription, 3>{{{}, a, b}}));
    EXPECT_THROW(list->CopyTo(array, 2), std::out_of_range);
    EXPECT_THROW(list->CopyTo(array, 3), std::out_of_range);
}

TEST_F(Disposables, AreHeldByKeyBesideTheOthers) {
    // Keys are addresses, so these two differ though both hold 0.
    const int key = 0, other = 0;
    const auto check = [&](const auto& holder) {
        ended.clear();
        holder->Item(&key, Make('a'));
        holder->Item(&other, Make('b'));
        holder->Item(&key, Make('c'));
        EXPECT_EQ(ended, "a");
        holder->Item(&other, {});
        EXPECT_EQ(ended, "ab");
        EXPECT_TRUE(holder->IsDeeperDisposed(&other));
        EXPECT_FALSE(holder->IsDeeperDisposed(&key));
        // What the holder itself holds, here named '!', ends before the items under keys.
        holder->Dispose();
        EXPECT_EQ(ended, "ab!c");
        EXPECT_TRUE(holder->IsDeeperDisposed(&key));
        holder->Item(&key, Make('d'));
        holder->DisposeDeepDisps();
        EXPECT_EQ(ended, "ab!cd");
    };
    const auto single = MakeRef<SingleAssignmentDisposableWithDeepListsDisposable>();
    single->Disposable(Make('!'));
    check(single);
    const auto list = MakeRef<ListDisposableWithDeepListsDisposable>();
    list->Add(Make('!'));
    check(list);
}

/// An owner that is gone is never called, whichever way its subscription was held.
TEST_F(Disposables, AreSilencedDuringADeliveryThatReplacesThemTwice) {
    EmptyStream stream;
    const int key = 0;
    const auto holder = MakeRef<SingleAssignmentDisposableWithDeepListsDisposable>();
    stream.Listen([&] {
        // The first round ends the listeners that write a and b, the second ends their
        // replacements, so the holder has long let go of them when it is silenced. Still, neither
        // may be called in the delivery under way.
        for (int i = 0; i < 2; ++i) {
            holder->Dispose();
            holder->Disposable(stream.Listen([] {}));
            holder->Item(&key, stream.Listen([] {}));
        }
        Subscription(holder).Silence();
    });
    holder->Disposable(stream.Listen([&] { ended += 'a'; }));
    holder->Item(&key, stream.Listen([&] { ended += 'b'; }));
    stream.Send();
    EXPECT_EQ(ended, "");
}
