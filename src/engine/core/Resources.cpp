/*
 * Finds a file by walking its path one segment at a time and comparing lower-cased names with each
 * folder's listing. The public loaders differ only in the extensions they try.
 */
#include "engine/core/Resources.h"

#include "engine/core/Files.h"
#include "engine/core/text/Strings.h"

#include <system_error>
#include <utility>

namespace Engine::Resources {
namespace {

std::filesystem::path resources = "assets";

/// Searches the folder's listing, so that `..` and similar paths find nothing.
std::optional<std::string>
LoadFrom(const std::filesystem::path& in, std::string_view path, std::string_view extension) {
    const std::size_t slash = path.find('/');
    const bool isFile = slash == std::string_view::npos;
    // "Config/AI" with ".json" looks for "config" first, then for "ai.json" inside it.
    const std::string name =
        ToLower(isFile ? std::string(path).append(extension) : std::string(path.substr(0, slash)));

    // With an error code, a folder that can't be opened yields an empty listing instead of an
    // exception.
    std::error_code notAFolder;
    for (const auto& entry : std::filesystem::directory_iterator(in, notAFolder)) {
        if (ToLower(entry.path().filename()) != name) continue;
        // Several entries may differ only in letter case, so a match without content doesn't end
        // the search.
        auto content = isFile ? Files::Read(entry) : LoadFrom(entry, path.substr(slash + 1), extension);
        if (content) return content;
    }
    return std::nullopt;
}

} // namespace

const std::filesystem::path& folder() { return resources; }
void folder(std::filesystem::path v) { resources = std::move(v); }

std::optional<std::string> Load(std::string_view path, std::string_view extension) {
    return LoadFrom(resources, path, extension);
}

std::optional<std::string> LoadText(std::string_view path) {
    auto text = Load(path, ".json");
    return text ? text : Load(path, ".txt");
}

std::optional<std::string> LoadBytes(std::string_view path) { return Load(path, ".bytes"); }

} // namespace Engine::Resources
