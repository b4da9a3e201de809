#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace Engine {

/// A set of layers, by which rays and cameras choose objects.
struct LayerMask {
    std::uint32_t bits = 0;

    static const LayerMask All;

    constexpr bool Contains(int layer) const { return bits >> layer & 1; }
    constexpr bool operator==(const LayerMask&) const = default;
};

inline constexpr LayerMask LayerMask::All{~0u};

/// A field holds a list of layers, or "all", or "all except" and a list.
void ParseField(std::string_view text, LayerMask& value);

/// Every scene object is on one of 32 layers, which the resource `layers` names.
namespace Layers {

/// Takes a name, or a number as text. Throws a std::runtime_error for anything else.
int Number(std::string_view name);
LayerMask Mask(std::initializer_list<std::string_view> names);
/// The layers whose colliders stop a body on this layer: all but those that either layer `passes`.
LayerMask Blocking(int layer);

} // namespace Layers
} // namespace Engine
