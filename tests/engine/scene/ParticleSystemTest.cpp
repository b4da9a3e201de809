/*
 * Builds particle systems from markup, steps them in eighths of a second, and checks their
 * particle counts and sprites.
 */
#include "engine/scene/particles/ParticleSystem.h"

#include "engine/scene/Probe.h"
#include "engine/scene/templates/Template.h"

namespace Engine {
namespace {

struct ParticleSystemTest : StageFixture {
    Handle<ParticleSystem> Emitter(const std::string& attributes) {
        return Template::Parse("<ParticleSystem " + attributes + "/>").Instantiate()->Find<ParticleSystem>();
    }
    void Run(int eighths) {
        // An eighth has an exact binary value, so the times add up without rounding and the counts
        // can be compared exactly.
        for (int i = 0; i < eighths; ++i) Frame(0.125);
    }
};

TEST_F(ParticleSystemTest, EmitsByRateAndBurstForOneCycleOrInALoop) {
    const auto once = Emitter("rate='4' burst='10' lifetime='60' loop='false'");
    const auto looping = Emitter("rate='4' burst='10' lifetime='60'");
    const auto waiting = Emitter("rate='4' lifetime='60' playOnEnable='false'");
    Run(24);
    // Three seconds have passed. One cycle gives 10 + 4 = 14 particles, three give 42, and none is
    // old enough to go.
    EXPECT_EQ(once->particleCount(), 14u);
    EXPECT_FALSE(once->isPlaying());
    EXPECT_EQ(looping->particleCount(), 42u);
    EXPECT_EQ(waiting->particleCount(), 0u);
}

TEST_F(ParticleSystemTest, ParticlesFlyAndFadeOutAfterItStops) {
    const auto system = Emitter("burst='1' spread='0' speed='2' lifetime='1'");
    Run(1);
    system->Stop();
    Run(4);
    std::vector<WorldSprite> sprites;
    system->AppendSprites(sprites);
    ASSERT_EQ(sprites.size(), 1u);
    // The frame that emits doesn't age the particle: four eighths at speed 2 are one unit, and
    // half its lifetime leaves half its alpha.
    EXPECT_EQ(sprites[0].position, Vector3::Up);
    EXPECT_FLOAT_EQ(sprites[0].color.a, 0.5f);
    Run(8);
    EXPECT_EQ(system->particleCount(), 0u);
}

} // namespace
} // namespace Engine
