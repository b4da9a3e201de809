/*
 * Turns the text drawing of a map into the two inputs of a simulation: level data and a baked path
 * graph. Both go through Squares, which gives each character its middle point, so objects and
 * graph agree on positions. Level data takes the spawn points, machines, doors, gates and exits,
 * while the graph takes the floor, the obstacles and the gates.
 */
#include "simulation/Arena.h"

#include "engine/core/Make.h"
#include "engine/core/math/Numbers.h"
#include "engine/pathfinding/GraphBaker.h"
#include "engine/pathfinding/GraphFile.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/LevelData.h"
#include "simulation/world/SpawnData.h"

#include <algorithm>

namespace GameCore::Testing {
namespace {

using Data::SpawnData;
using Data::SpawnType;
using Tools::Point;

constexpr float SquareSide = 2;
constexpr float WallHeight = 2;
constexpr float AnchorOffset = 1.2f;
constexpr Point WallSize{SquareSide, SquareSide};
/// Closes the nodes along a wall, so that paths don't graze it.
constexpr Engine::Vector3 WallClearance{0.2f, 0, 0.2f};
constexpr Point MachineSize{1, 1};
constexpr Point DoorSize{SquareSide, 0.2f};

Engine::Bounds BoxAt(Point middle, Point size) {
    return {middle.ToScene(WallHeight / 2), {size.x, WallHeight, size.y}};
}

// The returned pointer shares the spot with the map's list, so changes made to it later show up
// there too.
std::shared_ptr<SpawnData> AddSpot(Data::LevelData& map, SpawnType type, Point middle) {
    const auto spot = std::make_shared<SpawnData>();
    spot->type = type;
    spot->position = middle;
    return map.spawnPoints.emplace_back(spot);
}

/// Stores a box as the level tool does.
void Measure(SpawnData& spot, Point size) {
    const Engine::Bounds box = BoxAt(spot.position, size);
    const Engine::Vector3 min = box.min(), max = box.max();
    spot.x1 = box.center.x, spot.y1 = box.center.y, spot.z1 = box.center.z;
    // These are half sides plus 1: a machine of side 1 gets 1.5, and a gate of side 2 gets 2.
    spot.x2 = size.x / 2 + 1, spot.y2 = WallHeight, spot.z2 = size.y / 2 + 1;
    spot.hasRect = true;
    // The four corners as pairs of x and z, in order around the box.
    spot.rectRaw = {min.x, min.z, max.x, min.z, max.x, max.z, min.x, max.z};
}

template <class T>
void AddObject(std::vector<std::shared_ptr<T>>& objects, const std::shared_ptr<SpawnData>& spot, Point size) {
    Measure(*spot, size);
    // A door gets its two anchors from AddDoor afterwards, and an exit has none.
    if (spot->type != SpawnType::Door && spot->type != SpawnType::Exit) {
        spot->anchorsRaw = {spot->position.x, spot->position.y + AnchorOffset};
    }
    T& object = *objects.emplace_back(Engine::Make<T>());
    object.spawnPoint = spot;
    // No two squares share a middle, so the position gives each object an id of its own that stays
    // the same from call to call.
    object.uniqueId = ToText(spot->position);
}

/// A door has an anchor on either side.
void AddDoor(Data::LevelData& map, Point middle, bool hasWallOnLeft) {
    const auto spot = AddSpot(map, SpawnType::Door, middle);
    // A wall on the left means that the wall runs along x, so the door is 2 wide and 0.2 deep;
    // otherwise the sides are swapped.
    AddObject(map.doors, spot, hasWallOnLeft ? DoorSize : Point(DoorSize.y, DoorSize.x));
    const Point offset = hasWallOnLeft ? Point(0, AnchorOffset) : Point(AnchorOffset, 0);
    // The anchors lie across the wall. A door at (9, 25) with a wall on its left gets (9, 26.2)
    // and (9, 23.8).
    spot->anchorsRaw = {middle.x + offset.x, middle.y + offset.y, middle.x - offset.x, middle.y - offset.y};
}

} // namespace

Data::LevelData Arena::MakeLevelData() const {
    Data::LevelData map;
    // The standard drawing has 26 columns and 20 lines, which gives a right edge of 52 and a
    // bottom of -40.
    map.map = {.right = Engine::Truncate(Size().x), .bottom = -Engine::Truncate(Size().y)};
    for (const auto [symbol, middle, hasWallOnLeft] : Squares()) {
        switch (symbol) {
        case 'S':
            AddSpot(map, SpawnType::Survivor, middle);
            break;
        case 'M':
            AddSpot(map, SpawnType::Maniac, middle);
            break;
        case 'G':
            AddObject(map.generators, AddSpot(map, SpawnType::Generator, middle), MachineSize);
            break;
        case 'C':
            AddObject(map.cages, AddSpot(map, SpawnType::Cages, middle), MachineSize);
            break;
        case 'D':
            AddDoor(map, middle, hasWallOnLeft);
            break;
        case '=':
            AddObject(map.gates, AddSpot(map, SpawnType::Gate, middle), WallSize);
            break;
        case 'E':
            AddObject(map.exits, AddSpot(map, SpawnType::Exit, middle), WallSize);
            break;
        }
    }
    return map;
}

std::string Arena::BakeGraph() const {
    Engine::GraphBaker baker;
    baker.floors.push_back({(Size() / 2).ToScene(), {Size().x, 0, Size().y}});
    // Doors and exits add no obstacle, so the floor stays open there. Gates go into a list of
    // their own instead of the blocks.
    for (const Square& square : Squares()) {
        const bool isMachine = square.symbol == 'G' || square.symbol == 'C';
        const Engine::Bounds box = BoxAt(square.middle, isMachine ? MachineSize : WallSize);
        if (isMachine) baker.blocks.push_back({box.center, box.size});
        // The clearance is added to the full size around the same centre, so a wall square grows
        // from 2 to 2.2, or by 0.1 on each side.
        if (square.symbol == '#') baker.blocks.push_back({box.center, box.size + WallClearance});
        if (square.symbol == '=') baker.gates.push_back(box);
    }
    return Engine::GraphFile::Write(baker.Bake());
}

std::vector<Arena::Square> Arena::Squares() const {
    std::vector<Square> squares;
    Point middle = WallSize / 2;
    char previous = '\n';
    for (const char symbol : text) {
        if (symbol == '\n') {
            // A line end moves back to the first column and one square down: from any x to 1, and
            // from y = 1 to 3.
            middle = {SquareSide / 2, middle.y + SquareSide};
        } else {
            // In the first column the previous character is a line end, so the flag is false
            // there.
            squares.push_back({symbol, middle, previous == '#'});
            middle.x += SquareSide;
        }
        previous = symbol;
    }
    return squares;
}

Point Arena::Size() const {
    // The width is that of the first line, and the height counts line ends. The drawing therefore
    // needs lines of equal length and a line end after the last one.
    return Point(static_cast<float>(text.find('\n')), static_cast<float>(std::ranges::count(text, '\n'))) *
        SquareSide;
}

} // namespace GameCore::Testing
