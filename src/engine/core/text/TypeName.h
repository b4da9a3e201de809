#pragma once

#include <string>
#include <typeindex>

namespace Engine {

/// Returns the demangled name of a type, for messages.
std::string TypeName(std::type_index type);
/// The same without its namespaces.
std::string SimpleTypeName(std::type_index type);

} // namespace Engine
