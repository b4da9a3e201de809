/*
 * Keeps one map for the whole program from the type of a value to its comparer, which the
 * templates in the header cast back to its real type.
 */
#include "reactive/Comparers.h"

#include <map>
#include <utility>

namespace Quillmoss {
namespace {

std::map<std::type_index, std::shared_ptr<const IComparerObject>>& All() {
    // Created at the first call, so comparers can be registered even while other static objects
    // are being initialised.
    static std::map<std::type_index, std::shared_ptr<const IComparerObject>> all;
    return all;
}

} // namespace

void Comparers::RegisterComparer(std::type_index type, std::shared_ptr<const IComparerObject> comparer) {
    // Entries are neither replaced nor removed, so a pointer from Get stays valid.
    All().try_emplace(type, std::move(comparer));
}

const IComparerObject* Comparers::Get(std::type_index type) {
    const auto found = All().find(type);
    return found == All().end() ? nullptr : found->second.get();
}

const IComparerObject& Comparers::Require(std::type_index type) {
    if (const IComparerObject* comparer = Get(type)) return *comparer;
    throw NoComparerException(type);
}

Comparers::NoComparerException::NoComparerException(std::type_index unserved)
    : type(unserved), message("No comparer. Type: " + std::string(unserved.name()) + ".") {}

} // namespace Quillmoss
