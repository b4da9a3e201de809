#pragma once

#include "engine/core/text/Text.h"
#include "tools/geometry/Point.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// The byte forms in which replicated values travel: little-endian, without padding. The bytes are held in
/// a std::string, as in the messages that carry them. A decoder throws a std::runtime_error if the bytes are
/// truncated.
namespace GameCore::Tools::Serialization {

template <class T>
struct Decoded {
    T value;
    std::size_t newOffset; ///< just past the bytes that were read
};

/// The byte form of exactly the type T. A type that has one specialises this beside its class. All others,
/// enumerations included, travel as no bytes and arrive as their default.
template <class T>
struct ByteSerializer {
    static constexpr bool isMissing = true;
    static std::string Serialize(const T&) { return {}; }
    static Decoded<T> Deserialize(std::string_view, std::size_t offset) { return {T(), offset}; }
};

template <class T>
concept HasByteForm = !requires {
    ByteSerializer<T>::isMissing;
};

template <class T, class... Types>
concept OneOf = (std::same_as<T, Types> || ...);

/// The value's bytes as they are in memory.
template <OneOf<std::uint8_t, std::int16_t, std::int32_t, std::uint32_t, std::int64_t, double> T>
struct ByteSerializer<T> {
    static std::string Serialize(const T& value);
    static Decoded<T> Deserialize(std::string_view data, std::size_t offset);
};

/// One byte; any but 0 is true.
template <>
struct ByteSerializer<bool> {
    static std::string Serialize(const bool& value);
    static Decoded<bool> Deserialize(std::string_view data, std::size_t offset);
};

/// The low 16 bits of its hundredths, like a coordinate of a Point.
template <>
struct ByteSerializer<float> {
    static std::string Serialize(const float& value);
    static Decoded<float> Deserialize(std::string_view data, std::size_t offset);
};

template <>
struct ByteSerializer<Point> {
    static std::string Serialize(const Point& value);
    static Decoded<Point> Deserialize(std::string_view data, std::size_t offset);
};

/// The number of elements in 32 bits, then the elements.
template <OneOf<std::uint8_t, std::int32_t> T>
struct ByteSerializer<std::vector<T>> {
    static std::string Serialize(const std::vector<T>& value);
    static Decoded<std::vector<T>> Deserialize(std::string_view data, std::size_t offset);
};

/// The number of UTF-16 units in 32 bits, then a byte for each, which is "?" for those beyond ASCII.
template <>
struct ByteSerializer<std::string> {
    static std::string Serialize(const std::string& value);
    static Decoded<std::string> Deserialize(std::string_view data, std::size_t offset);
};

/// The same; an absent text travels as an empty one.
template <>
struct ByteSerializer<Engine::Text> {
    static std::string Serialize(const Engine::Text& value);
    static Decoded<Engine::Text> Deserialize(std::string_view data, std::size_t offset);
};

} // namespace GameCore::Tools::Serialization
