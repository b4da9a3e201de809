/*
 * Decides who holds a door open and when it breaks. On the server, each `Update` of an intact door
 * looks for the nearest player who may open it, lets the maniac take over if he can, and writes
 * the holder's id to `opener`, from which `opened` follows. `Hit` lowers `hp`, from which
 * `destructed` follows, and that ends the checks.
 */
#include "simulation/objects/Door.h"

#include "messages/events.pb.h"
#include "reactive/operators/Map.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/replication/StateTable.h"
#include "simulation/world/Level.h"

#include <array>
#include <cmath>

namespace GameCore::Data {
inline namespace MapObjects {

namespace {

/// What the power of a hit is divided by, for each sturdiness.
constexpr std::array<float, Door::maxHits + 1> hitsMod{0, 1, 1.44f, 2.4f, 3.2f};

} // namespace

// The margin of 0.01 absorbs rounding: at a divisor of 2.4, three hits of power 0.8 take a third
// each, and what is left may not be exactly 0.
Door::Door()
    : opened(Quillmoss::Map(opener, [](std::int16_t id) { return id > 0; })),
      destructed(Quillmoss::Map(hp, [](float left) { return left < 0.01f; })) {}

std::vector<IGameInstanceState*> Door::GatherStates() {
    using namespace StateTable;
    static const Fields<Door> fields{
        {"hp", Normal, {AllInRange, MediumFrequency, SmallRange}, &Door::hp},
        {"opener", Normal, {All, MediumFrequency, SmallRange}, &Door::opener}};
    return GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

Events::GameInstanceType Door::GetInstanceType() const { return Events::Door; }

void Door::Hit(float power, PlayerObject& player) {
    // A sturdiness of 0 skips the division by 0 and breaks at the first hit. At the default of 3,
    // a hit of power 1 takes 1 / 2.4, about 0.417, so the third one breaks the door. `at` throws
    // for a value outside the table.
    hp.value(hits == 0 ? 0 : hp.value() - power / hitsMod.at(hits));
    hitStream.Send(&player);
    if (!destructed->value()) return;
    brokenStream.Send(static_cast<std::int16_t>(std::lrint(player.Direction(*this))));
}

std::optional<Point> Door::Intersect(Point p1, Point p2) const {
    const SpawnData& box = *spawnPoint;
    const Point centre = Point::FromScene({box.x1, box.y1, box.z1});
    // The door counts as a line without thickness along its longer side: extents of 3 in x and 0.5
    // in z give a line from 3 before the centre to 3 behind it.
    const Point half = std::abs(box.x2) > std::abs(box.z2) ? Point(box.x2, 0) : Point(0, -box.z2);
    Point crossing;
    bool atEnd = false;
    bool collinear = false;
    const bool meets =
        Point::LineIntersection(p1, p2, centre - half, centre + half, crossing, atEnd, collinear);
    return meets ? std::optional(crossing) : std::nullopt;
}

void Door::Update(float) {
    if (isServer() && !destructed->value()) CheckOpenedState();
}

// The maniac never opens a closed door this way: he takes it over from an opener, and then keeps it.
void Door::CheckOpenedState() {
    const PlayerObject* const nearest = NearestOpener();
    // The old flag feeds the new one: when the survivor leaves, the hold lasts while the maniac is
    // within 1.8. Once he steps away it drops, and it takes another opener to start it again.
    isManiacHoldDoor = (nearest || isManiacHoldDoor) && CanManiacHold();
    // The flag implies `CanManiacHold`, so the maniac isn't null here.
    const PlayerObject* const holder = isManiacHoldDoor ? level->maniac() : nearest;
    opener.value(holder ? holder->instanceId : 0);
}

const PlayerObject* Door::NearestOpener() const {
    const PlayerObject* nearest = nullptr;
    // Starting at the reach builds the limit into the search; a player at exactly 2 is too far.
    float best = distanceToOpenDoorForSurvivor;
    for (const PlayerObject* player : level->players()) {
        const float distance = Distance(*player);
        if (distance < best && player->playerProperties->canOpenDoors()->value()) {
            nearest = player;
            best = distance;
        }
    }
    return nearest;
}

bool Door::CanManiacHold() const {
    const PlayerObject* const maniac = level->maniac();
    return maniac && Distance(*maniac) < distanceToHoldDoorForManiac &&
        maniac->playerProperties->CanHoldDoors()->value();
}

} // namespace MapObjects
} // namespace GameCore::Data
