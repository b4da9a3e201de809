#pragma once

#include "engine/core/Json.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Writes and reads records by the table of fields that stands beside each:
///
///     void Fields(ErrorCode& code, auto field) {
///         field("message", code.message);
///         field("status", code.status);
///     }
///
/// An empty optional is written as null. A member that is missing or null keeps its default when it is read.
namespace GameCore::JsonRecords {

using Engine::Json;

/// Returns the text without whitespace. Bytes that aren't UTF-8 are replaced.
std::string Compact(const Json& value);
/// Returns a null node unless the text is a JSON object.
Json ParseObject(std::string_view text);
/// Returns an empty text when the member is missing.
std::string MemberText(const Json& object, std::string_view key);

template <class T>
concept Record = requires(T& record) {
    Fields(record, [](const char*, auto&) {});
};
template <class T>
concept List = std::same_as<T, std::vector<typename T::value_type>>;
template <class T>
concept Optional = std::same_as<T, std::optional<typename T::value_type>>;

template <class T>
Json Write(T value) {
    if constexpr (Record<T>) {
        Json object = Json::object();
        Fields(value, [&](const char* name, const auto& member) { object[name] = Write(member); });
        return object;
    } else if constexpr (List<T>) {
        Json array = Json::array();
        for (auto& element : value) array.push_back(Write(std::move(element)));
        return array;
    } else if constexpr (Optional<T>) {
        return value ? Write(std::move(*value)) : Json();
    } else {
        return Json(std::move(value));
    }
}

/// Throws when a member is of the wrong kind.
template <class T>
void Read(const Json& node, T& value) {
    if (node.is_null()) return;
    if constexpr (Record<T>) {
        if (!node.is_object()) throw std::runtime_error("A JSON object is expected");
        Fields(value, [&](const char* name, auto& member) { Read(Engine::Member(node, name), member); });
    } else if constexpr (List<T>) {
        value.clear();
        for (const Json& element : node.get_ref<const Json::array_t&>()) Read(element, value.emplace_back());
    } else if constexpr (Optional<T>) {
        Read(node, value.emplace());
    } else if constexpr (std::same_as<T, int>) {
        value = Engine::IntegerOf(node);
    } else {
        node.get_to(value);
    }
}

template <class T>
std::string Encode(T value) {
    return Compact(Write(std::move(value)));
}

/// Returns nothing for a text that doesn't fit the type.
template <class T>
std::optional<T> Decode(std::string_view text) try {
    const Json node = Engine::ParseJson(text, "A record");
    if (node.is_null()) return std::nullopt;
    T value{};
    Read(node, value);
    return value;
} catch (const std::exception&) {
    return std::nullopt;
}

} // namespace GameCore::JsonRecords
