/*
 * Checks that the loading screen names the map it is prepared for, and that repeated preparation
 * changes the hint.
 */
#include "app/ui/menus/UILoadingScreen.h"

#include "app/AppFixture.h"

#include <set>

namespace GameCore::UI {
namespace {

using UILoadingScreenTest = AppFixture;

TEST_F(UILoadingScreenTest, ShowsTheMapAndChangingHints) {
    Start();
    const auto screen = UILoadingScreen::instance();
    screen->Show();
    for (int index = 0; const std::string name : {"Bunker", "Village", "City"}) {
        screen->Prepare(index++);
        EXPECT_THAT(ui.Texts("labelLevelname"), testing::ElementsAre("The " + name));
        ExpectGoodLayout("loading-" + name);
    }

    std::set<std::string> hints;
    for (int i = 0; i < 30; ++i) {
        // The maps above have the indices 0 to 2. Preparing index 3 must still yield a hint, and
        // leaves the last map's name in place.
        screen->Prepare(3);
        hints.insert(ui.Texts("LoadingScreen/labelDescription").at(0));
    }
    EXPECT_GT(hints.size(), 1u);
    EXPECT_THAT(ui.Texts("labelLevelname"), testing::ElementsAre("The City"));
}

} // namespace
} // namespace GameCore::UI
