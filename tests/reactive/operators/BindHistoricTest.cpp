/*
 * Checks a binding that hands its listener the value before a change along with the new one. The
 * first call comes at once with the current value in both places. The remembered value moves on
 * only when the listener returns normally, which decides what is told after a failure.
 */
#include "reactive/operators/BindHistoric.h"

#include "reactive/cells/Cell.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdexcept>
#include <utility>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;
using ::testing::Pair;

TEST(BindHistoric, TellsTheValueBeforeAndAfterEachChange) {
    Cell<int> level(5);
    std::vector<std::pair<int, int>> heard;
    const Subscription subscription = BindHistoric(level, [&](int before, int now) {
        heard.push_back({before, now});
    });
    for (const int next : {7, 7, 3}) level.value(next);
    subscription.Dispose();
    level.value(4);
    EXPECT_THAT(heard, ElementsAre(Pair(5, 5), Pair(5, 7), Pair(7, 3)));
}

TEST(BindHistoric, TellsChangesThatItsReactionMakesInOrder) {
    const auto level = MakeCell(5);
    std::vector<std::pair<int, int>> heard;
    BindHistoric(level, [&](int before, int now) {
        heard.push_back({before, now});
        // Writes from inside the reaction. The later change to 9 must start from 8, not from the 7
        // that the outer call was told.
        if (now == 7) level->value(8);
    });
    level->value(7);
    level->value(9);
    EXPECT_THAT(heard, ElementsAre(Pair(5, 5), Pair(5, 7), Pair(7, 8), Pair(8, 9)));
}

TEST(BindHistoric, TellsAgainOfTheValueBeforeAFailure) {
    Cell<int> level(5);
    std::vector<std::pair<int, int>> heard;
    BindHistoric(level, [&](int before, int now) {
        if (now == 7) throw std::runtime_error("7");
        heard.push_back({before, now});
    });
    EXPECT_THROW(level.value(7), std::runtime_error);
    // The listener failed at 7, so the pair still starts from 5 although the cell itself already
    // held 7.
    level.value(8);
    EXPECT_THAT(heard, ElementsAre(Pair(5, 5), Pair(5, 8)));
}
