#pragma once

#include <filesystem>
#include <span>
#include <string>

namespace Vexmarrow {

/// The command line, which ./play explains.
struct Options {
    /// Throws a std::runtime_error for an unknown option or a missing value.
    static Options Parse(std::span<char* const> arguments);

    /// Each backend has a folder of its own, since it would reject the tokens of another.
    std::filesystem::path dataFolder() const;

    bool version = false;
    bool dev = false;
    std::string backend; ///< empty for the local one
    std::filesystem::path data;
};

} // namespace Vexmarrow
