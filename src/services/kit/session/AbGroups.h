#pragma once

#include <map>
#include <string>

namespace QuendryKit {

enum class AbGroupsRequestType { AuthLive, AuthLaunch, AuthLogin, AuthNewGame, StatsInstall };

/// The A/B group that the application wants each kind of request to name.
class AbGroups {
public:
    using Groups = std::map<AbGroupsRequestType, std::string>;

    /// Empty when there is none.
    std::string GetGroup(AbGroupsRequestType type) const {
        return byType.contains(type) ? byType.at(type) : "";
    }
    void SetGroup(AbGroupsRequestType type, std::string label) { byType[type] = std::move(label); }
    void SetGroups(Groups groups) { byType = std::move(groups); }
    void Clear() { byType.clear(); }

private:
    Groups byType;
};

} // namespace QuendryKit
