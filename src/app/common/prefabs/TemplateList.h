#pragma once

#include <string>
#include <vector>

namespace GameCore::UI {

/// Logs an error for each name in a list that has no template in the folder, and for each template there that
/// the list lacks. A subfolder counts once the list names something in it. `list` is the file of the list.
void LogMistakesInList(
    const std::string& list, const std::vector<std::string>& names, const std::string& folder);

} // namespace GameCore::UI
