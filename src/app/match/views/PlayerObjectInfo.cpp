/*
 * Collects cells of different types into one list of named texts that stay current. The typed
 * methods build the name and hand over to `Add`, which appends an entry and binds its text to the
 * cell. The bindings capture this object, so it must stay at its address while they live.
 */
#include "app/match/views/PlayerObjectInfo.h"

#include "config/Config.h"
#include "engine/core/text/Format.h"

#include <utility>

namespace GameCore {

std::string PlayerObjectInfo::GetName(const PropertyName& prop) {
    if (const auto* const name = std::get_if<std::string>(&prop)) return *name;
    return Data::Config::Inst().CharacterProperties[std::get<Data::CharacterPropertyEnum>(prop)].name;
}

void PlayerObjectInfo::AddIntProperty(
    const ICell<int>& value, const PropertyName& prop, const std::string& prefix) {
    Add(value, prefix + GetName(prop));
}

void PlayerObjectInfo::AddFloatProperty(
    const ICell<float>& value, const PropertyName& prop, const std::string& prefix) {
    Add(value, prefix + GetName(prop));
}

void PlayerObjectInfo::AddBoolProperty(
    const ICell<bool>& value, const PropertyName& prop, const std::string& prefix) {
    Add(value, prefix + GetName(prop));
}

template <class T>
void PlayerObjectInfo::Add(const ICell<T>& value, std::string name) {
    const std::size_t index = Properties.size();
    // The entry must exist before the binding, which may write to it at once.
    Properties.push_back({std::move(name), {}});
    // The index stays valid when the vector grows and moves its entries, where a reference would
    // dangle. Entries must therefore not be removed or reordered.
    value.Bind([this, index](T v) { Properties[index].Value = Engine::ToText(v); }).AddTo(connections);
}

} // namespace GameCore
