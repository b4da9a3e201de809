/*
 * Makes type names readable through the demangler of the C++ ABI library.
 */
#include "engine/core/text/TypeName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace Engine {

std::string TypeName(std::type_index type) {
    const std::unique_ptr<char, decltype(&std::free)> readable(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    // The demangler allocates its result with malloc, hence std::free. On failure it returns null,
    // and the raw name is used.
    return readable ? readable.get() : type.name();
}

std::string SimpleTypeName(std::type_index type) {
    const std::string name = TypeName(type);
    // Searches only before the template arguments, so `A::List<B::Item>` becomes `List<B::Item>`.
    const std::size_t scope = name.substr(0, name.find('<')).rfind("::");
    return scope == std::string::npos ? name : name.substr(scope + 2);
}

} // namespace Engine
