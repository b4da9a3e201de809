#pragma once

#include "config/Role.h"

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace GameCore::Data {

/// The bot configuration, the resource `config/ai`: the actions and their priorities by role and level. It is
/// filled once per process, and the returned references stay valid.
class GameDataStorage {
public:
    struct AIAction {
        std::string Action; ///< its name
        std::string Class;  ///< the name of its class begins with this and ends with `Target`
        std::string Target;
        std::string State; ///< the player state that it is for, `Normal` if empty
    };

    struct AIActionPriority {
        std::string Action;
        std::map<std::string, std::int32_t, std::less<>> roles; ///< its weight by the text of each AIRole
        std::int32_t Modificator = 0;                           ///< by how much the weight varies
        std::int32_t Breakability = 0; ///< it may take over from actions whose breakability is lower
    };

    struct AILevel {
        std::string name;
        Role role;
        std::int32_t level;
        std::vector<AIActionPriority> actions; ///< in the order of the file
    };

    /// Does nothing after the first success. Invalid text throws a std::runtime_error that names the place,
    /// and fills nothing.
    static void Init(std::string_view text);

    // All throw before Init.

    static const std::vector<AIAction>& GetAIActions() { return Filled().aiActions; }

    /// Throws if there is no such action.
    static const AIAction& GetAIAction(std::string_view name);
    /// A level without a table uses that of level 1. Throws for a role that this build doesn't know.
    static const AILevel& GetAILevel(Role role, std::int32_t level);

private:
    friend class FreshGameDataStorage; // resets it between tests

    explicit GameDataStorage(std::string_view text);
    static const GameDataStorage& Filled();

    static std::optional<GameDataStorage> storage;

    std::vector<AIAction> aiActions;
    std::vector<AILevel> aiLevels;
};

} // namespace GameCore::Data
