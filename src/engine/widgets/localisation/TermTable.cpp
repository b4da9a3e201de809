/*
 * Reads the texts of a language folder into a map for lookup and a list that keeps the order of
 * the files. The constructor does all the reading, so a table no longer changes once it exists.
 */
#include "engine/widgets/localisation/TermTable.h"

#include "engine/core/Files.h"
#include "engine/core/text/Strings.h"

#include <set>
#include <sstream>
#include <stdexcept>

namespace Engine {
namespace {

std::string Unescaped(std::string_view written) {
    // The second quote must be the last character: "a" and "b" keeps all its quotes, and so does a
    // lone one.
    const bool isQuoted =
        written.size() > 1 && written.starts_with('"') && written.find('"', 1) == written.size() - 1;
    return ReplaceAll(std::string(isQuoted ? written.substr(1, written.size() - 2) : written), "\\n", "\n");
}

} // namespace

TermTable::TermTable(const std::filesystem::path& folder) {
    // The set sorts the paths, as a directory is listed in no particular order.
    const std::set<std::filesystem::path> files(std::filesystem::directory_iterator(folder), {});
    for (const auto& file : files) {
        if (file.extension() == ".txt") ReadFile(file);
    }
}

std::optional<std::string> TermTable::Find(std::string_view term) const {
    const auto found = texts.find(term);
    return found == texts.end() ? std::nullopt : std::optional(found->second);
}

void TermTable::ReadFile(const std::filesystem::path& file) {
    std::istringstream lines(Files::Read(file).value_or(""));
    int number = 0;
    const auto fault = [&](const std::string& what) {
        return std::runtime_error(file.string() + ":" + std::to_string(number) + ": " + what);
    };
    for (std::string written; std::getline(lines, written);) {
        ++number;
        const std::string_view line = Trim(written);
        if (line.empty() || line.starts_with('#')) continue;
        // Only the first sign splits, so A = b = c gives the text b = c.
        const std::size_t equals = line.find('=');
        if (equals == line.npos || equals == 0) throw fault("expected \"term = text\"");
        const std::string& term = order.emplace_back(Trim(line.substr(0, equals)));
        if (!texts.emplace(term, Unescaped(Trim(line.substr(equals + 1)))).second) {
            throw fault("the term " + term + " is defined twice");
        }
    }
}

} // namespace Engine
