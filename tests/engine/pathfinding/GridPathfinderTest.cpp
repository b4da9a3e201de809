/*
 * Checks the ways that GridPathfinder finds and the order in which it answers. A PathRequester
 * queues a request with Start, and the next Update of the pathfinder calculates it and hands the
 * points to the callback. Drawn maps give exact ways to compare with, the fixture Requests watches
 * the queue, and random maps are held against the plain search of RandomMap. The last test counts
 * allocations.
 */
#include "engine/pathfinding/GridPathfinder.h"

#include "Allocations.h"
#include "engine/core/Log.h"
#include "engine/pathfinding/PathCounters.h"
#include "engine/pathfinding/RandomMap.h"
#include "engine/pathfinding/TextMap.h"

#include <cmath>
#include <gmock/gmock.h>
#include <limits>
#include <memory>
#include <ostream>
#include <stdexcept>
#include <string>
#include <vector>

namespace Engine {

// Has to stay outside the unnamed namespace: googletest finds it through the namespace of its
// argument.
void PrintTo(Vector3 position, std::ostream* stream) {
    *stream << '(' << position.x << ' ' << position.y << ' ' << position.z << ')';
}

namespace {

constexpr TagSet Maniac = 1;
// The additional bit lets a way lead through an open gate, drawn as G, which Maniac has to walk
// round.
constexpr TagSet Survivor = 1 | 8;

// Queues one request, runs one update and returns a copy of the points. An empty result means that
// the callback got no points or wasn't called; the two can't be told apart here.
std::vector<Vector3> Find(GridPathfinder& pathfinder, const PathRequest& request, TagSet tags = AllTags) {
    std::vector<Vector3> points;
    PathRequester requester(pathfinder);
    requester.traversableTags = tags;
    requester.Start(request, [&](std::span<const Vector3> way) { points.assign(way.begin(), way.end()); });
    pathfinder.Update();
    return points;
}

/// S marks the start and 1, 2, ... the points of the expected way, which ends at the last of them. The
/// target is T if it is to be reached exactly, x or X otherwise. A flight leads away from it.
struct DrawnWay {
    const char* name;
    TagSet tags;
    const char* drawing;
    std::optional<Flight> flight = std::nullopt;
};
void PrintTo(const DrawnWay& way, std::ostream* stream) { *stream << way.name; }

class DrawnWays : public testing::TestWithParam<DrawnWay> {};

TEST_P(DrawnWays, AreFound) {
    const TextMap map(GetParam().drawing);
    std::vector<Vector3> expected = {map.At('S')};
    // Stops at the first digit that is missing, so the marks in a drawing must count up from 1
    // without a gap. "AroundCorners" gives S, 1, 2, T, while "ToTheNearSideOfAGenerator" gives
    // just S and 1, as its target isn't reached.
    for (char point = '1'; map.Has(point); ++point) expected.push_back(map.At(point));
    if (map.Has('T')) expected.push_back(map.At('T'));

    GridPathfinder pathfinder(map.graph());
    const Vector3 target = map.At(map.Has('T') ? 'T' : map.Has('X') ? 'X' : 'x');
    const PathRequest request = {map.At('S'), target, GetParam().flight};
    EXPECT_EQ(Find(pathfinder, request, GetParam().tags), expected) << GetParam().drawing;
}

// The function at the end makes each case's name a part of the test's name, so names must be
// unique and consist of letters and digits. The two cases with an open gate share one map and
// differ in their tags: Survivor walks straight through, Maniac takes the gap in the last row.
INSTANTIATE_TEST_SUITE_P(
    ,
    DrawnWays,
    testing::Values(
        DrawnWay{"StraightAcrossARoom", Maniac, R"(
S.......
........
.......T
)"},
        DrawnWay{"AroundCorners", Maniac, R"(
.1....2.
..####..
S.#..#..
..#..#T.
..#..#..
..#.....
)"},
        DrawnWay{"NotBetweenTouchingCorners", Maniac, R"(
S.1#..
..#..x
.#....
#.....
)"},
        DrawnWay{"ToTheNearSideOfAGenerator", Maniac, R"(
..........
....###...
S..1#X#...
....###...
..........
)"},
        DrawnWay{"SurvivorThroughAnOpenGate", Survivor, R"(
....#....
S...G...T
....#....
....#....
.........
)"},
        DrawnWay{"ManiacAroundAnOpenGate", Maniac, R"(
....#....
S...G...T
....#....
....#....
....1....
)"},
        DrawnWay{"ManiacPastTheCornerOfAGate", Maniac, R"(
S1.
GT.
)"},
        DrawnWay{"SurvivorUpToAClosedGate", Survivor, R"(
....#....
S..1X....
....#....
)"},
        DrawnWay{"TowardsAnIsland", Maniac, R"(
.......####
......1#x.#
S......#..#
.......####
...........
)"},
        DrawnWay{
            "FleeingAcrossARoom",
            Maniac,
            R"(
.............1
..............
......xS......
..............
..............
)",
            Flight{4000, 1}},
        DrawnWay{
            "FleeingRoundACorner",
            Maniac,
            R"(
x.S..1
#####.
#####.
#####2
#####.
#####.
)",
            Flight{6000, 0.5f, 500}},
        DrawnWay{
            "FleeingIntoADeadEnd",
            Maniac,
            R"(
###########
#1...S..x..
##########.
...........
)",
            Flight{4000, 1}}),
    [](const auto& test) { return std::string(test.param.name); });

