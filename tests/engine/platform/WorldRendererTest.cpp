/*
 * Renders small scenes and compares single pixels with colors worked out by hand. Build sets up a
 * scene under a camera that looks straight down, TakeScreenshot fills the picture, and Seen finds
 * the pixel of a point in the world through the main camera. The picture must therefore be taken
 * again after each change to the scene, and the camera must still stand as it did then.
 */
#include "engine/core/Resources.h"
#include "engine/core/math/Numbers.h"
#include "engine/platform/Screenshot.h"
#include "engine/scene/Probe.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/CameraImageEffect.h"
#include "engine/scene/rendering/Light.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Template.h"

#include <gtest/gtest.h>
#include <string>
#include <tuple>

namespace Engine {
namespace {

class WorldRendererTest : public StageFixture {
protected:
    // The folder is shared by the whole program, so the destructor sets it back for the tests that
    // follow.
    WorldRendererTest() { Resources::folder("tests/engine/platform/assets"); }
    ~WorldRendererTest() override { Resources::folder("assets"); }

    /// Builds `content` in front of a camera that looks straight down on the ground from -10 to 10.
    Handle<SceneObject> Build(const std::string& content) {
        // Half the field of view is 5.71 degrees, and 100 * tan(5.71) = 10, so the ground from -10
        // to 10 fills the picture. With 200 pixels that makes 10 for each unit: x = 5 lies at
        // pixel 150.
        stage.input().screenSize = {200, 200};
        return Template::Parse(
                   R"(<Object><Camera at="0 100 0" turn="90 0 0" fieldOfView="11.42"/>)" + content +
                   "</Object>")
            .Instantiate();
    }

    Color Seen(Vector3 point) const {
        const Vector3 pixel = Camera::Main()->WorldToScreenPoint(point);
        // Screen points count from the bottom and rows of the bitmap from the top, so y is turned
        // over: 80 becomes row 119.
        return picture.At(Truncate(pixel.x), picture.size.height - 1 - Truncate(pixel.y));
    }

