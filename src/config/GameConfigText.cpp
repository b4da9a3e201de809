/*
 * Turns JSON text into a GameConfig message. The message classes themselves are the schema: Reader
 * looks up each JSON key in the protobuf descriptor and writes through reflection, so a new field
 * of a type handled here needs no code. Parse runs the passes in a fixed order: checks on the raw
 * text and the parsed tree, then collecting names, then filling the message, then scaling item
 * levels. Names share one map and are complete before the first value is read, so a value may
 * refer to an entry that stands later. Nested ReadAt calls put the path of keys in front of an
 * error.
 */
#include "config/GameConfigText.h"

#include "config/CommonProp.h"
#include "config/JsonRecord.h"
#include "engine/core/Json.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/text/Strings.h"
#include "messages/Entries.h"
#include "messages/Fields.h"
#include "messages/clientProtocol.pb.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstddef>
#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

namespace GameCore::Data::GameConfigText {
namespace {

using Engine::Json;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;
using Net::Rest::GameConfig;

// Guards calls of items(), which would also walk a list by index: without it, a list in place of a
// table would pass as the entries 0, 1, 2.
const Json& Object(const Json& node) {
    if (!node.is_object()) throw std::runtime_error("An object is expected, not " + node.dump());
    return node;
}

/// The JSON key of one table entry, or of a range of entries.
struct Key {
    std::int32_t first = 0;
    // Included in the range, and equal to `first` for a single entry.
    std::int32_t last = 0;
    std::string name; ///< the entry's optional name
};

/// Reads `5`, `5 repair` or `1..30`; none if the text doesn't begin with a number.
std::optional<Key> ReadKey(const std::string& text) {
    Key key;
    const char* const end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data(), end, key.first);
    // A number beyond 32 bits also ends here, so callers treat such text like one without a
    // number.
    if (error != std::errc()) return std::nullopt;
    key.last = key.first;
    if (std::string_view(rest, end).starts_with("..")) {
        const auto last = std::from_chars(rest + 2, end, key.last);
        // In `1..x` no number follows the dots, so `rest` stays on them and the last check refuses
        // the key.
        if (last.ec == std::errc()) rest = last.ptr;
    }
    // For `5 repair`, `rest` points at the space: the name is what follows it, and moving `rest`
    // to the end marks the whole key as read.
    if (rest != end && *rest == ' ') key.name.assign(std::exchange(rest, end) + 1, end);
    if (rest != end || key.last < key.first) throw std::runtime_error("No entry has the key " + text);
    return key;
}

/// A JSON object silently keeps only the last of two members with the same key.
void RefuseRepeatedKeys(std::string_view text) {
    // One set of keys for each object that is still open, the innermost at the back, so different
    // objects may use the same key.
    std::vector<std::set<std::string>> openObjects;
    const auto check = [&openObjects](int, Json::parse_event_t event, const Json& parsed) {
        if (event == Json::parse_event_t::object_start) openObjects.emplace_back();
        if (event == Json::parse_event_t::object_end) openObjects.pop_back();
        if (event == Json::parse_event_t::key && !openObjects.back().insert(parsed.get<std::string>()).second)
            throw std::runtime_error(parsed.dump() + " stands twice in one table");
        return true;
    };
    // The parse is run for its callback, and the resulting value is dropped.
    std::ignore = Json::parse(text, check, /*allow_exceptions=*/true, /*ignore_comments=*/true);
}

/// Whether a field or an entry is a time by its name, such as `upgradeTime` or `3 step_time`.
bool IsTime(const std::string& key) {
    const std::string name = Engine::ToLower(key);
    return std::ranges::any_of(std::array{"time", "duration", "cooldown"}, [&name](const char* word) {
        return name.find(word) != name.npos;
    });
}

// Checks the written numbers before any are interpolated, which is enough because interpolated
// ones lie between two written ones. Names given as strings pass through.
void RefuseNegativeTimes(const Json& node) {
    if (!node.is_object()) return;
    for (const auto& member : node.items())
        ReadAt(member.key(), [&] {
            RefuseNegativeTimes(member.value());
            if (member.value().is_object() || !IsTime(member.key())) return;
            for (const Json& number : member.value()) // a scalar iterates over itself
                if (number.is_number() && number < 0) throw std::runtime_error(number.dump() + " is no time");
        });
}

/// Fills messages of any class from JSON. `place` is an entry's position in its range: 0 for the first, 1 for
/// the last.
class Reader {
public:
    // Refuses a second use of a name even for the same number, since tables of different kinds
    // share one set of names.
    void AddName(const std::string& name, std::int32_t number) {
        if (!names.emplace(name, number).second) throw std::runtime_error("Two things are named " + name);
    }

