/*
 * Keeps typed settings in a map and mirrors them to a JSON file. The constructor with a path loads
 * the map once; setters and deletions then touch only the map and raise `changed`, and Save writes
 * the whole map while that flag is up, at the latest in the destructor. Instances form a stack
 * through `current` and `previous`, so they must be destroyed in the reverse order of their
 * creation.
 */
#include "engine/core/Preferences.h"

#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"

#include <stdexcept>
#include <system_error>
#include <utility>

namespace Engine {
namespace {

Preferences* current = nullptr;

} // namespace

Preferences& Preferences::Current() {
    if (!current) throw std::logic_error("There are no preferences: make an Engine::Preferences first");
    return *current;
}

Preferences::Preferences() : previous(std::exchange(current, this)) {}

// Delegating first makes this instance the current one before the file is read. After a failed
// load `changed` is still false, so no new file appears until a setting changes.
Preferences::Preferences(std::filesystem::path path) : Preferences() {
    file = std::move(path);
    try {
        Load();
    } catch (const std::exception&) {
        // The parser's message isn't logged: it would quote the file, which holds tokens.
        std::filesystem::path aside = file;
        aside += ".damaged";
        std::error_code failed;
        // The overload with an error code doesn't throw, so a failed rename only alters the
        // message.
        std::filesystem::rename(file, aside, failed);
        LogError(
            "The preferences in " + file.string() + " can't be read and start anew; the old file " +
            (failed ? "can't be kept" : "is now " + aside.string()));
    }
}

Preferences::~Preferences() {
    Save();
    current = previous;
}

void Preferences::Load() {
    const auto text = Files::Read(file);
    if (!text) return;
    const Json stored = ParseJson(*text, file.string());
    if (!stored.is_object()) throw std::runtime_error("The preferences are no JSON object");
    for (const auto& [key, value] : stored.items()) {
        // Booleans, nulls, arrays and nested objects match none of the three types and are
        // skipped. The next save rewrites the whole file without them.
        if (value.is_number_integer()) values[key] = value.get<std::int32_t>();
        if (value.is_number_float()) values[key] = value.get<float>();
        if (value.is_string()) values[key] = value.get<std::string>();
    }
}

bool Preferences::Save() {
    // An instance without a file counts as saved.
    if (file.empty() || !changed) return true;
    try {
        Json stored = Json::object();
        for (const auto& [key, value] : values) {
            std::visit([&](const auto& v) { stored[key] = v; }, value);
        }
        // Invalid UTF-8 in one value must not prevent saving the others.
        Files::Replace(file, stored.dump(4, ' ', false, Json::error_handler_t::replace));
        // Reached only once the file has been replaced; after an exception the flag stays up for
        // the next attempt.
        changed = false;
    } catch (const std::exception&) {
        LogCurrentException("The preferences can't be saved");
    }
    return !changed;
}

template <class T>
std::optional<T> Preferences::Get(std::string_view key) const {
    const auto found = values.find(key);
    // A value of another type gives null here: after SetInt("volume", 1), GetFloat("volume")
    // returns none.
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? std::optional(*value) : std::nullopt;
}

std::optional<std::int32_t> Preferences::GetInt(std::string_view key) const { return Get<std::int32_t>(key); }
std::optional<float> Preferences::GetFloat(std::string_view key) const { return Get<float>(key); }
std::optional<std::string> Preferences::GetText(std::string_view key) const { return Get<std::string>(key); }

void Preferences::Set(std::string_view key, Value value) {
    values.insert_or_assign(std::string(key), std::move(value));
    changed = true;
}

void Preferences::SetInt(std::string_view key, std::int32_t value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

bool Preferences::Has(std::string_view key) const { return values.contains(key); }

void Preferences::Delete(std::string_view key) {
    const auto found = values.find(key);
    // An absent key leaves `changed` alone, which spares a needless write.
    if (found == values.end()) return;
    values.erase(found);
    changed = true;
}

void Preferences::DeleteAll() {
    values.clear();
    changed = true;
}

} // namespace Engine
