/*
 * Checks operators that merge many cells into one flag, maximum, sum or count. One table runs the
 * same effects through several operators, so their answers on empty, null and NaN input can be
 * compared. The other tests look at when listeners are told, how many inputs are asked, and how
 * sums deal with rounding and overflow.
 */
#include "reactive/operators/Aggregates.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Map.h"

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <limits>
#include <memory>
#include <optional>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

namespace {

constexpr float NaN = std::numeric_limits<float>::quiet_NaN();
constexpr float Lowest = std::numeric_limits<float>::lowest();

struct Effect {
    float speed;
};
using EffectCell = Cell<const Effect*>;

// The effect none is a real object with a NaN speed, unlike a null pointer, which is no effect at
// all.
const Effect none{NaN}, slow{1}, fast{3};

std::vector<std::shared_ptr<EffectCell>> CellsWith(const std::vector<const Effect*>& effects) {
    std::vector<std::shared_ptr<EffectCell>> cells;
    for (const Effect* effect : effects) cells.push_back(MakeCell(effect));
    return cells;
}

} // namespace

TEST(Aggregates, ComeToOneValue) {
    // Without any effect the maximum is the given default, -1, and the sum is 0. NaN never wins a
    // maximum, so none alone gives Lowest, but it turns a sum into NaN. Over no cells, "all" is
    // true and "any" is false.
    const struct {
        std::vector<const Effect*> effects;
        bool anyNotNull, anyFast, allFast;
        float max, sum;
    } cases[] = {
        {{}, false, false, true, -1, 0},
        {{nullptr, nullptr}, false, false, false, -1, 0},
        {{&slow, nullptr}, true, false, false, 1, 1},
        {{&slow, &none, &fast}, true, true, false, 3, NaN},
        {{&none}, true, false, false, Lowest, NaN},
        {{&fast, &fast}, true, true, true, 3, 6},
    };
    // Has to check for null itself, since MergeAnyTrue and MergeAllTrue pass null effects on. The
    // function for MergeAnyNotNullAndTrue below gets none and may use the pointer at once.
    const auto isFast = [](const Effect* e) { return e && e->speed > 2; };
    for (const auto& c : cases) {
        // Gives the index of the row, which works only because c is a reference into the array.
        SCOPED_TRACE(&c - cases);
        const auto cells = CellsWith(c.effects);
        EXPECT_EQ(MergeAnyNotNull(cells)->value(), c.anyNotNull);
        EXPECT_EQ(
            MergeAnyNotNullAndTrue(cells, [](const Effect* e) { return e->speed > 2; })->value(), c.anyFast);
        EXPECT_EQ(MergeAnyTrue(cells, isFast)->value(), c.anyFast);
        EXPECT_EQ(MergeAllTrue(cells, isFast)->value(), c.allFast);
        EXPECT_EQ(MergeMaxNullable(cells, &Effect::speed, -1)->value(), c.max);
        // NaN is not equal to itself, so a plain comparison would fail in the rows that expect
        // NaN.
        EXPECT_THAT(MergeSumNullable(cells, &Effect::speed)->value(), testing::NanSensitiveFloatEq(c.sum));
    }
}

TEST(Aggregates, TakeFlagsAsTheyAre) {
    Cell<bool> isNew;
    const auto level = MakeCell(1);
    const auto canBeUpgraded = Map(level, [](int l) { return l < 3; });
    const auto notify = MergeAnyTrue(canBeUpgraded, isNew);
    const auto both = MergeAllTrue(canBeUpgraded, isNew);
    std::vector<bool> heard;
    notify->Bind([&](bool v) { heard.push_back(v); });
    isNew.value(true);
    EXPECT_TRUE(both->value());
    level->value(3);
    EXPECT_FALSE(both->value());
    isNew.value(false);
    // Bind tells true at once, as level 1 is below 3. The flag stays true through isNew when level
    // becomes 3, so the next call is the false at the end.
    EXPECT_THAT(heard, ElementsAre(true, false));
}

