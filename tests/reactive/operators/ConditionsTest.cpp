/*
 * Checks streams made from a cell and a condition. A table plays the same writes to several
 * operators, from a low and from a high start, to set their moments side by side. The other tests
 * change the cell, throw, or destroy the owner from inside a listener.
 */
#include "reactive/operators/Conditions.h"

#include "reactive/cells/Cell.h"

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(Conditions, SendTheirMoments) {
    const auto isHigh = [](int v) { return v > 3; };
    // When tells each new value above 3, so 5, 7 and 9. Where tells only the step from false to
    // true, so 7 is left out and 9 counts again after the 2. Writing 5 to a cell that starts at 5
    // is no change.
    const struct {
        const char* name;
        std::function<std::shared_ptr<IStream<int>>(Cell<int>&)> moments;
        std::vector<int> fromLow, fromHigh; ///< what is heard when the cell starts at 1, or at 5
    } cases[] = {
        {"AsStream", [](auto& cell) { return AsStream(cell); }, {1, 5, 7, 2, 9}, {5, 7, 2, 9}},
        {"UpdateStream", [](auto& cell) { return UpdateStream(cell); }, {5, 7, 2, 9}, {7, 2, 9}},
        {"When", [&](auto& cell) { return When(cell, isHigh); }, {5, 7, 9}, {5, 7, 9}},
        {"WhenOnce", [&](auto& cell) { return WhenOnce(cell, isHigh); }, {5}, {5}},
        {"Where", [&](auto& cell) { return Where(cell, isHigh); }, {5, 9}, {5, 9}},
        {"WhenSatisfy",
         [&](auto& cell) { return Map(WhenSatisfy(cell, isHigh), [&] { return cell.value(); }); },
         {5, 9},
         {5, 9}},
    };
    for (const auto& c : cases) {
        for (const int start : {1, 5}) {
            SCOPED_TRACE(c.name);
            Cell<int> cell(start);
            std::vector<int> heard;
            const Subscription subscription = c.moments(cell)->Listen([&](int v) { heard.push_back(v); });
            for (const int next : {5, 7, 2, 9}) cell.value(next);
            subscription.Dispose();
            // Going down to 2 and up to 11 would be a new moment for a listener that was still
            // attached.
            cell.value(2);
            cell.value(11);
            EXPECT_EQ(heard, start == 1 ? c.fromLow : c.fromHigh);
        }
    }
}

TEST(Conditions, NoticeWhatTheirListenersDoToTheCell) {
    Cell<bool> warning;
    int warned = 0;
    Where(warning)->Listen([&] {
        ++warned;
        warning.value(false);
    });
    warning.value(true);
    warning.value(true);
    // The listener resets the cell during its call, so the second true is again a step from false
    // to true.
    EXPECT_EQ(warned, 2);
}

TEST(Conditions, TellAgainAfterAFailure) {
    Cell<int> level;
    int heard = 0;
    Where(level, [](int l) { return l > 3; })->Listen([&](int l) {
        if (l == 5) throw std::runtime_error("5");
        heard = l;
    });
    EXPECT_THROW(level.value(5), std::runtime_error);
    // The condition already held at 5, but that call failed, so 6 is still told as the first
    // success.
    level.value(6);
    EXPECT_EQ(heard, 6);
}

TEST(Conditions, MayGoWithTheirOwnerInTheFirstCall) {
    struct Player {
        // Has to be declared before died, whose initializer uses it. Its default 0 already meets
        // the condition, so Listen calls at once and the listener destroys the stream while Listen
        // is still running.
        Cell<int> health;
        std::shared_ptr<IStream<int>> died = Where(health, [](int h) { return h <= 0; });
    };
    auto player = std::make_unique<Player>();
    player->died->Listen([&] { player = nullptr; });
    EXPECT_EQ(player, nullptr);
}

TEST(Conditions, LeaveOutWhatIsAbsent) {
    const auto name = MakeCell(Engine::Text());
    std::vector<std::string> heard;
    EachNotNull(name)->Listen([&](const Engine::Text& text) { heard.push_back(text.str()); });
    for (const Engine::Text& next : {Engine::Text("a"), Engine::Text(), Engine::Text("")}) name->value(next);
    // An empty text is still a text and is told; only the Text without a value is left out.
    EXPECT_THAT(heard, ElementsAre("a", ""));
}

TEST(Conditions, KeepTheCellForThoseWhoMayStillListen) {
    // The stream is the only one left holding the cell, so it has to keep it alive.
    const auto stream = When(MakeCell(5), [](int v) { return v > 3; });
    int heard = 0;
    stream->Listen([&](int v) { heard = v; });
    EXPECT_EQ(heard, 5);
}
