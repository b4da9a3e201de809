/*
 * Checks how languages are looked up by code or name, and how a label bound to a function gets its
 * text again when the language changes.
 */
#include "app/common/text/LocalizationManager.h"

#include "app/common/text/UII2Localize.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/WidgetFixture.h"
#include "engine/widgets/localisation/Localisation.h"

namespace GameCore::UI {
namespace {

using LocalizationManagerTest = Engine::WidgetFixture;

TEST_F(LocalizationManagerTest, UnknownLanguagesGiveTheDefault) {
    EXPECT_EQ(LocalizationManager::GetLanguageDataByCode("ru").Name, "Russian");
    EXPECT_EQ(LocalizationManager::GetLanguageDataByCode("xx").Name, "English");
    EXPECT_EQ(LocalizationManager::GetLanguageData("Russian").Code, "ru");
    EXPECT_EQ(LocalizationManager::GetLanguageData("Finnish").Code, "en");
    EXPECT_EQ(LocalizationManager::GetLanguageDataByName("Russian")->Code, "ru");
    // Unlike the other two lookups, this one doesn't fall back on English, so its callers have to
    // handle null.
    EXPECT_EQ(LocalizationManager::GetLanguageDataByName("Finnish"), nullptr);
}

TEST_F(LocalizationManagerTest, ABindingFollowsTheLanguageUntilItIsReplacedOrItsLabelIsDestroyed) {
    Show(R"(<Label active="false"/>)");
    const auto label = The<Engine::TextLabel>("Label");
    int replacedCalls = 0;
    // Binding runs the function at once, which brings replacedCalls to 1. The second Bind on the
    // same label must drop this function, so the count is still 1 after the language has changed.
    LocalizationManager::Bind(label, [&] { return std::to_string(++replacedCalls); });
    LocalizationManager::Bind(label, [] { return UII2Localize::GetLocalization("Tooltip_Reward") + "!"; });
    EXPECT_EQ(label->text(), "Reward!");

    Engine::Localisation::language("Russian");
    EXPECT_EQ(label->text(), "Награда!");
    EXPECT_EQ(replacedCalls, 1);

    // The empty layout destroys the label, and its binding has to go with it before the next
    // change of language.
    Show("");
    Engine::Localisation::language("English"); // a binding that had survived would log an error
}

} // namespace
} // namespace GameCore::UI
