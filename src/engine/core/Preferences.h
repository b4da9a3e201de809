#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

/// A persistent key-value store for small settings:
///
///     const int build = Preferences::Current().GetInt("build").value_or(1);
class Preferences {
public:
    /// Returns the newest living instance. The application creates one at start-up, and so does a test.
    static Preferences& Current();

    /// Kept in memory only.
    Preferences();
    /// Stored in a file that only its owner can read. A damaged file is logged and set aside.
    explicit Preferences(std::filesystem::path file);
    /// Saves the pending changes.
    ~Preferences();
    Preferences(const Preferences&) = delete;
    Preferences& operator=(const Preferences&) = delete;

    /// These return none if the key is absent or holds another type.
    std::optional<std::int32_t> GetInt(std::string_view key) const;
    std::optional<float> GetFloat(std::string_view key) const;
    std::optional<std::string> GetText(std::string_view key) const;

    void SetInt(std::string_view key, std::int32_t value);
    void SetFloat(std::string_view key, float value);
    void SetText(std::string_view key, std::string_view value);

    bool Has(std::string_view key) const;
    void Delete(std::string_view key);
    void DeleteAll();

    /// Writes the changes to the file. A failure is logged, and the next call tries again.
    bool Save();

private:
    using Value = std::variant<std::int32_t, float, std::string>;

    void Load();
    void Set(std::string_view key, Value value);
    template <class T>
    std::optional<T> Get(std::string_view key) const;

    Preferences* previous;
    std::filesystem::path file;
    std::map<std::string, Value, std::less<>> values;
    bool changed = false;
};

} // namespace Engine
