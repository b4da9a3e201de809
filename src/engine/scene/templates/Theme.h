#pragma once

#include "engine/core/math/Color.h"

#include <optional>
#include <string_view>

namespace Engine {

struct Element;

/// The named colours and styles of the resource `theme`:
///
///     <Theme>
///       <Color name="ink" value="#070B14"/>
///       <Style name="title" size="72" color="ink"/>
///     </Theme>
namespace Theme {

std::optional<Color> ColorNamed(std::string_view name);
/// The element whose attributes, apart from `name`, are the style. Null for an unknown name.
const Element* StyleNamed(std::string_view name);

} // namespace Theme
} // namespace Engine
