/*
 * Tests the functions that pick the Russian word form of the metre for a number, and the one that
 * replaces the marks in a text with these forms.
 */
#include "tools/TextUtils.h"

#include <gtest/gtest.h>

namespace GameCore::Tools::TextUtils {
namespace {

// The last digit doesn't decide alone: 21 takes "метр", but 11 takes "метров".
TEST(TextUtils, ChoosesTheFormOfTheUnit) {
    const struct {
        std::int32_t number;
        std::string meter;
        std::string genitive;
    } cases[] = {
        {0, "метров", "метров"},
        {1, "метр", "метра"},
        {2, "метра", "метров"},
        {4, "метра", "метров"},
        {5, "метров", "метров"},
        {11, "метров", "метров"},
        {12, "метров", "метров"},
        {19, "метров", "метров"},
        {21, "метр", "метра"},
        {22, "метра", "метров"},
        {111, "метр", "метра"},
    };
    for (const auto& [number, meter, genitive] : cases) {
        EXPECT_EQ(NumericValue_Meter(number), meter) << number;
        EXPECT_EQ(NumericValue_MeterRP(number), genitive) << number;
    }
}

TEST(TextUtils, WritesOutTheUnitAfterEachNumber) {
    EXPECT_EQ(CheckNumericValues("Беги 5[m]!"), "Беги 5 метров!");
    EXPECT_EQ(
        CheckNumericValues("1[m] или 11[m], не ближе 21[m-rp]"), "1 метр или 11 метров, не ближе 21 метра");
    // A mark at the very start of the text stays as it is, whereas one that follows a word instead
    // of a number throws.
    EXPECT_EQ(CheckNumericValues("[m] и 2[m]"), "[m] и 2 метра");
    EXPECT_EQ(CheckNumericValues(""), "");
    EXPECT_THROW(CheckNumericValues("много [m]"), std::invalid_argument);
}

} // namespace
} // namespace GameCore::Tools::TextUtils
