/*
 * Collects the components and field settings of one object and writes them in a single pass at the
 * end. Properties of the object itself take effect at once, except active, which waits for Finish.
 * Calls that add and set may alternate, but a setting finds only components that were added before
 * it.
 */
#include "engine/scene/templates/ObjectDraft.h"

#include "engine/scene/Layers.h"
#include "engine/scene/templates/FieldValues.h"

#include <algorithm>
#include <utility>

namespace Engine {

ObjectDraft::ObjectDraft(SceneObject& target) : object(target) { object.active(false); }

FieldSettings& ObjectDraft::AddComponent(std::string_view className, const Element& source) {
    const FieldList* const fields = FieldTable::Named(className);
    if (!fields || !fields->addTo) source.Fail("unknown component " + std::string(className));
    if (fields->companion) {
        const FieldList& companion = fields->companion->list;
        // IsA lets a derived class serve as the companion. Adding a missing one here puts it ahead
        // of the class that needs it, so its fields are also written first.
        const auto isCompanion = [&](const Part& part) { return part.settings.fields().IsA(companion); };
        if (std::ranges::none_of(parts, isCompanion)) AddComponent(companion.className, source);
    }
    parts.push_back({fields->addTo(object).get(), FieldSettings(*fields, source)});
    return parts.back().settings;
}

void ObjectDraft::Set(std::string_view name, std::string text, const Element& source) {
    // The whole name is compared, so "name" always means the object, and "Class.name" is the way
    // to a component's field of that name.
    if (SetProperty(name, text)) return;

    const std::size_t dot = name.find('.');
    // Without a dot, npos + 1 wraps to 0 and the whole name is the field.
    const std::string_view field = name.substr(dot + 1);
    for (Part& part : parts) {
        const FieldList& fields = part.settings.fields();
        const bool isMeant = dot == name.npos || fields.className == name.substr(0, dot);
        if (isMeant && fields.Find(field)) return part.settings.Set(field, std::move(text), source);
    }
    throw std::runtime_error("no component of \"" + object.name() + "\" has such a field");
}

FieldSettings* ObjectDraft::AddRecord(const Element& source) {
    for (Part& part : parts) {
        const FieldInfo* const field = part.settings.fields().Find(source.name);
        if (field && field->recordFields) return &part.settings.AddRecord(*field, source);
    }
    return nullptr;
}

void ObjectDraft::Finish(SceneObject& root) {
    for (const Part& part : parts) part.settings.ApplyTo(part.component, References(object, root));
    // Comes last, so that the object goes active with its settings written; if one of them throws,
    // it stays inactive.
    object.active(active);
}

bool ObjectDraft::SetProperty(std::string_view name, const std::string& text) {
    if (name == "name")
        object.name(text);
    else if (name == "at")
        object.transform().localPosition(Parsed<Vector3>(text));
    else if (name == "turn")
        object.transform().localEulerAngles(Parsed<Vector3>(text));
    else if (name == "scale")
        object.transform().localScale(Parsed<Vector3>(text));
    else if (name == "active")
        active = Parsed<bool>(text);
    else if (name == "layer")
        object.layer(Layers::Number(text));
    else if (name == "tag")
        object.tag(text);
    else
        return false;
    return true;
}

} // namespace Engine
