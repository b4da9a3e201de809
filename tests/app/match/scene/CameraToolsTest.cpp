/*
 * Checks small camera helpers on their own, each built from markup without a match.
 */
#include "app/match/scene/camera/CameraLightRenderer.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/Light.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/WidgetFixture.h"

namespace GameCore {
namespace {

using CameraToolsTest = Engine::WidgetFixture;

TEST_F(CameraToolsTest, TheMeterAveragesTheRatesOfAnInterval) {
    Show(R"(<Label name="Meter" with="FPSMeter" label="." updateInterval="0.49"/>)");
    for (int frame = 0; frame < 50; ++frame) {
        // The frames alternate between 25 and 100 a second, and the mean of those rates is 62.5.
        // Dividing frames by time would give 2 / 0.05 = 40 instead.
        time.Advance(frame % 2 == 0 ? 0.04 : 0.01);
        stage.Step();
    }
    EXPECT_EQ(The<Engine::TextLabel>("Meter")->text(), "FPS: 62.50");
}

TEST_F(CameraToolsTest, ALightIsOffOnlyWhileTheCameraThatExcludesItDraws) {
    Show(R"(<Camera with="CameraLightDisabler" lights="Light"><Light/></Camera>)");
    const auto camera = shown->Find<Engine::Camera>();
    // The test raises the camera's events by hand in drawing order, so the light's absence can be
    // seen between them.
    camera->beforeCulling->Raise();
    EXPECT_TRUE(Engine::Light::All().empty());
    camera->afterDrawing->Raise();
    EXPECT_EQ(Engine::Light::All().size(), 1u);
}

TEST_F(CameraToolsTest, ACameraDrawsEverythingWithTheChosenShader) {
    Show(R"(<Camera with="CameraLightRenderer" shader="plain"/>)");
    const auto camera = shown->Find<Engine::Camera>();
    EXPECT_EQ(camera->shader, Engine::SolidShader::Lit);
    // The chosen shader takes effect with this call; until then the camera keeps Lit.
    camera->object()->Get<CameraLightRenderer>()->UpdateShader();
    EXPECT_EQ(camera->shader, Engine::SolidShader::Plain);
}

} // namespace
} // namespace GameCore