    // Walks the whole tree, fields and entries alike. A field name such as `cooldown` has no
    // leading number, so it yields an empty name and is only descended into.
    void AddNamesOfEntries(const Json& node) {
        if (!node.is_object()) return;
        // Local to one object: the same number may have different names in different tables.
        std::vector<Key> named;
        for (const auto& member : node.items())
            ReadAt(member.key(), [&] {
                const Key key = ReadKey(member.key()).value_or(Key());
                if (!key.name.empty()) {
                    // Two ranges overlap if each begins before the other ends: 5 lies in 1..30,
                    // but 1..4 and 5..9 are apart. Unnamed keys aren't compared, so `1..30` can
                    // stand beside `5 repair`.
                    for (const Key& other : named)
                        if (key.first <= other.last && other.first <= key.last)
                            throw std::runtime_error("This entry is already named " + other.name);
                    // The name of a range stands for its first number.
                    AddName(key.name, key.first);
                    named.push_back(key);
                }
                AddNamesOfEntries(member.value());
            });
    }

    // Sets only the fields that the object mentions, so several keys can fill one message in turn.
    // `place` goes down unchanged, which lets lists deep inside an entry follow the range around
    // it.
    void Read(Message& message, const Json& object, double place) const {
        for (const auto& member : Object(object).items())
            ReadAt(member.key(), [&] {
                const FieldDescriptor* field = message.GetDescriptor()->FindFieldByName(member.key());
                if (!field) throw std::runtime_error(message.GetDescriptor()->name() + " has no such field");
                if (Messages::IsMap(*field))
                    ReadTable(message, *field, member.value(), place);
                else
                    ReadField(message, *field, member.value(), place);
            });
    }

private:
    void ReadTable(Message& message, const FieldDescriptor& table, const Json& object, double place) const {
        for (const auto& member : Object(object).items())
            ReadAt(member.key(), [&] {
                Key key;
                // A key that begins with a number is read as one; other text must be a known name,
                // which stands for a single entry.
                if (const std::optional<Key> numbered = ReadKey(member.key()))
                    key = *numbered;
                else
                    key.first = key.last = NumberOf(member.key());

                const double count = key.last - key.first;
                for (std::int32_t id = key.first; id <= key.last; ++id) {
                    Message& entry = EntryOf(message, table, id);
                    const FieldDescriptor& value = *entry.GetDescriptor()->FindFieldByName("value");
                    // The name from the key is written before the entry's own members, so a `name`
                    // among those replaces it.
                    if (!key.name.empty() && value.message_type() &&
                        value.message_type()->FindFieldByName("name"))
                        ReadField(entry, value, {{"name", key.name}}, place);
                    // In the range 1..5 the entry 2 gets the place 1 / 4 = 0.25. A single entry
                    // keeps the place of the range around it, and so avoids a division by zero.
                    ReadField(entry, value, member.value(), count > 0 ? (id - key.first) / count : place);
                }
            });
    }

    static Message& EntryOf(Message& message, const FieldDescriptor& table, std::int32_t id) {
        const Reflection& reflection = *message.GetReflection();
        // Reflection shows a map as a repeated field of key and value messages. Looking for the id
        // first lets `1..30` and `5` write to the same entry instead of adding two with one key.
        const std::vector<std::int64_t> ids = Messages::Keys(message, table);
        const auto found = std::ranges::find(ids, id);
        if (found != ids.end())
            return *reflection.MutableRepeatedMessage(
                &message, &table, static_cast<int>(found - ids.begin()));
        Message& entry = *reflection.AddMessage(&message, &table);
        entry.GetReflection()->SetInt32(&entry, entry.GetDescriptor()->FindFieldByName("key"), id);
        return entry;
    }

