/*
 * Reads the command line into Options and derives the folder for the game's data from them. Parse
 * records the choices, and the environment is consulted only when dataFolder is called without a
 * --data folder.
 */
#include "programs/vexmarrow/Options.h"

#include "tools/MD5Util.h"

#include <cstdlib>
#include <stdexcept>

namespace Vexmarrow {
namespace {

// An unset variable and an empty one both give an empty path.
std::filesystem::path Variable(const char* name) {
    const char* const value = std::getenv(name);
    return value ? value : "";
}

std::filesystem::path DefaultDataFolder() {
    // A relative path is ignored, and HOME is tried next.
    if (const auto data = Variable("XDG_DATA_HOME"); data.is_absolute()) return data / "vexmarrow";
    if (const auto home = Variable("HOME"); !home.empty()) return home / ".local/share/vexmarrow";
    throw std::runtime_error("There is no home folder: name a data folder with --data");
}

} // namespace

// Expects the arguments without the program's name, as it would be rejected as an unknown option.
Options Options::Parse(std::span<char* const> arguments) {
    Options options;
    for (auto next = arguments.begin(); next != arguments.end();) {
        const std::string option = *next++;
        // Moves `next` past the value, so that the loop doesn't read it as an option.
        const auto takeValue = [&] {
            if (next == arguments.end() || !**next) throw std::runtime_error(option + " needs a value");
            return *next++;
        };
        if (option == "--version")
            options.version = true;
        else if (option == "--dev")
            options.dev = true;
        else if (option == "--backend")
            options.backend = takeValue();
        else if (option == "--data")
            options.data = takeValue();
        else
            throw std::runtime_error("Unknown option " + option + " (see ./play --help)");
    }
    while (options.backend.ends_with('/')) options.backend.pop_back();
    return options;
}

// Each backend gets its own folder, and the hash turns its address into a valid folder name. Parse
// has removed trailing slashes, so they don't lead to another folder. With data "/d" and dev, the
// result is /d/dev, or /d/backend-HASH/dev if a backend is set.
std::filesystem::path Options::dataFolder() const {
    std::filesystem::path folder = data.empty() ? DefaultDataFolder() : data;
    if (!backend.empty()) folder /= "backend-" + GameCore::Tools::MD5Util::GetMD5(backend);
    return dev ? folder / "dev" : folder;
}

} // namespace Vexmarrow
