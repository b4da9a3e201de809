#pragma once

#include <string>
#include <typeindex>

namespace Engine {

/// The name of a type as its source has it, for messages.
std::string TypeName(std::type_index type);
/// The same without its namespaces.
std::string SimpleTypeName(std::type_index type);

} // namespace Engine
