#include "engine/widgets/WidgetFixture.h"

namespace GameCore::UI {
namespace {

struct DesignCorrectionTest : Engine::WidgetFixture {};

TEST_F(DesignCorrectionTest, ShrinksItsWidgetsOnANarrowScreen) {
    Show(R"(<Widget name="Line"/> <Widget name="Start"/>
            <Object with="UICharacterSelection_DesignCorrection" wgtBottomLine="Line" wgtStart="Start"/>)");
    const std::pair<Engine::Vector2, float> cases[] = {
        {{1000, 1000}, 0.56f},
        {{1200, 900}, 0.7515f},
        {{1600, 1000}, 0.9046f},
        {{1600, 900}, 1},
        {{2000, 1000}, 1}};
    for (const auto& [screen, scale] : cases) {
        ui.ResizeScreen(screen);
        ui.Frame();
        for (const char* name : {"Line", "Start"})
            EXPECT_NEAR(shown->FindNamed(name)->transform().localScale().x, scale, 0.0001f) << screen.x;
    }
}

} // namespace
} // namespace GameCore::UI
