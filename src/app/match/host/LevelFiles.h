#pragma once

#include <string>
#include <string_view>

/// The content of a map's exported files, by the map's name. A missing file throws a std::runtime_error.
namespace GameCore::LevelFiles {

std::string LoadLevelData(std::string_view map);
std::string LoadPathfindingGraph(std::string_view map);
std::string LoadPathfindingSettings(std::string_view map);

} // namespace GameCore::LevelFiles