    void ReadField(Message& message, const FieldDescriptor& field, const Json& node, double place) const {
        const Reflection& reflection = *message.GetReflection();
        if (field.is_repeated()) {
            if (!node.is_array()) throw std::runtime_error("A list is expected, not " + node.dump());
            // A list replaces what an overlapping key wrote before; without this its numbers would
            // be appended.
            reflection.ClearField(&message, &field);
            // An element may itself be a list to interpolate: [[10, 20], 5] at the place 0.5 gives
            // 15 and 5.
            for (const Json& number : node) reflection.AddInt32(&message, &field, ReadInteger(number, place));
            return;
        }
        switch (field.cpp_type()) {
        case FieldDescriptor::CPPTYPE_MESSAGE:
            return Read(*reflection.MutableMessage(&message, &field), node, place);
        case FieldDescriptor::CPPTYPE_STRING:
            return reflection.SetString(&message, &field, node.get<std::string>());
        case FieldDescriptor::CPPTYPE_BOOL:
            return reflection.SetBool(&message, &field, node.get<bool>());
        case FieldDescriptor::CPPTYPE_FLOAT:
            return reflection.SetFloat(&message, &field, static_cast<float>(ReadNumber(node, place)));
        case FieldDescriptor::CPPTYPE_ENUM: {
            const auto* value = field.enum_type()->FindValueByName(node.get<std::string>());
            if (!value)
                throw std::runtime_error("There is no " + field.enum_type()->name() + " " + node.dump());
            return reflection.SetEnum(&message, &field, value);
        }
        default:
            // Reflection setters must match the field's type, so an integer field of another width
            // or sign needs a case of its own.
            return reflection.SetInt32(&message, &field, ReadInteger(node, place));
        }
    }

    /// Rounds only interpolated values: a written 0.2 is a mistake for 20 percent.
    std::int32_t ReadInteger(const Json& node, double place) const {
        for (const Json& number : node) // a scalar iterates over itself
            if (number.is_number() && number != Engine::Truncate(number.get<double>()))
                throw std::runtime_error(number.dump() + " is no whole number of 32 bits");
        // [10, 20] over the range 1..4 gives 10, 13.33, 16.67 and 20, stored as 10, 13, 17 and 20.
        return Engine::Truncate(std::round(ReadNumber(node, place)));
    }

    /// A list holds the numbers of the first entry and the last, and others at even distances between them.
    double ReadNumber(const Json& node, double place) const {
        if (node.is_string()) return NumberOf(node.get<std::string>());
        if (!node.is_array() || node.size() < 2) return node.get<double>();
        // Position in the list, counted in gaps between numbers: with three numbers, the place
        // 0.25 gives 0.5, halfway from the first to the second.
        const double steps = place * static_cast<double>(node.size() - 1);
        // At the place 1 the position is the last index, so the step is held one lower to keep
        // `step + 1` inside the list; lerp then returns the last number.
        const std::size_t step = std::min(static_cast<std::size_t>(steps), node.size() - 2);
        return std::lerp(
            ReadNumber(node[step], place),
            ReadNumber(node[step + 1], place),
            steps - static_cast<double>(step));
    }

    std::int32_t NumberOf(const std::string& name) const {
        const auto found = names.find(name);
        if (found == names.end()) throw std::runtime_error("Nothing is named " + name);
        return found->second;
    }

    std::map<std::string, std::int32_t> names;
};

/// The numbers of item levels are sent as scaled integers.
void Scale(GameConfig& config) {
    const auto* setting =
        Messages::Find(config.commonprops(), static_cast<std::int32_t>(CommonProp::ItemLevelsFloatPrecision));
    // With a precision of 100 a cooldown of 0.25 becomes 25. Scaling must run once, after all
    // levels are read, as a second pass would multiply again.
    const float precision = setting ? static_cast<float>(setting->value()) : 100.0f;
    for (auto& item : *config.mutable_items())
        for (auto& entry : *item.mutable_value()->mutable_levels()) {
            GameConfig::ItemLevel& level = *entry.mutable_value();
            level.set_duration(std::round(level.duration() * precision));
            level.set_cooldown(std::round(level.cooldown() * precision));
            level.set_param1(std::round(level.param1() * precision));
            level.set_param2(std::round(level.param2() * precision));
        }
}

} // namespace

GameConfig Parse(std::string_view text, const std::string& file) {
    Json tables = Engine::ParseJson(text, file);
    GameConfig config;
    ReadAt(file, [&] {
        // Needs the text, because `tables` has already lost the repeated members.
        RefuseRepeatedKeys(text);
        RefuseNegativeTimes(tables);
        Reader reader;
        for (const auto& name : Engine::Member(Object(tables), "names").items())
            reader.AddName(name.key(), Engine::IntegerOf(name.value()));
        // Read takes each top-level key for a field of the message, so this one must be gone by
        // then.
        tables.erase("names");
        reader.AddNamesOfEntries(tables);
        // Outside a range the place is 0, where a list of numbers gives its first.
        reader.Read(config, tables, 0);
        Scale(config);
    });
    return config;
}

} // namespace GameCore::Data::GameConfigText
