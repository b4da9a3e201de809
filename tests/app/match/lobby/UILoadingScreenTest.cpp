/*
 * Checks that the loading screen names each map in turn and that its hint varies from one call to
 * the next.
 */
#include "app/match/lobby/UILoadingScreen.h"

#include "app/AppFixture.h"
#include "config/Map.h"

#include <set>

namespace GameCore::UI {
namespace {

using UILoadingScreenTest = AppFixture;

TEST_F(UILoadingScreenTest, ShowsTheMapAndChangingHints) {
    Start();
    const auto screen = UILoadingScreen::instance();
    screen->Show();
    std::string name;
    for (const auto map : EnumValues(Data::Maps::Map{})) {
        name = ToText(map);
        // The screen counts maps from zero, the enumeration from one.
        screen->Prepare(static_cast<int>(map) - 1);
        EXPECT_THAT(ui.Texts("labelLevelname"), testing::ElementsAre("The " + name));
        ExpectGoodLayout("loading-" + name);
    }

    std::set<std::string> hints;
    // One repeated hint proves nothing, so thirty draws have to give at least two different ones.
    for (int i = 0; i < 30; ++i) {
        screen->Prepare(Data::Maps::Count);
        hints.insert(ui.Texts("LoadingScreen/labelDescription").at(0));
    }
    EXPECT_GT(hints.size(), 1u);
    // Preparing with the count changes the hint but keeps the last map's name.
    EXPECT_THAT(ui.Texts("labelLevelname"), testing::ElementsAre("The " + name));
}

} // namespace
} // namespace GameCore::UI
