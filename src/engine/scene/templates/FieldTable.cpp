/*
 * Lets a class be looked up by name and then its fields, walking from the class up to its bases;
 * constructing a FieldTable enters its class in a shared map, and destroying it takes the class
 * out.
 */
#include "engine/scene/templates/FieldTable.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <utility>

namespace Engine {
namespace {

std::map<std::string_view, const FieldList*>& ComponentClasses() {
    // Created on first use, so tables with static lifetime can register in whatever order they are
    // initialised. The keys view each table's own className, which is why a table has to erase its
    // entry.
    static std::map<std::string_view, const FieldList*> classes;
    return classes;
}

} // namespace

bool FieldList::IsA(const FieldList& other) const {
    return this == &other || (base && base->list.IsA(other));
}

const FieldInfo* FieldList::Find(std::string_view name) const {
    const auto found = std::ranges::find(own, name, &FieldInfo::name);
    if (found != own.end()) return &*found;
    return base ? base->list.Find(name) : nullptr;
}

std::vector<const FieldInfo*> FieldList::All() const {
    auto all = base ? base->list.All() : std::vector<const FieldInfo*>();
    for (const FieldInfo& field : own) all.push_back(&field);
    return all;
}

FieldTable::FieldTable(FieldList described) : list(std::move(described)) {
    if (!ComponentClasses().emplace(list.className, &list).second)
        throw std::logic_error("FieldTable: two classes are named " + list.className);
}

FieldTable::~FieldTable() { ComponentClasses().erase(list.className); }

const FieldList* FieldTable::Named(std::string_view className) {
    const auto found = ComponentClasses().find(className);
    return found == ComponentClasses().end() ? nullptr : found->second;
}

} // namespace Engine
