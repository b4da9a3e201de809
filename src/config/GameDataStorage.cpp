/*
 * Loads the bot configuration from JSON into one object for the process and answers lookups in it.
 * Init builds the whole object before storing it, so a failed load leaves the storage empty and
 * Init can be called again. The constructor reads the actions and then a priority table for each
 * role and level, using the from_json functions for single records. The lookups go through Filled,
 * which throws until a load has succeeded.
 */
#include "config/GameDataStorage.h"

#include "config/AIRole.h"
#include "config/JsonRecord.h"
#include "engine/core/Contains.h"
#include "engine/core/text/Format.h"
#include "tools/EnumUtil.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace GameCore::Data {

using Engine::Json;

// The JSON library finds this by argument-dependent lookup, so it must stay in the namespace that
// encloses the record's class.
static void from_json(const Json& node, GameDataStorage::AIAction& action) {
    ReadMember(node, "Action", action.Action);
    ReadMember(node, "Class", action.Class);
    ReadMember(node, "Target", action.Target);
    ReadMember(node, "State", action.State);
}

static void from_json(const Json& node, GameDataStorage::AIActionPriority& priority) {
    ReadMember(node, "Action", priority.Action);
    ReadMember(node, "Modificator", priority.Modificator);
    ReadMember(node, "Breakability", priority.Breakability);
    for (const AIRole role : Tools::EnumUtil::GetValues<AIRole>()) {
        const std::string key(ToText(role));
        // Checked first because `roles[key]` would insert a weight of 0: a role that isn't
        // mentioned stays out of the map.
        if (!Engine::Member(node, key).is_null()) ReadMember(node, key.c_str(), priority.roles[key]);
    }
}

namespace {

/// The records under a key of the configuration, each with an `Action` of its own.
template <class Record>
std::vector<Record> ReadTable(const Json& configuration, const std::string& key) {
    std::vector<Record> table;
    const Json& entries = Engine::Member(configuration, key);
    // A missing key gives an empty table.
    if (!entries.is_null() && !entries.is_array()) throw std::runtime_error(key + " is not a list");
    for (const Json& entry : entries) {
        // An entry is either added or ends the load, so the table's size is the index of the
        // current entry, as in `Actions[2]`.
        ReadAt(Engine::Format("{0}[{1}]", key, table.size()), [&] {
            auto record = entry.get<Record>();
            if (Engine::Member(entry, "Action").is_null()) throw std::runtime_error("It has no \"Action\"");
            // GetAIAction returns the first match, so a second record with the same name could not
            // be reached there.
            if (Engine::Contains(table, record.Action, &Record::Action))
                throw std::runtime_error("\"" + record.Action + "\" stands here twice");
            table.push_back(std::move(record));
        });
    }
    return table;
}

} // namespace

std::optional<GameDataStorage> GameDataStorage::storage;

GameDataStorage::GameDataStorage(std::string_view text) {
    ReadAt("config/ai.json", [&] {
        const Json configuration = Engine::ParseJson(text, "The text");
        if (!configuration.is_object()) throw std::runtime_error("The text is not an object");
        aiActions = ReadTable<AIAction>(configuration, "Actions");
        // The highest level read for each role. Levels are added in ascending order, which
        // GetAILevel relies on.
        for (const auto& [role, levels] : {std::pair(Role::Survivor, 3), std::pair(Role::Maniac, 9)}) {
            for (std::int32_t level = 1; level <= levels; level++) {
                const std::string name = Engine::Format("{0}{1}", role, level);
                aiLevels.push_back({name, role, level, ReadTable<AIActionPriority>(configuration, name)});
            }
        }
    });
}

void GameDataStorage::Init(std::string_view text) {
    if (!storage) storage = GameDataStorage(text);
}

const GameDataStorage& GameDataStorage::Filled() {
    if (!storage) throw std::logic_error("GameDataStorage: the bot configuration is not loaded yet");
    return *storage;
}

const GameDataStorage::AIAction& GameDataStorage::GetAIAction(std::string_view name) {
    const auto& actions = Filled().aiActions;
    const auto found = std::ranges::find(actions, name, &AIAction::Action);
    if (found != actions.end()) return *found;
    throw std::out_of_range("The bot configuration has no action \"" + std::string(name) + "\"");
}

const GameDataStorage::AILevel& GameDataStorage::GetAILevel(Role role, std::int32_t level) {
    const AILevel* found = nullptr;
    // Level 1 is taken first and an exact match replaces it: a Survivor of level 2 gets table 2,
    // one of level 7 keeps table 1.
    for (const AILevel& table : Filled().aiLevels) // level 1 comes first
        if (table.role == role && (table.level == 1 || table.level == level)) found = &table;
    if (found) return *found;
    throw std::out_of_range(
        "The bot configuration has nothing for the role " + std::to_string(static_cast<int>(role)));
}

} // namespace GameCore::Data
