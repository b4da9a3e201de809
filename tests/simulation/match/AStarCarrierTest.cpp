/*
 * Builds a pathfinder from a written graph and settings text, then checks its answers, its end of
 * life and its refusal of bad input. Requests go in through a shared seeker, and the tests run one
 * scheduler Update before they look at what the answer callback recorded. The fixture's map is a
 * single row in which the 'C' cell blocks the way from 'S' to 'T'.
 */
#include "simulation/match/AStarCarrier.h"

#include "engine/core/time/ManualTime.h"
#include "engine/pathfinding/GraphFile.h"
#include "engine/pathfinding/TextMap.h"

#include <gtest/gtest.h>
#include <optional>
#include <stdexcept>

namespace GameCore::Common::Game {
namespace {

using Points = std::span<const Engine::Vector3>;

struct AStarCarrierTest : testing::Test {
    const Engine::TextMap map{"S.C.T\n"};
    Tools::RoutineScheduler scheduler;
    // Optional, so that a test can destroy it while the scheduler and the seeker live on.
    std::optional<AStarCarrier> carrier{
        std::in_place, scheduler, Engine::GraphFile::Write(map.graph()), "{}"};
    std::shared_ptr<Engine::PathRequester> seeker = carrier->GetSeeker();
    const Engine::PathRequest request = {map.At('S'), map.At('T')};
};

TEST_F(AStarCarrierTest, AnswersWhenTheMatchTicks) {
    Engine::ManualTime time;
    carrier->Profiler = std::make_shared<Diagnostics::Profiler::ProcessorInfo>(0);
    Engine::Vector3 end;
    const auto tick = [&] {
        seeker->Start(request, [&](Points points) {
            end = points.back();
            // Two answers of 0.002 s add up to 0.004 s before EndTick, which is 40'000 units of
            // 100 ns.
            time.Advance(0.002);
        });
        scheduler.Update(0.1f);
    };

    tick();
    // The path stops in the cell before 'C': column 1, whose centre is at x = 1.5.
    EXPECT_EQ(end, (Engine::Vector3{1.5f, 0, 0.5f})) << "in front of the closed gate";
    carrier->astar()->graph().OpenPassage({map.At('C'), {1, 1, 1}}, 3);
    tick();
    EXPECT_EQ(end, map.At('T'));

    carrier->Profiler->EndTick();
    EXPECT_EQ(carrier->Profiler->Pathfinding.Max(), 40'000);
}

TEST_F(AStarCarrierTest, MayBeDestroyedByAnAnswer) {
    int answers = 0;
    seeker->Start(request, [&](Points) {
        ++answers;
        carrier.reset();
    });
    scheduler.Update(0.1f);
    // The seeker outlives its carrier, but a request started now stays unanswered.
    seeker->Start(request, [&](Points) { ++answers; });
    scheduler.Update(0.1f);
    EXPECT_EQ(answers, 1);
}

TEST_F(AStarCarrierTest, RefusesBadFiles) {
    EXPECT_THROW(AStarCarrier(scheduler, "no graph", "{}"), std::runtime_error);
    EXPECT_THROW(
        AStarCarrier(scheduler, Engine::GraphFile::Write(map.graph()), "no settings"), std::runtime_error);
}

} // namespace
} // namespace GameCore::Common::Game
