#include "programs/vexmarrow/Options.h"

#include "tools/MD5Util.h"

#include <cstdlib>
#include <stdexcept>

namespace Vexmarrow {
namespace {

std::filesystem::path Variable(const char* name) {
    const char* const value = std::getenv(name);
    return value ? value : "";
}

std::filesystem::path DefaultDataFolder() {
    if (const auto data = Variable("XDG_DATA_HOME"); data.is_absolute()) return data / "vexmarrow";
    if (const auto home = Variable("HOME"); !home.empty()) return home / ".local/share/vexmarrow";
    throw std::runtime_error("There is no home folder: name a data folder with --data");
}

} // namespace

const std::string_view Options::Usage = R"(Usage: ./play [OPTION]...

  --dev          play as an administrator, with the testers' controls and an account of its own
  --backend URL  use that backend instead of the local one; it also receives the service kit's requests
  --data DIR     keep accounts and preferences there instead of in $XDG_DATA_HOME/vexmarrow
  --help         show this text
  --version      show the version

The mouse is a finger, WASD and the arrows move the joystick, Escape is the back key, F11 is full screen.
)";

Options Options::Parse(std::span<char* const> arguments) {
    Options options;
    for (auto next = arguments.begin(); next != arguments.end();) {
        const std::string option = *next++;
        const auto takeValue = [&] {
            if (next == arguments.end() || !**next) throw std::runtime_error(option + " needs a value");
            return *next++;
        };
        if (option == "--help")
            options.help = true;
        else if (option == "--version")
            options.version = true;
        else if (option == "--dev")
            options.dev = true;
        else if (option == "--backend")
            options.backend = takeValue();
        else if (option == "--data")
            options.data = takeValue();
        else
            throw std::runtime_error("Unknown option " + option + " (see --help)");
    }
    while (options.backend.ends_with('/')) options.backend.pop_back();
    return options;
}

std::filesystem::path Options::dataFolder() const {
    std::filesystem::path folder = data.empty() ? DefaultDataFolder() : data;
    if (!backend.empty()) folder /= "backend-" + GameCore::Tools::MD5Util::GetMD5(backend);
    return dev ? folder / "dev" : folder;
}

} // namespace Vexmarrow
