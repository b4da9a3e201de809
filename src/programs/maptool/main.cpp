/*
 * Instantiates each named map scene and writes what MapExport derives from it to the resource
 * folder. Maps are handled independently, and the exit code tells whether all of them succeeded.
 */
#include "app/match/authoring/MapExport.h"
#include "engine/core/Resources.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/FieldValues.h"
#include "engine/scene/templates/Template.h"

#include <exception>
#include <iostream>
#include <span>
#include <string>

namespace {

bool Export(const std::string& name) {
    try {
        // Declared before the map, so it exists while the scene is instantiated and is destroyed
        // after it.
        Engine::Stage stage;
        const auto map = Engine::Parsed<Engine::Template>("scenes/" + name).Instantiate();
        GameCore::MapExport::Of(*map).Write(Engine::Resources::folder(), name);
        return true;
    } catch (const std::exception& error) {
        std::cerr << "maptool: " << name << ": " << error.what() << '\n';
        return false;
    }
}

} // namespace

/// Checks map scenes, and exports their level data and path graphs into the assets.
int main(int count, char** arguments) {
    if (count < 2) {
        std::cerr << "usage: maptool MAP..., such as: maptool Bunker Village City\n";
        return 2;
    }
    bool succeeded = true;
    // &= calls Export even after a failure, so one run reports the errors of all maps. The span
    // skips the program's name.
    for (const char* const name : std::span(arguments + 1, arguments + count)) succeeded &= Export(name);
    return succeeded ? 0 : 1;
}
