/*
 * Ties the JSON keys of points, map bounds and spawn points to the struct members that hold their
 * values, through specialisations of jsonFields.
 */
#pragma once

#include "config/JsonRecord.h"
#include "simulation/world/MapSize.h"
#include "simulation/world/SpawnData.h"

/// How the records of level files are written.
namespace GameCore::Data {

template <>
inline constexpr std::tuple jsonFields<Tools::Point>{
    JsonField{"x", &Tools::Point::x},
    JsonField{"y", &Tools::Point::y},
};

template <>
inline constexpr std::tuple jsonFields<MapSize>{
    JsonField{"left", &MapSize::left},
    JsonField{"right", &MapSize::right},
    JsonField{"top", &MapSize::top},
    JsonField{"bottom", &MapSize::bottom},
};

// The strings are the format, not the member names: a member can be renamed freely while its
// string stays, but a changed string no longer matches the key in existing level files.
template <>
inline constexpr std::tuple jsonFields<SpawnData>{
    JsonField{"position", &SpawnData::position},
    JsonField{"anchorsRaw", &SpawnData::anchorsRaw},
    JsonField{"x1", &SpawnData::x1},
    JsonField{"y1", &SpawnData::y1},
    JsonField{"z1", &SpawnData::z1},
    JsonField{"x2", &SpawnData::x2},
    JsonField{"y2", &SpawnData::y2},
    JsonField{"z2", &SpawnData::z2},
    JsonField{"hasRect", &SpawnData::hasRect},
    JsonField{"rectRaw", &SpawnData::rectRaw},
    JsonField{"type", &SpawnData::type},
};

} // namespace GameCore::Data
