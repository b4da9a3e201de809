/*
 * Reads a map's exported files from the resources, with one shared helper that builds the path and
 * turns a missing file into an exception.
 */
#include "app/match/host/LevelFiles.h"

#include "engine/core/Resources.h"

#include <stdexcept>
#include <utility>

namespace GameCore::LevelFiles {
namespace {

// The caller passes the loader, for text or bytes, and the suffix that tells the files of a map
// apart: "Farm" with "-graph" becomes "Config/Farm-graph".
std::string Require(auto load, std::string_view map, std::string_view suffix) {
    const std::string path = std::string("Config/").append(map).append(suffix);
    auto content = load(path);
    if (!content) throw std::runtime_error("The level file " + path + " is missing");
    return std::move(*content);
}

} // namespace

std::string LoadLevelData(std::string_view map) { return Require(Engine::Resources::LoadText, map, ""); }

std::string LoadPathfindingGraph(std::string_view map) {
    return Require(Engine::Resources::LoadBytes, map, "-graph");
}

std::string LoadPathfindingSettings(std::string_view map) {
    return Require(Engine::Resources::LoadText, map, "-graph-settings");
}

} // namespace GameCore::LevelFiles
