/*
 * Runs an animator on a figure with one leg and checks which state it is in, where the leg stands
 * and which events it raises. Tests set parameters or triggers or play a state by name, and the
 * frames that follow choose the state, blend the pose and move the leg. Time passes only through
 * Frame, mostly in sixteenths of a second, which binary numbers hold exactly.
 */
#include "engine/scene/animation/Animator.h"

#include "engine/scene/Probe.h"
#include "engine/scene/templates/Element.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

// The order of the states counts: Idle always applies, so Run has to stand above it to be chosen.
// Throw has no condition and is reached through Play. The figure has no tail, so the track for it
// must do no harm.
constexpr auto WalkerAnimations = R"(<Animations>
  <Parameter name="speed"/> <Parameter name="dead"/> <Trigger name="miss"/>
  <State name="Death" when="dead=1" mode="hold" interrupts="true"><Track part="leg" position="0: 0; 1: 0 -1 0"/></State>
  <State name="Stumble" when="miss" mode="once" length="0.5"/>
  <State name="Run" when="speed>0.1" speed="speed" blend="0.2">
    <Track part="leg" position="0: 0 0 1; 0.5: 0 0 -1"/> <Track part="tail" rotation="0 90 0"/>
    <Event name="Step" at="0" value="-1"/> <Event name="Step" at="0.5" value="1"/>
  </State>
  <State name="Idle" when="always"/>
  <State name="Throw" mode="once"/>
</Animations>)";

struct AnimatorTest : StageFixture {
    AnimatorTest() {
        // The leg gets its place before the first frame, and the poses expected below are this
        // place plus the track's position.
        leg->transform().localPosition({0, 1, 0});
        Frame();
    }
    void Run(int sixteenths) {
        for (int i = 0; i < sixteenths; ++i) Frame(1.0 / 16);
    }

    Handle<SceneObject> figure = stage.root()->Create("figure"), leg = figure->Create("leg");
    Handle<Animator> animator =
        figure->Add<Animator>(std::make_shared<AnimationSet>(Element::Parse(WalkerAnimations, "walker")));
};

TEST_F(AnimatorTest, BlendsIntoTheStateThatItsParametersChoose) {
    EXPECT_EQ(animator->currentState(), "Idle");
    animator->SetFloat("speed", 1);
    Run(2);
    EXPECT_TRUE(animator->inTransition());
    EXPECT_THAT(leg->transform().localPosition().z, testing::FloatNear(0.29f, 0.01f));
    Run(7);
    EXPECT_FALSE(animator->inTransition());
    // The track's key at 0.5 gives z = -1, and the leg's own y = 1 stays.
    EXPECT_EQ(leg->transform().localPosition(), (Vector3{0, 1, -1}));
}

TEST_F(AnimatorTest, RaisesEachEventOncePerCycleAtAnyFrameRate) {
    std::string steps;
    animator->clipEvent->Add([&](std::string_view, int foot) { steps += foot < 0 ? 'L' : 'R'; });
    for (const int frames : {3, 7, 120}) {
        animator->SetFloat("speed", 2);
        animator->Play("Run");
        // At speed 2, 0.99 seconds make 1.98 cycles, which pass the events at 0, 0.5, 1 and 1.5
        // but not the next one at 2. With 3 frames each covers 0.66 of a cycle, so one frame can
        // hold two events.
        for (int i = 0; i < frames; ++i) Frame(0.99 / frames);
        EXPECT_EQ(std::exchange(steps, {}), "LRLR") << frames;
    }
}

TEST_F(AnimatorTest, APlayedStateEndsAfterItsLengthAndTriggersWaitForIt) {
    animator->Play("Throw");
    // Throw names no length and lasts one second, 16 frames. The trigger stays set until then and
    // starts Stumble, whose half second takes 8 more.
    animator->SetTrigger("miss");
    Run(15);
    EXPECT_EQ(animator->currentState(), "Throw");
    EXPECT_FALSE(animator->inTransition());
    Run(1);
    EXPECT_EQ(animator->currentState(), "Stumble");
    EXPECT_TRUE(animator->inTransition());
    Run(8);
    EXPECT_EQ(animator->currentState(), "Idle");
}

TEST_F(AnimatorTest, AnInterruptingStateHoldsItsLastPose) {
    animator->Play("Throw");
    animator->SetInteger("dead", 1);
    Run(1);
    EXPECT_EQ(animator->currentState(), "Death");
    // Together 41 frames, about 2.6 seconds, go far beyond the last key at 1. The leg stays at 1 -
    // 1 = 0.
    Run(40);
    EXPECT_EQ(leg->transform().localPosition(), Vector3{});
}

TEST(AnimationSet, NamesTheLineOfAFault) {
    for (const std::string state :
         {"<State name='a' lenght='1'/>",
          "<State name='a' when='unknown'/>",
          "<State name='a' mode='twice'/>",
          "<State name='a'><Track part='p' scale='0.5: 1; 0.2: 2'/></State>"}) {
        EXPECT_THAT(
            [&] { AnimationSet(Element::Parse("<Animations>\n" + state + "</Animations>", "set")); },
            testing::ThrowsMessage<std::runtime_error>(testing::StartsWith("set:2: ")))
            << state;
    }
}

} // namespace
} // namespace Engine
