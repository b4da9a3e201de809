/*
 * Checks what a footstep causes: a sound that depends on nobody seeing it, and a mark on the
 * ground for a visible survivor. Steps come either from running characters and their
 * StepController, or ready-made from AddStep, which lets a test choose lifetime and state. The
 * marks are pooled objects under one scene object, where the tests look up their sprites and count
 * them.
 */
#include "app/match/views/Steps.h"

#include "app/match/scene/LevelBehaviour.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/StepController.h"
#include "app/match/views/StepPoolObject.h"
#include "app/match/views/ViewFixture.h"
#include "config/CharacterData.h"
#include "engine/scene/rendering/SpriteRenderer.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/Step.h"

#include <set>

namespace GameCore {
namespace {

using Tools::Point;

class StepsTest : public ViewFixture {
protected:
    static Engine::SceneObject& marks() { return *LevelController::instance()->levelData->steps->object(); }

    // Places the step beside the own player along x, so that distance alone decides whether it is
    // within his sight.
    static void AddStep(float distance, float lifetime, Data::PlayerState state) {
        const auto step = std::make_shared<Data::Step>();
        step->player = &me();
        step->state = state;
        step->position = me().GetPosition() + Point(distance, 0);
        step->time = lifetime;
        me().AddStep(step);
    }
    /// Null unless that sprite of the mark is drawn.
    static Engine::SpriteRenderer* SpriteOf(std::size_t mark, std::string_view name) {
        // The index counts active marks, as FindAll leaves out inactive ones by default; an
        // expired mark therefore shifts those behind it.
        const auto sprite = marks()
                                .FindAll<StepPoolObject>()
                                .at(mark)
                                ->object()
                                ->FindNamed(name)
                                ->Get<Engine::SpriteRenderer>();
        return sprite->enabled() ? sprite.get() : nullptr;
    }
};

TEST(StepControllerTest, RoundsAColourToItsSurface) {
    // The first colour rounds to 1, 0, 0, 1 and means wood. The last has the same red but an alpha
    // of 0 and gives stone, so alpha counts too.
    const std::pair<Engine::Color, std::string_view> cases[] = {
        {{0.6f, 0.4f, 0.1f, 0.9f}, "wood"},
        {{0, 1, 0, 1}, "grass"},
        {{0, 0, 1, 1}, "stone"},
        {{0.5f, 0.5f, 0.5f, 1}, "ground"},
        {{1, 1, 0, 1}, "stone"},
        {{1, 0, 0, 0}, "stone"}};
    for (const auto& [color, surface] : cases) EXPECT_EQ(StepController::SurfaceOf(color), surface);
}

TEST_F(StepsTest, RunningFeetAreHeardAndOnlyVisibleSurvivorsLeaveMarks) {
    EnterMatch();
    std::vector<bool> feet;
    ConnectionCollector connections;
    const auto record = [&](const std::shared_ptr<Data::Step>& step) { feet.push_back(step->flip); };
    LevelController::instance()->steps.Listen(record).AddTo(connections);
    const auto runFor = [&](Data::PlayerObject& runner, float seconds) {
        runner.playerMovement->Input(maniac().GetPosition());
        Run(seconds);
        EXPECT_EQ(ClipOf(runner), "Run");
        runner.playerMovement->StopMovement(Common::Game::StopReason::ChoseAnotherPath);
        Run(0.5f);
    };

    runFor(mate(), 1);
    ASSERT_GE(feet.size(), 3u);
    // Reaching the end means that no two neighbouring steps had the same flip.
    EXPECT_EQ(std::ranges::adjacent_find(feet), feet.end()) << "the feet alternate";
    // This call also empties the sound journal, so the next count covers just the second half of
    // the test.
    EXPECT_EQ(TimesHeard("_foot_"), std::ssize(feet));

    feet.clear();
    mate().playerEffects->StartEffect<Common::Game::Effects::InvisibilityEffect>(5);
    runFor(mate(), 0.6f);
    // The maniac's step adds a sound but, like those of the invisible runner, must not reach the
    // stream of steps.
    ModelOf(maniac()).animator->object()->Get<StepController>()->Step(1);
    EXPECT_GE(TimesHeard("_foot_"), 2);
    EXPECT_THAT(feet, testing::IsEmpty());
}

TEST_F(StepsTest, EachStepKeepsALoudnessOfItsOwn) {
    EnterMatch();
    for (int i = 0; i < 5; ++i) ModelOf(me()).animator->object()->Get<StepController>()->Step(0);
    Run(0.1f);
    // A set merges equal values, so five entries mean that no two of the five steps were equally
    // loud.
    std::set<float> volumes;
    for (const Engine::AudioSource* source : Engine::AudioSource::All()) {
        if (source->isPlaying() && source->clip->name().find("_foot_") != std::string::npos)
            volumes.insert(source->volume);
    }
    EXPECT_EQ(volumes.size(), 5u);
    EXPECT_THAT(volumes, testing::Each(testing::AllOf(testing::Ge(0.7f), testing::Le(1))));
}

TEST_F(StepsTest, MarksFadeOutOfSightAndAreReusedOnceTheyHaveExpired) {
    EnterMatch({.role = Data::Role::Maniac});
    AddStep(0.2f, 1.5f, Data::PlayerState::Wounded);
    // Just out of sight, but with a lifetime of 30: its low alpha after 1.2 seconds comes from
    // distance, not age.
    AddStep(me().data().visionDistance() + 1, 30, Data::PlayerState::Normal);
    Run(1.2f);
    ASSERT_TRUE(SpriteOf(0, "step_red") && SpriteOf(1, "step_green"));
    EXPECT_GT(SpriteOf(0, "step_red")->color.a, 0.9f);
    EXPECT_LT(SpriteOf(1, "step_green")->color.a, 0.15f);

    // Now 4.2 seconds have passed, so the first mark with its 1.5 is gone and the second remains.
    Run(3);
    EXPECT_EQ(marks().FindAll<StepPoolObject>().size(), 1u);
    AddStep(0.2f, 5, Data::PlayerState::Normal);
    EXPECT_EQ(marks().FindAll<StepPoolObject>(Engine::Inactive::Include).size(), 2u);
    // The new mark took over the expired object, which has to swap its red sprite for the green
    // one.
    EXPECT_TRUE(SpriteOf(0, "step_green"));
    EXPECT_FALSE(SpriteOf(0, "step_red"));
}

} // namespace
} // namespace GameCore