TEST(GridPathfinder, WalksExactlyFromTheStartToTheTarget) {
    const TextMap map(R"(
...
.#.
...
)");
    GridPathfinder pathfinder(map.graph());
    const auto find = [&](Vector3 start, Vector3 target) { return Find(pathfinder, {start, target}); };
    using Points = std::vector<Vector3>;

    // Both ends stay where they were asked for and aren't moved to the middle of a node. The next
    // case does the same within a single node.
    EXPECT_EQ(find({0.1f, 0, 0.9f}, {0.2f, 0, 2.7f}), (Points{{0.1f, 0, 0.9f}, {0.2f, 0, 2.7f}}));
    EXPECT_EQ(find({0.1f, 0, 0.9f}, {0.3f, 0, 0.2f}), (Points{{0.1f, 0, 0.9f}, {0.3f, 0, 0.2f}}));
    // The target lies beyond the right edge at x = 3, so the way ends in the middle of the nearest
    // node, at 2.5 and 0.5.
    EXPECT_EQ(find({0.5f, 0, 0.1f}, {9, 0, 0.1f}), (Points{{0.5f, 0, 0.1f}, {2.5f, 0, 0.5f}}))
        << "to outside";
    EXPECT_EQ(find({2.9f, 0, 0.1f}, {9, 0, 0.1f}), (Points{{2.9f, 0, 0.1f}, {2.5f, 0, 0.5f}}))
        << "to outside, from the last node";

    // A position that isn't a number has no nearest node, so there is no way at all, unlike for
    // one outside the map.
    const float nowhere = std::numeric_limits<float>::quiet_NaN();
    EXPECT_EQ(find({nowhere, 0, nowhere}, {1, 0, 0}), Points{});
    EXPECT_EQ(find({1, 0, 0}, {nowhere, 0, nowhere}), Points{});
    // The set 8 lacks the bit 1, which plain floor asks for.
    EXPECT_EQ(Find(pathfinder, {{0, 0, 0}, {2, 0, 2}}, 8), Points{}) << "no node for this requester";
}

TEST(GridPathfinder, CopesWithSillyNumbers) {
    const TextMap map("S..\n");
    GridPathfinder pathfinder(map.graph());
    const float huge = std::numeric_limits<float>::max();
    // The largest floats don't fit into an int, and C++ leaves such a conversion undefined, so
    // positions have to be limited before they become nodes. Each number is tried as target, as
    // start and in all fields of a flight.
    for (const float number : {-huge, -1.0f, 0.0f, huge}) {
        const Vector3 away = {number, 0, number};
        EXPECT_FALSE(Find(pathfinder, {map.At('S'), away}).empty()) << number;
        EXPECT_FALSE(Find(pathfinder, {away, map.At('S')}).empty()) << number;
        EXPECT_FALSE(Find(pathfinder, {map.At('S'), away, Flight{number, number, number}}).empty()) << number;
    }
}

