/*
 * Plays decorative animations on a simulated clock and compares positions, opacity and object
 * counts with values worked out from the attributes in the markup. Waits within a test add up, so
 * each check depends on the ones before it keeping their durations. Loops run over two cycles to
 * show that an animation repeats without drift or a second delay.
 */
#include "app/common/kit/decorations/VarnickTweenPath.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetFixture.h"

namespace Varnick::Tools {
namespace {

using Engine::Vector3;
using testing::ElementsAre;
using testing::FloatNear;

struct DecorationsTest : Engine::WidgetFixture {
    Engine::Transform& Place(const char* name) { return shown->FindNamed(name)->transform(); }
    /// The particles that are shown, below an object.
    std::vector<Engine::Handle<Engine::Image>> Particles(const char* name) {
        return shown->FindNamed(name)->FindAll<Engine::Image>();
    }
};

TEST_F(DecorationsTest, ALightWaitsOnceAndThenSweepsAgainAndAgain) {
    Show(
        R"(<Image with="VarnickAnimLights" Duration="1" Delay="2" Max_alpha="0.8" Pos_from="-100 0" Pos_to="100 20"/>)");
    ui.Wait(1.9);
    EXPECT_EQ(The("Image")->alpha(), 0);
    ui.Wait(0.4);
    // The expected values are those a quarter of the way into a sweep: x is -100 + 200 / 4 = -50,
    // and alpha is half of 0.8. The waits of 0.24 and 0.76 add up to one Duration, so the second
    // round meets the same point only if Delay is not repeated.
    for (int sweep = 0; sweep < 2; ++sweep) {
        EXPECT_NEAR(The("Image")->alpha(), 0.4f, 0.08f);
        EXPECT_NEAR(Place("Image").localPosition().x, -50, 10);
        ui.Wait(0.24);
        EXPECT_NEAR(The("Image")->alpha(), 0.8f, 0.08f);
        ui.Wait(0.76);
    }
}

TEST_F(DecorationsTest, ParticlesFadeAtBothEndsOfTheirWayAndAreReused) {
    Show(
        R"(<Object name="Generator" with="VarnickParticleGenerator" listOfSprites="star" minCountPerGeneration="3"
                    maxCountPerGeneration="3" minGenerationPeriod="2" maxGenerationPeriod="2" minScale="1" maxScale="1"
                    minDistance="100" maxDistance="100" minSpeed="100" maxSpeed="100"/>)");
    const auto alpha = [this] { return Particles("Generator").front()->alpha(); };
    ASSERT_EQ(Particles("Generator").size(), 3);
    // At speed 100 over distance 100 a particle lives 1 s, with a tenth of that for each fade.
    // Alpha is 0.4 after 0.04 s, and 0.6 after 0.94 s, when 0.06 s remain.
    ui.Wait(0.04);
    EXPECT_NEAR(alpha(), 0.4f, 0.05f);
    ui.Wait(0.4);
    EXPECT_EQ(alpha(), 1);
    EXPECT_NEAR(Particles("Generator").front()->transform().localPosition().x, 44, 1);
    ui.Wait(0.5);
    EXPECT_NEAR(alpha(), 0.6f, 0.05f);
    ui.Wait(0.5);
    EXPECT_TRUE(Particles("Generator").empty());
    ui.Wait(1);
    EXPECT_EQ(Particles("Generator").size(), 3);
    // Hidden children count here too, so three rather than six shows that the second generation
    // took over the objects of the first.
    EXPECT_EQ(shown->FindNamed("Generator")->children().size(), 3);
}

TEST_F(DecorationsTest, ParticlesKeepTheirDirectionWhenTheirParentTurns) {
    Show(
        R"(<Object name="Parent" turn="0 0 10"><Object name="Particles" with="VarnickParticlesPositioner"/></Object>)");
    Place("Parent").localEulerAngles({0, 0, 50});
    ui.Frame();
    // With the parent at 50 degrees, a world angle of 20 means the child has turned itself back by
    // 30.
    EXPECT_NEAR(Place("Particles").eulerAngles().z, 20, 0.01f);
}

TEST_F(DecorationsTest, APathIsWalkedAtConstantSpeed) {
    Show(R"(<Object name="Walker" with="VarnickTweenPath" listOfPositions="0 0; 3 0; 3 4" duration="12"/>
            <Object name="Stuck" at="7 7" with="VarnickTweenPath" listOfPositions="1 1"/>)");
    const auto walker = shown->FindNamed("Walker")->Get<VarnickTweenPath>();
    // The path closes on its first point, so its sides are 3, 4 and 5. The factors are the share
    // of the length covered at each corner's end: 3/12, 7/12 and 12/12.
    EXPECT_THAT(walker->factorPoints(), ElementsAre(FloatNear(0.25f, 1e-4f), FloatNear(7 / 12.f, 1e-4f), 1));
    // The waits accumulate, at one unit a second: about 1.5, 5, 9.5 and 13.5 units. The third
    // point is 2.5 along the closing side, and the fourth is 1.5 into the next lap.
    const std::pair<double, Vector3> steps[] = {
        {1.48, {1.5f, 0, 0}}, {3.5, {3, 2, 0}}, {4.5, {1.5f, 2, 0}}, {4, {1.5f, 0, 0}}};
    for (const auto& [seconds, expected] : steps) {
        ui.Wait(seconds);
        EXPECT_NEAR(Place("Walker").localPosition().Distance(expected), 0, 0.03f);
    }
    // A path with a single point has no length, so the object keeps its own place instead of
    // jumping to 1 1.
    EXPECT_EQ(Place("Stuck").localPosition(), (Vector3{7, 7, 0}));
}

TEST_F(DecorationsTest, AnEmitterFollowsACurveInWholeParticles) {
    Show(
        R"(<Object name="Sparks" with="TweenParticles" curve="0 1; 1 1" maxParticles="120" SparkEmitter.lifetime="9">
              <Widget name="templateObject"/>
            </Object>)");
    const auto count = [this] { return shown->FindNamed("Sparks")->FindAll<Engine::Widget>().size(); };
    EXPECT_EQ(count(), 120);
    // The lifetime of 9 outlasts this wait, so the count only grows.
    ui.Wait(2);
    EXPECT_NEAR(double(count()), 220, 2) << "2.4 a frame";
}

TEST_F(DecorationsTest, AnHourglassTurnsOverAndItsSandRuns) {
    Show("<Prefabs.UI.Parts.HourGlass/>");
    const auto fill = [this](const char* name) { return The<Engine::Image>(name)->fillAmount; };
    for (int turn = 0; turn < 2; ++turn) {
        ui.Wait(1);
        // A half turn may be reported as 180 or -180, hence the absolute value. The waits make a
        // cycle of 3 s, with the sand halfway at 1 s and run out by 2.5 s.
        EXPECT_NEAR(std::abs(Place("hourGlass").localEulerAngles().z), 180, 0.1f);
        EXPECT_NEAR(fill("topSand"), 0.5f, 0.05f);
        EXPECT_NEAR(fill("bottomSand"), 0.5f, 0.05f);
        ui.Wait(1.5);
        EXPECT_EQ(fill("topSand"), 0);
        EXPECT_EQ(fill("bottomSand"), 1);
        ui.Wait(0.5);
    }
}

} // namespace
} // namespace Varnick::Tools
