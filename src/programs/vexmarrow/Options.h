#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <string_view>

namespace Vexmarrow {

/// The command line.
struct Options {
    static const std::string_view Usage;

    /// Throws a std::runtime_error for an unknown option or a missing value.
    static Options Parse(std::span<char* const> arguments);

    /// Each backend has a folder of its own, since it would reject the tokens of another.
    std::filesystem::path dataFolder() const;

    bool help = false;
    bool version = false;
    bool dev = false;
    std::string backend; ///< empty for the local one
    std::filesystem::path data;
};

} // namespace Vexmarrow