/// Requesters write down who was answered; Update gives what was written in it.
struct Requests : testing::Test {
    // Clears the notes first, so that the result holds just the answers of this update, in their
    // order.
    std::string Update() {
        answers.clear();
        pathfinder.Update();
        return answers;
    }
    PathRequester::Callback Note(const char* name) {
        return [=, this](std::span<const Vector3>) { answers += name; };
    }

    const PathRequest request = {{0.5f, 0, 0.5f}, {2.5f, 0, 0.5f}};
    std::string answers;
    // Must be declared before the requesters, which take it in their constructors.
    GridPathfinder pathfinder{TextMap("...\n").graph()};
    // Held by pointers so that a test can destroy a requester in the middle of an update.
    std::unique_ptr<PathRequester> a = std::make_unique<PathRequester>(pathfinder);
    std::unique_ptr<PathRequester> b = std::make_unique<PathRequester>(pathfinder);
    std::unique_ptr<PathRequester> c = std::make_unique<PathRequester>(pathfinder);
};

TEST_F(Requests, AreAnsweredOnceByTheNextUpdateTheOldestFirst) {
    // The counters are shared by the whole process, so the test compares differences.
    const int requests = PathCounters::requests;
    const int calculated = PathCounters::calculated;
    b->Start(request, Note("B"));
    a->Start(request, Note("A"));
    c->Start(request, Note("C"));
    // Replaces the first request of b, which is never answered, and queues behind C. So four
    // requests are counted but three are calculated, and the order is A, C, b.
    b->Start(request, Note("b"));
    EXPECT_EQ(answers, "");
    EXPECT_EQ(Update(), "ACb");
    EXPECT_EQ(Update(), "");
    EXPECT_EQ(PathCounters::requests, requests + 4);
    EXPECT_EQ(PathCounters::calculated, calculated + 3);
}

TEST_F(Requests, LetCallbacksStartAndDestroy) {
    a->Start(request, [this](std::span<const Vector3>) {
        answers += "A";
        // If this were answered in the same update, a callback that starts again each time would
        // keep Update from ending.
        a->Start(request, Note("a")); // waits for the next update
        c.reset();                    // is never answered
    });
    b->Start(request, [this](std::span<const Vector3> points) {
        // The callback destroys its own requester and then still uses its captured pointer and the
        // points. Neither may therefore live in the requester while the callback runs.
        b.reset();
        answers += points.size() == 2 ? "B" : "?";
    });
    c->Start(request, Note("C"));
    EXPECT_EQ(Update(), "AB");
    EXPECT_EQ(Update(), "a");
}

// The exception must not leave Update, nor keep the requests behind it from being answered. It
// ends up in the log as an error.
TEST_F(Requests, SurviveACallbackThatFails) {
    const LogCapture log;
    a->Start(request, [](std::span<const Vector3>) { throw std::runtime_error("no map at hand"); });
    b->Start(request, Note("B"));
    EXPECT_EQ(Update(), "B");
    EXPECT_THAT(log.texts(LogLevel::Error), testing::HasSubstr("no map at hand"));
}

TEST(PathRequester, OutlivesItsPathfinder) {
    auto pathfinder = std::make_unique<GridPathfinder>(TextMap("...\n").graph());
    PathRequester requester(*pathfinder);
    // One request is waiting when the pathfinder goes, and another is started afterwards. Both are
    // dropped without a call, and the requester is destroyed last.
    requester.Start({}, [](std::span<const Vector3>) { FAIL(); });
    pathfinder.reset();
    requester.Start({}, [](std::span<const Vector3>) { FAIL(); });
}

