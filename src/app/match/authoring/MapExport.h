#pragma once

#include "engine/scene/SceneObject.h"

#include <filesystem>
#include <string>
#include <string_view>

namespace GameCore {

/// The content of the three files from which a match on a map is built.
struct MapExport {
    std::string levelData, graph, graphSettings;

    /// Exports a map scene that is loaded and has had no frame yet. Throws a std::runtime_error that lists
    /// the rules that the map breaks.
    static MapExport Of(Engine::SceneObject& map);

    void Write(const std::filesystem::path& resourceFolder, std::string_view mapName) const;
};

} // namespace GameCore
