#include "app/menus/profile/PlayerNameValidator.h"

#include <gtest/gtest.h>

namespace GameCore::UI {
namespace {

TEST(PlayerNameValidatorTest, ReportsTheFirstRuleThatIsBroken) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"Bo b", ""},
        {"a1", ""},
        {"Abcdefghijklmno", ""},
        {" Bob", "Setting_Error_NameNotBeginWithSpace"},
        {"_Bob", "Setting_Error_CharNotValid"},
        {"Я", "Setting_Error_CharNotValid"},
        {"", "Setting_Error_Long"},
        {"B", "Setting_Error_Long"},
        {"B_b ", "Setting_Error_noSpaceOnLastCharName"},
        {"Bo\tb", "Setting_Error_noSpaceOnFirstCharName"},
        {"Boб", "Setting_Error_noSpaceOnFirstCharName"},
        {"Bo  b", "Setting_Error_OneSpace"},
        {"Bo b b", "Setting_Error_OneSpace"},
        {"Abcdefghijklmnop", "Setting_Error_CharError"}};
    for (const auto& [name, error] : cases)
        EXPECT_EQ(PlayerNameValidator::FindError(name).value_or(""), error) << name;
}

} // namespace
} // namespace GameCore::UI
