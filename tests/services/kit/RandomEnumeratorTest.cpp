/*
 * Draws whole passes from enumerators over eight numbers and compares their orders. One enumerator
 * repeats endlessly, one stops after a single pass until Reset, and one comes from an enumerable.
 */
#include "services/kit/monitoring/RandomEnumerator.h"

#include <gmock/gmock.h>

namespace QuendryKit::Tools {
namespace {

using testing::UnorderedElementsAreArray;

const std::vector<int> Numbers{1, 2, 3, 4, 5, 6, 7, 8};

// The size is tested before MoveNext, so a full pass doesn't use up the first element of the next
// one.
std::vector<int> TakePass(RandomEnumerator<int>& enumerator) {
    std::vector<int> pass;
    while (pass.size() < Numbers.size() && enumerator.MoveNext()) pass.push_back(enumerator.Current());
    return pass;
}

TEST(RandomEnumerator, GivesEachElementOncePerPass) {
    RandomEnumerator endless(Numbers, true, 1);
    const std::vector<int> first = TakePass(endless);
    EXPECT_THAT(first, UnorderedElementsAreArray(Numbers));
    EXPECT_THAT(TakePass(endless), testing::AllOf(UnorderedElementsAreArray(Numbers), testing::Ne(first)));

    // The same seed, 1, gives the same first order as above. After the end, Current still holds
    // the last element.
    RandomEnumerator single(Numbers, false, 1);
    EXPECT_EQ(TakePass(single), first);
    EXPECT_FALSE(single.MoveNext());
    EXPECT_EQ(single.Current(), first.back());
    single.Reset();
    EXPECT_THAT(TakePass(single), UnorderedElementsAreArray(Numbers));

    RandomEnumerator<int> anew = RandomEnumerable(Numbers, false).GetEnumerator();
    EXPECT_THAT(TakePass(anew), UnorderedElementsAreArray(Numbers));
    EXPECT_FALSE(anew.MoveNext());
    EXPECT_THROW(RandomEnumerator(std::vector<int>(), true), std::invalid_argument);
}

} // namespace
} // namespace QuendryKit::Tools
