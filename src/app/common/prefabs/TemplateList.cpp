/*
 * Compares a list with the files on disk in both directions. The folder is scanned once into names
 * of the same form as the list's, with subfolder and without extension, and each side is then
 * searched for the names of the other.
 */
#include "app/common/prefabs/TemplateList.h"

#include "engine/core/Log.h"
#include "engine/core/Resources.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/Strings.h"

#include <algorithm>
#include <filesystem>
#include <set>
#include <system_error>

namespace GameCore::UI {
namespace {

/// The templates in the folder and in those of its subfolders from which the list names something.
std::vector<std::string> FindTemplates(const std::string& folder, const std::vector<std::string>& names) {
    std::set<std::string> subfolders{""};
    // Keeps the part up to the last slash: "Gold/Coin" gives "Gold/". Without a slash, `rfind`
    // returns npos, which wraps to 0 when 1 is added, so the name gives the folder itself.
    for (const std::string& name : names) subfolders.insert(name.substr(0, name.rfind('/') + 1));
    std::vector<std::string> templates;
    // With an error code, a folder that can't be opened gives an empty iterator instead of an
    // exception, and its names are then logged as having no template.
    std::error_code notAFolder;
    for (const std::string& subfolder : subfolders) {
        const auto files =
            std::filesystem::directory_iterator(Engine::Resources::folder() / folder / subfolder, notAFolder);
        for (const auto& file : files)
            if (file.path().extension() == ".xml")
                templates.push_back(subfolder + file.path().stem().string());
    }
    return templates;
}

/// Resources are found in any letter case.
bool Lists(const std::vector<std::string>& names, const std::string& wanted) {
    return std::ranges::any_of(
        names, [&](const std::string& name) { return Engine::ToLower(name) == Engine::ToLower(wanted); });
}

} // namespace

void LogMistakesInList(
    const std::string& list, const std::vector<std::string>& names, const std::string& folder) {
    const std::vector<std::string> templates = FindTemplates(folder, names);
    for (const std::string& name : names) {
        if (!Lists(templates, name))
            Engine::LogError(Engine::Format("{0} lists {1}, but there is no {2}{1}.xml", list, name, folder));
    }
    for (const std::string& name : templates) {
        if (!Lists(names, name))
            Engine::LogError(Engine::Format("{0} lacks {1}, so {2}{1}.xml isn't loaded", list, name, folder));
    }
}

} // namespace GameCore::UI