TEST(Aggregates, AskNoFurtherThanNeeded) {
    int asked = 0;
    const auto ask = [&](bool answer) {
        return [&asked, answer](const Effect*) {
            ++asked;
            return answer;
        };
    };
    const auto cells = CellsWith({&slow, &slow, &slow});
    MergeAnyTrue(cells, ask(true))->value();
    MergeAllTrue(cells, ask(false))->value();
    // One question for each merge: the first true settles "any" and the first false settles "all".
    EXPECT_EQ(asked, 2);
}

TEST(Aggregates, CountWhatIsAbsentInAnyForm) {
    enum class Role { Maniac, Survivor };
    // A zero or the first enum value is still a value; only an empty text or an empty optional
    // counts as absent.
    EXPECT_TRUE(MergeAnyNotNull(std::vector{MakeCell(0)})->value());
    EXPECT_TRUE(MergeAnyNotNull(std::vector{MakeCell(Role::Maniac)})->value());
    EXPECT_FALSE(MergeAnyNotNull(std::vector{MakeCell(Engine::Text())})->value());
    EXPECT_FALSE(MergeAnyNotNull(std::vector{MakeCell(std::optional<int>())})->value());
    EXPECT_TRUE(MergeAnyNotNull(std::vector{MakeCell(std::optional(0))})->value());
}

TEST(Aggregates, TellNaNAgainOnlyAsASum) {
    const auto cells = CellsWith({&none, nullptr});
    int sums = 0, maxima = 0;
    MergeSumNullable(cells, &Effect::speed)->ListenUpdates([&] { ++sums; });
    MergeMaxNullable(CellsWith({nullptr}), &Effect::speed, NaN)->ListenUpdates([&] { ++maxima; });
    MergeMaxNullable(
        cells, [](const Effect*) { return NaN; }, NaN)
        ->ListenUpdates([&] { ++maxima; });
    cells[1]->value(&slow);
    // The sum is NaN before and after the write, yet it is told again because NaN differs from
    // NaN. The maximum over nothing but NaN stays at Lowest and is not told.
    EXPECT_EQ(sums, 1);
    EXPECT_EQ(maxima, 0);
}

TEST(MergeSum, AddsFloatsExactlyAndSumStepByStep) {
    const std::vector cells{MakeCell(16777216.0f), MakeCell(1.0f), MakeCell(1.0f)};
    // 16777216 is 2 to the power of 24, above which floats are 2 apart. Adding 1 step by step
    // rounds back each time, while MergeSum rounds only the exact total.
    EXPECT_EQ(MergeSum(cells)->value(), 16777218.0f);
    EXPECT_EQ(Sum(cells), 16777216.0f);
    // Cell(2) is a temporary, so the sum is read within the same expression.
    EXPECT_EQ(MergeSumParams(MakeCell(1), Cell(2), MakeCell(3))->value(), 6);
}

TEST(MergeSum, RefusesWhatAnIntCannotHold) {
    const std::vector cells{MakeCell(std::numeric_limits<int>::max()), MakeCell(0)};
    const auto sum = MergeSum(cells);
    std::vector<int> heard;
    sum->Bind([&](int v) { heard.push_back(v); });
    EXPECT_THROW(cells[1]->value(1), std::overflow_error);
    EXPECT_THROW(sum->value(), std::overflow_error);
    // The refused write stayed in cells[1], and the listener is still there after the exception,
    // so it hears 5 + 1 = 6.
    cells[0]->value(5);
    EXPECT_THAT(heard, ElementsAre(std::numeric_limits<int>::max(), 6));
}

TEST(MergeIntoConditionalCounter, CountsTheObjectsWhoseFlagIsSet) {
    struct Survivor {
        Cell<bool> isWounded;
    };
    const std::vector survivors{
        std::make_shared<Survivor>(), std::make_shared<Survivor>(), std::make_shared<Survivor>()};
    const auto wounded = MergeIntoConditionalCounter(survivors, &Survivor::isWounded);
    std::vector<int> heard;
    wounded->Bind([&](int v) { heard.push_back(v); });
    for (const auto& survivor : survivors) survivor->isWounded.value(true);
    survivors[1]->isWounded.value(false);
    // Bind tells 0 first; then each flag that is set adds one, and the cleared flag takes one
    // away.
    EXPECT_THAT(heard, ElementsAre(0, 1, 2, 3, 2));
}
