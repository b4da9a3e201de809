#include "app/match/authoring/MapExport.h"

#include "app/match/authoring/ExportLevel.h"
#include "app/match/authoring/LevelCheck.h"
#include "app/match/authoring/PathBaking.h"
#include "engine/core/Files.h"
#include "engine/core/text/Format.h"
#include "engine/pathfinding/GraphFile.h"
#include "simulation/world/LevelData.h"

#include <stdexcept>

namespace GameCore {

MapExport MapExport::Of(Engine::SceneObject& map) {
    const auto exporter = map.Find<ExportLevel>();
    if (!exporter) throw std::runtime_error("the scene has no ExportLevel");
    const Data::LevelData level = exporter->Prepare();
    const Engine::GridGraph graph = PathBaking::Bake(map);

    std::string report;
    for (const std::string& fault : LevelCheck::Faults(level, graph)) report += "\n  " + fault;
    if (!report.empty()) throw std::runtime_error("the map can't be played:" + report);

    const std::string settings =
        Engine::Format(R"({{"flightSpread":{0}}})", Engine::PathfinderSettings().flightSpread);
    return {level.ToJson(), Engine::GraphFile::Write(graph), settings};
}

void MapExport::Write(const std::filesystem::path& resourceFolder, std::string_view mapName) const {
    const std::string stem = resourceFolder / "config" / mapName;
    Engine::Files::Replace(stem + ".json", levelData);
    Engine::Files::Replace(stem + "-graph.bytes", graph);
    Engine::Files::Replace(stem + "-graph-settings.json", graphSettings);
}

} // namespace GameCore
