/*
 * Collects the values for an object's fields as text and writes them into the object later. `Set`
 * and `AddRecord` only gather; `ApplyTo` then sets references first, plain fields next and finally
 * the records, each of which is a nested collection applied in the same way.
 */
#include "engine/scene/templates/FieldSettings.h"

#include <algorithm>
#include <utility>

namespace Engine {

void FieldSettings::Set(std::string_view name, std::string text, const Element& source) {
    const FieldInfo* const field = list->Find(name);
    if (!field || !field->set) throw std::runtime_error(origin->name + " has no such field");
    // The last value for a field wins, and moves to the end of the order.
    std::erase_if(settings, [field](const Setting& earlier) { return earlier.field == field; });
    settings.push_back({field, std::move(text), &source});
}

FieldSettings& FieldSettings::AddRecord(const FieldInfo& field, const Element& source) {
    FieldSettings& record = records.emplace_back(*field.recordFields, source);
    record.recordOf = &field;
    return record;
}

void FieldSettings::ApplyTo(void* target, const References& references) const {
    // Goes through all fields, as a reference that wasn't set may have a default to find.
    for (const FieldInfo* const field : list->All()) {
        if (field->isReference()) ApplyReference(*field, target, references);
    }
    for (const Setting& setting : settings) {
        if (!setting.field->isReference()) Apply(setting, target, references);
    }
    // Each record is filled before the next is appended, since appending may move the earlier ones
    // in their vector.
    for (const FieldSettings& record : records)
        record.ApplyTo(record.recordOf->appendRecord(target), references);
}

void FieldSettings::ApplyReference(const FieldInfo& field, void* target, const References& references) const {
    using enum FieldInfo::Default;
    if (const auto set = std::ranges::find(settings, &field, &Setting::field); set != settings.end()) {
        Apply(*set, target, references);
    } else if (references.Descendant(field.name)) {
        Apply(
            {&field, field.unset == ChildrenOfDescendant ? field.name + "/*" : field.name, origin},
            target,
            references);
    } else if (field.unset == Descendant) {
        origin->Fail(field.name + ": the reference isn't set, and no descendant has its name");
    }
}

void FieldSettings::Apply(const Setting& setting, void* target, const References& references) const {
    setting.source->Blame(setting.field->name, [&] { setting.field->set(target, setting.text, references); });
}

} // namespace Engine
