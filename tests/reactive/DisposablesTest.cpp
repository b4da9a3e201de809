#include "reactive/Disposables.h"

#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

using namespace Quillmoss;

namespace {

struct Disposables : ::testing::Test {
    /// Writes its name down whenever it's ended.
    Subscription Make(char name) {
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
        Make('c').AddTo(collector);
    }
    EXPECT_EQ(ended, "abc");
}

TEST_F(Disposables, FillAHolderOneByOne) {
    const auto holder = MakeRef<SingleAssignmentDisposable>();
    holder->DisposeStream.Listen([&] { ended += '!'; });
    holder->Dispose();
    EXPECT_TRUE(holder->IsDisposed());
    holder->Disposable(Make('a'));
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
    list->Dispose();
    list->Add(Make('d'));
    EXPECT_EQ(ended, "abc!!d");
    EXPECT_EQ(list->Count(), 0u);
    EXPECT_THROW(list->Add({}), std::invalid_argument);
}
