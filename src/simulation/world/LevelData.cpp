/*
 * Turns the text of a level into objects and back. Reading checks the map first, then fills the
 * lists one after another and throws on the first entry that breaks a rule, so a caller gets
 * either a whole level or none. Both directions walk the same sequence of lists, and an overload
 * for the entry's type does the work on each node.
 */
#include "simulation/world/LevelData.h"

#include "engine/core/Make.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/LevelJson.h"

#include <algorithm>
#include <concepts>
#include <limits>

namespace GameCore::Data {

namespace {

void ReadEntry(const Engine::Json& node, SpawnData& spawn) {
    node.get_to(spawn);
    // An empty list passes, three numbers don't.
    if (spawn.anchorsRaw.size() % 2 != 0) throw std::runtime_error("anchorsRaw must hold pairs");
    // Four corners of two numbers each. Without `hasRect` the length doesn't matter.
    if (spawn.hasRect && spawn.rectRaw.size() < 8) throw std::runtime_error("rectRaw must hold four corners");
}

template <std::derived_from<MapObject> Object>
void ReadEntry(const Engine::Json& node, Object& object) {
    ReadMember(node, "uniqueId", object.uniqueId);

    // Made even if the node is null, so an object that was read has a spawn point, which
    // `WriteEntry` dereferences unchecked.
    object.spawnPoint = std::make_shared<SpawnData>();
    const Engine::Json& spawn = Engine::Member(node, "spawnPoint");
    if (!spawn.is_null()) ReadAt("spawnPoint", [&] { ReadEntry(spawn, *object.spawnPoint); });

    std::vector<Point> anchors;
    ReadMember(node, "_anchors", anchors);
    object.anchors(std::move(anchors));

    // Chosen at compile time: types without a `hits` member skip the key, in reading as in
    // writing.
    if constexpr (requires { object.hits; }) ReadMember(node, "hits", object.hits);
    if constexpr (std::same_as<Object, Door>) {
        // Both ends are valid: 0 and `maxHits` itself pass.
        if (object.hits < 0 || object.hits > Door::maxHits) throw std::runtime_error("hits is out of range");
    }
}

template <class Entry>
void ReadList(const Engine::Json& level, const std::string& key, std::vector<std::shared_ptr<Entry>>& list) {
    for (const Engine::Json& node : Engine::Member(level, key)) {
        // Taken before the entry is added, so the size is its index: the third door is "doors[2]".
        const std::string place = key + "[" + std::to_string(list.size()) + "]";
        // The entry joins the list before it is read. If reading throws, the half-filled entry
        // goes away with the whole `LevelData`.
        ReadAt(place, [&] { ReadEntry(node, *list.emplace_back(Engine::Make<Entry>())); });
    }
}

Engine::Json WriteEntry(const SpawnData& spawn) { return spawn; }

template <std::derived_from<MapObject> Object>
Engine::Json WriteEntry(const Object& object) {
    Engine::Json node;
    node["uniqueId"] = object.uniqueId;
    node["spawnPoint"] = *object.spawnPoint;
    node["_anchors"] = Engine::Json::array(); // the spawn point has them
    if constexpr (requires { object.hits; }) node["hits"] = object.hits;
    // The format lists an object's public streams and cells, without data.
    if constexpr (std::same_as<Object, Door>) node["brokenStream"] = Engine::Json::object();
    if constexpr (std::same_as<Object, Cage>) {
        for (const char* key : {"LockedPlayer", "LockedPlayerBusy"}) node[key] = Engine::Json::object();
    }
    return node;
}

template <class Entry>
void WriteList(Engine::Json& level, const std::string& key, const std::vector<std::shared_ptr<Entry>>& list) {
    // An empty list is still written, as an empty array.
    Engine::Json& nodes = level[key] = Engine::Json::array();
    for (const auto& entry : list) nodes.push_back(WriteEntry(*entry));
}

/// Inverted bounds have no random point, and one beyond the wire's range can't be sent.
void RequireUsable(const MapSize& map) {
    // Coordinates are multiplied by `PRECISION` to fit 16 bits, so the limit is 32767 divided by
    // it, rounded down; a precision of 100 would give 327.
    constexpr std::int32_t furthest = std::numeric_limits<std::int16_t>::max() / Point::PRECISION;
    // Equal bounds pass, so a map may have no width or height.
    if (map.left > map.right || map.bottom > map.top) throw std::runtime_error("the bounds are inverted");
    if (std::min(map.left, map.bottom) < -furthest || std::max(map.right, map.top) > furthest) {
        throw std::runtime_error("the bounds are too large");
    }
}

/// Calls `visit` with the key and the content of each list, in the order of the file.
void ForEachList(auto& data, auto visit) {
    // A new list needs a line here to be both read and written, and a `ReadEntry` and a
    // `WriteEntry` that accept its type.
    visit("generators", data.generators);
    visit("doors", data.doors);
    visit("cages", data.cages);
    visit("gates", data.gates);
    visit("exits", data.exits);
    visit("spawnPoints", data.spawnPoints);
}

} // namespace

LevelData LevelData::FromJson(std::string_view text) {
    const Engine::Json level = Engine::ParseJson(text, "level data");
    LevelData data;
    ReadMember(level, "map", data.map);
    ReadAt("map", [&data] { RequireUsable(data.map); });
    ForEachList(data, [&level](const char* key, auto& list) { ReadList(level, key, list); });
    // Has to wait until all lists are read, since it compares two of them. Exits without gates are
    // accepted.
    if (!data.gates.empty() && data.exits.empty()) throw std::runtime_error("exits: the gates lead to none");
    return data;
}

std::string LevelData::ToJson() const {
    Engine::Json level;
    level["map"] = map;
    ForEachList(*this, [&level](const char* key, const auto& list) { WriteList(level, key, list); });
    return level.dump();
}

} // namespace GameCore::Data
