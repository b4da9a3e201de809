#pragma once

#include "engine/core/Json.h"

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <tuple>
#include <type_traits>

namespace GameCore::Data {

template <class Record, class Value>
struct JsonField {
    const char* key;
    Value Record::*member;
};

/// The fields that a record has in JSON, in the order of the file. A record that lists them here converts
/// both ways, alone or in lists: `node.get<MapSize>()`, `Engine::Json(mapSize)`.
///
///     template <>
///     inline constexpr std::tuple jsonFields<MapSize>{
///         JsonField{"left", &MapSize::left}, JsonField{"right", &MapSize::right}};
template <class Record>
inline constexpr std::nullptr_t jsonFields = nullptr;

template <class Record>
concept JsonRecord = !std::is_null_pointer_v<std::remove_const_t<decltype(jsonFields<Record>)>>;

/// Runs `read`, and adds the place to the message of any exception.
template <class Read>
void ReadAt(const std::string& place, Read read) {
    try {
        read();
    } catch (const std::exception& error) {
        throw std::runtime_error(place + ": " + error.what());
    }
}

/// Leaves the value unchanged if the object has no such key.
template <class Value>
void ReadMember(const Engine::Json& object, const char* key, Value& value) {
    const Engine::Json& node = Engine::Member(object, key);
    if (node.is_null()) return;
    ReadAt(key, [&] {
        if constexpr (std::same_as<Value, std::int32_t>)
            value = Engine::IntegerOf(node);
        else
            node.get_to(value);
    });
}

} // namespace GameCore::Data

template <GameCore::Data::JsonRecord Record>
struct nlohmann::adl_serializer<Record> {
    static void from_json(const Engine::Json& node, Record& record) {
        if (!node.is_object())
            throw std::runtime_error("An object is expected in place of the JSON " + node.dump());
        const auto read = [&](const auto&... field) {
            (GameCore::Data::ReadMember(node, field.key, record.*field.member), ...);
        };
        std::apply(read, GameCore::Data::jsonFields<Record>);
    }

    static void to_json(Engine::Json& node, const Record& record) {
        node = Engine::Json::object();
        const auto write = [&](const auto&... field) { ((node[field.key] = record.*field.member), ...); };
        std::apply(write, GameCore::Data::jsonFields<Record>);
    }
};
