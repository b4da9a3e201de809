/*
 * Keeps a type-erased maker for each class under its full name, added by AddClass and looked up by
 * FindClass.
 */
#include "tools/serialization/ReflectionUtil.h"

#include <functional>
#include <utility>

namespace GameCore::Tools::ReflectionUtil {
namespace {

// A local static, because classes register during static initialisation.
auto& Classes() {
    // std::less<> lets FindClass search with a string_view without building a string.
    static std::map<std::string, std::any, std::less<>> classes;
    return classes;
}

} // namespace

void AddClass(std::string fullName, std::any maker) {
    const auto [entry, isNew] = Classes().emplace(std::move(fullName), std::move(maker));
    if (!isNew) throw std::logic_error("Two classes have the name " + entry->first);
}

const std::any* FindClass(std::string_view fullName) {
    const auto found = Classes().find(fullName);
    // The pointer stays valid when more classes are added, as a map doesn't move its entries.
    return found == Classes().end() ? nullptr : &found->second;
}

} // namespace GameCore::Tools::ReflectionUtil