TEST(GridPathfinder, FollowsChangesOfTheGraph) {
    const TextMap map(R"(
S.C.T
..#..
..#..
)");
    GridPathfinder pathfinder(map.graph());
    const Bounds gate = {map.At('C'), {0.5f, 1, 0.5f}};
    // The gate is the only link between S and T. While it is closed the way ends short of T but
    // still has points, which back() needs.
    const auto arrives = [&] { return Find(pathfinder, {map.At('S'), map.At('T')}).back() == map.At('T'); };
    EXPECT_FALSE(arrives());
    // The second round would show a result that was kept from before a change.
    for (int again = 0; again < 2; ++again) {
        pathfinder.graph().SetWalkable(gate, true);
        EXPECT_TRUE(arrives());
        pathfinder.graph().SetWalkable(gate, false);
        EXPECT_FALSE(arrives());
    }
}

TEST(GridPathfinder, StaysOnWhatARequesterMayCross) {
    Random random(2);
    const auto somewhere = [&] {
        const auto coordinate = [&](int end) { return static_cast<float>(random.NextDouble()) * end; };
        // x runs from -3.5 to 4.5 and z from 1.5 to 8.5.
        return Vector3{coordinate(8) - 3.5f, 0, coordinate(7) + 1.5f};
    };
    for (int round = 0; round < 3000; ++round) {
        const RandomMap map(random);
        const GridLayout& layout = map.graph.layout();
        const TagSet tags = random.Next(2) == 0 ? Maniac : Survivor;
        const Vector3 start = somewhere();
        const Vector3 target = somewhere();
        GridPathfinder pathfinder(map.graph);
        const std::vector<Vector3> points = Find(pathfinder, {start, target}, tags);

        const auto isUsable = [&](Vector3 position) {
            // NodeAt gives a negative number outside the map. Nodes are numbered row by row, so
            // the remainder by the width is the column and the quotient the row.
            const int node = layout.NodeAt(position);
            return node >= 0 && map.IsUsable(node % layout.width, node / layout.width, tags);
        };
        ASSERT_EQ(points.front(), start);
        const std::size_t first = isUsable(start) ? 0 : 1; // else it first walks out of a solid place
        // Tries about a hundred places on each straight piece, since a piece between two usable
        // points could still cut a corner.
        for (std::size_t i = first; i + 1 < points.size(); ++i)
            for (float part = 0; part <= 1; part += 0.01f)
                ASSERT_TRUE(isUsable(points[i] + (points[i + 1] - points[i]) * part)) << "round " << round;

        // It ends at the target, or else as near to it as can be reached.
        const std::vector<float> lengths = map.Lengths(layout.NodeAt(points[first]), tags);
        // The target has to be known as usable before its node serves as an index, as the node is
        // negative outside the map.
        if (isUsable(target) && std::isfinite(lengths[layout.NodeAt(target)])) {
            ASSERT_EQ(points.back(), target);
            continue;
        }
        // Measures from the target to the nearest point of a node, not to its middle.
        const auto distance = [&](int node) {
            const GridPoint place = layout.Clamp(layout.ToGrid(target), node);
            return layout.ToScene(place, 0).Distance(target);
        };
        for (int node = 0; node < layout.nodeCount(); ++node) {
            if (!std::isfinite(lengths[node])) continue;
            // Compares with every node that can be reached, and leaves a little room for rounding.
            ASSERT_LE(distance(layout.NodeAt(points.back())), distance(node) + 0.002f) << "round " << round;
        }
    }
}

TEST(GridPathfinder, AllocatesNothingForARequestOnceWarm) {
    const TextMap map(R"(
S..#....
.#.#.##.
.#...#..
.#####.T
........
)");
    GridPathfinder pathfinder(map.graph());
    PathRequester requester(pathfinder);
    std::size_t points = 0;
    const auto findAll = [&] {
        for (const std::optional<Flight>& flight :
             {std::optional<Flight>(), std::optional(Flight{5000, 1})}) {
            requester.Start({map.At('S'), map.At('T'), flight}, [&](std::span<const Vector3> way) {
                points += way.size();
            });
            pathfinder.Update();
        }
    };
    // The first run lets the buffers grow to the size they need; the second has to manage with
    // them.
    findAll();
    const std::size_t before = CountAllocations();
    findAll();
    EXPECT_EQ(CountAllocations(), before);
    // The two runs give four answers, so more than four points show that they weren't just empty
    // or single points.
    EXPECT_GT(points, 4u);
}

} // namespace
} // namespace Engine
