#pragma once

#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/FieldTable.h"

#include <string>
#include <vector>

namespace Engine {

/// What a template says about the fields of one component or record. It is collected while the tree is built,
/// since a later element may override a field, and a reference may name an object that is still to come.
class FieldSettings {
public:
    FieldSettings(const FieldList& fields, const Element& source) : list(&fields), origin(&source) {}

    const FieldList& fields() const { return *list; }

    /// Replaces an earlier setting of the field. Throws if there is no such field.
    void Set(std::string_view name, std::string text, const Element& source);
    /// The result is valid until the next record is added.
    FieldSettings& AddRecord(const FieldInfo& field, const Element& source);

    /// Writes the references first, so that the setters of the values can use them.
    void ApplyTo(void* target, const References& references) const;

private:
    struct Setting {
        const FieldInfo* field;
        std::string text;
        const Element* source;
    };

    void ApplyReference(const FieldInfo& field, void* target, const References& references) const;
    void Apply(const Setting& setting, void* target, const References& references) const;

    const FieldList* list;
    const Element* origin;
    const FieldInfo* recordOf = nullptr;
    std::vector<Setting> settings;
    std::vector<FieldSettings> records;
};

} // namespace Engine