    Bitmap picture;
};

TEST_F(WorldRendererTest, DrawsEveryShapeWhereTheCameraSaysItIs) {
    const auto scene = Build(R"(
        <Atmosphere ambient="#FFFFFF" fog="#0000FF"/>
        <Box at="-6 0 5" size="3" color="#800000"/> <Cylinder at="0 0 5" size="3" color="#800000"/>
        <Cone at="6 0 5" size="3" color="#800000"/> <Sphere at="-6 0 -2" size="3" color="#800000"/>
        <Wedge at="0 0 -2" size="3" color="#800000"/> <Quad at="6 0 -2" size="3" color="#800000"/>
        <Quad at="3 0 -7" scale="-3 3 3" color="#800000"/>)");
    picture = TakeScreenshot();

    const auto objects = scene->children();
    // Starts at 2 because the camera and the atmosphere are the first two children.
    for (std::size_t i = 2; i < objects.size(); ++i) // from inside, a face would get the dim light from below
        EXPECT_NEAR(Seen(objects[i]->transform().position()).r, 0.48f, 0.04f) << objects[i]->name();
    // The negative width mirrors the last quad about its own middle, so it covers x from 1.5 to
    // 4.5. Here is nothing, and the blue of the fog shows.
    EXPECT_EQ(Seen({-3, 0, -7}), Color::Rgb(0x0000FF));
}

TEST_F(WorldRendererTest, LightsAndShadowsFallWhereTheyShould) {
    Build(R"(
        <Atmosphere ambient="#000000"/> <Quad size="30" color="#808080"/>
        <Light kind="directional" turn="45 90 0" color="#0000FF"/>
        <Box at="-4 4 6" size="2" shadows="only"/> <Box at="-4 4 1" size="2" shadows="off"/>
        <Light at="-6 1 -6" range="3" color="#FF0000"/>
        <Light kind="spot" at="5 3 -6" turn="90 0 0" angle="40" color="#00FF00"/>)");
    picture = TakeScreenshot();

    // The blue light falls at 45 degrees towards +x, so a box 4 above the ground at x = -4 throws
    // its shadow at x = 0. The box at z = 1 hangs in the same way but casts none.
    EXPECT_EQ(Seen({0, 0, 6}).b, 0);
    EXPECT_GT(Seen({0, 0, 1}).b, 0.3f);
    EXPECT_EQ(Seen({-4, 0, 6}), Seen({0, 0, 1})) << "a caster of only a shadow is invisible";
    EXPECT_GT(Seen({-6, 0, -6}).r, 0.5f);
    // The red light is about 4.1 away from here, beyond its range of 3.
    EXPECT_EQ(Seen({-2, 0, -6}).r, 0);
    EXPECT_GT(Seen({5, 0, -6}).g, 0.5f);
    // The cone opens 20 degrees to each side, which from a height of 3 gives a radius of 1.1 on
    // the ground; this point is 2 away.
    EXPECT_EQ(Seen({7, 0, -6}).g, 0) << "in range, but outside the cone";
}

TEST_F(WorldRendererTest, ThePlainShaderShowsEveryFaceInItsOwnColor) {
    Build(R"(
        <Atmosphere ambient="#000000"/> <Quad size="30" color="#808080"/>
        <Light kind="directional" turn="45 90 0" color="#0000FF"/>
        <Light at="-6 1 -6" range="3" color="#FF0000"/> <Box at="-4 4 6" size="2" shadows="only"/>)");
    Camera::Main()->shader = SolidShader::Plain;
    picture = TakeScreenshot();
    // With lighting these points would be in shadow, in blue light and in red light. The plain
    // shader gives all three the same gray, 0x80 / 0xFF = 0.5.
    for (const Vector3 point : {Vector3{0, 0, 6}, {0, 0, 1}, {-6, 0, -6}}) {
        EXPECT_NEAR(Seen(point).r, 0.5f, 0.02f);
        EXPECT_NEAR(Seen(point).b, 0.5f, 0.02f);
    }
}

TEST_F(WorldRendererTest, BlendsTranslucentSolidsAndSprites) {
    Build(R"(
        <Atmosphere ambient="#000000"/> <Quad size="30" color="#800000" glow="1"/>
        <Box at="-5 1 5" size="3" color="#008000 0.5" glow="1"/>
        <SpriteRenderer at="5 1 5" size="8" color="#0000FF" additive="true"/>
        <SpriteRenderer at="0 1 -5" size="8" color="#0000FF" picture="sprites/footprint" facing="up" turn="0 90 0"/>)");
    picture = TakeScreenshot();

    // Half of the box's green 0.5 and half of the ground's red 0.5 are left, 0.25 each.
    EXPECT_NEAR(Seen({-5, 1, 5}).r, 0.25f, 0.02f);
    EXPECT_NEAR(Seen({-5, 1, 5}).g, 0.25f, 0.02f);
    // An additive sprite only adds its blue, so the red beneath keeps its full 0.5.
    EXPECT_NEAR(Seen({5, 1, 5}).r, 0.5f, 0.02f);
    EXPECT_GT(Seen({5, 1, 5}).b, 0.9f);
    EXPECT_EQ(Seen({1.2f, 1, -4.2f}), Color::Rgb(0x0000FF)) << "the sole points to +x";
    // This point lies within the sprite's square, which reaches from z = -9 to -1, but beside the
    // footprint, where the picture is clear.
    EXPECT_EQ(Seen({0, 1, -3}).b, 0);
}

TEST_F(WorldRendererTest, AFadingRoofLooksLikeOneSurface) {
    const auto scene = Build(R"(
        <Atmosphere ambient="#000000"/> <Quad at="0 -5 0" size="30" color="#800000" glow="1"/>
        <Object name="Roof">
          <Box at="0 3 0" size="18 0.2 18" color="#000080" glow="1"/>
          <Box name="Chimney" at="-5 0 5" size="4 8 4" color="#008000" glow="1"/>
        </Object>
        <Box name="Ghost" at="5 0 5" size="4" color="#008000" glow="1"/>
        <SpriteRenderer name="Below" at="-5 1 -5" size="8" color="#00FF00"/>
        <SpriteRenderer name="Above" at="5 5 -5" size="8" color="#00FF00"/>)");
    // All parts of the roof fade together as shells. The ghost fades below without that mark, so
    // it must still be seen through the roof.
    for (const auto& part : scene->FindPath("Roof")->FindAll<Solid>()) {
        part->material.alpha = 0.5f;
        part->material.isShell = true;
    }
    scene->FindPath("Ghost")->Get<Solid>()->material.alpha = 0.6f;
    picture = TakeScreenshot();

    // The ground gives red 0.5 and the roof lets half through. Over the chimney no blue appears,
    // so the roof behind it does not shine through. The ghost leaves 0.5 * 0.4 = 0.2 red and 0.5 *
    // 0.6 = 0.3 green, which the roof halves to 0.1 and 0.15 before adding 0.25 blue. Smoke below
    // is halved as well, smoke above is not.
    const std::tuple<const char*, Vector3, Color> cases[] = {
        {"roof", {}, {0.25f, 0, 0.25f}},
        {"chimney", {-5, 4, 5}, {0.25f, 0.25f, 0}},
        {"another thing that has faded, below", {5, 2, 5}, {0.1f, 0.15f, 0.25f}},
        {"smoke below", {-5, 1, -5}, {0, 0.5f, 0.25f}},
        {"smoke above", {5, 5, -5}, {0, 1, 0}},
    };
    for (const auto& [what, point, expected] : cases) {
        const Color seen = Seen(point);
        EXPECT_NEAR(seen.r, expected.r, 0.04f) << what;
        EXPECT_NEAR(seen.g, expected.g, 0.04f) << what;
        EXPECT_NEAR(seen.b, expected.b, 0.04f) << what;
    }
}

TEST_F(WorldRendererTest, RunsTheCamerasHooksAndImageEffects) {
    const auto scene = Build(R"(
        <Atmosphere ambient="#000000"/> <Quad size="30" color="#404040" glow="1"/> <Light at="0 1 0"/>)");
    const auto light = scene->Find<Light>();
    const auto camera = Camera::Main();
    // The light is off just while the camera draws. If the hook came too late, the ground would be
    // brighter than its glow of 0.25.
    camera->beforeCulling->Add([light] { light->enabled(false); });
    camera->afterDrawing->Add([light] { light->enabled(true); });
    const auto effect = camera->object()->Add<BrightnessEffect>();
    effect->SetBrightness(1.6f);
    effect->SetContrast(2);
    picture = TakeScreenshot();
    // Brightness comes first, then contrast around the middle: 0.25 * 1.6 = 0.4, and (0.4 - 0.5) *
    // 2 + 0.5 = 0.3.
    EXPECT_NEAR(Seen({}).r, (0.25f * 1.6f - 0.5f) * 2 + 0.5f, 0.02f);
    EXPECT_TRUE(light->enabled());

    // Two more effects halve the 0.3 one after the other, to 0.075. If both began from the same
    // picture, it would be 0.15.
    for (int i = 0; i < 2; ++i) camera->object()->Add<BrightnessEffect>()->SetBrightness(0.5f);
    picture = TakeScreenshot();
    EXPECT_NEAR(Seen({}).r, 0.3f / 4, 0.02f) << "each effect starts from the picture of the one before";

    for (const auto& each : camera->object()->GetAll<CameraImageEffect>()) each->enabled(false);
    picture = TakeScreenshot();
    EXPECT_NEAR(Seen({}).r, 0.25f, 0.01f);
}

TEST_F(WorldRendererTest, DrawsTheYardAsANightWithWarmLamps) {
    Scenes::Load("Yard");
    Frame();
    picture = TakeScreenshot();
    // Kept for people to look at; the checks below read the bitmap in memory.
    picture.SavePng("build/shots/yard.png");

    // Compares colors instead of fixing them, so the scene may change in detail: near a lamp red
    // must lead, in the dark blue must, and the lamp must more than double the red.
    const Color lit = Seen({-3, 0, 4});
    const Color dark = Seen({8, 0, 6});
    EXPECT_GT(lit.r, lit.b);
    EXPECT_GT(dark.b, dark.r);
    EXPECT_GT(lit.r, 2 * dark.r);
}

} // namespace
} // namespace Engine
