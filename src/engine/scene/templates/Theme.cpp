#include "engine/scene/templates/Theme.h"

#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/FieldValues.h"

namespace Engine::Theme {
namespace {

const Element* FindEntry(std::string_view kind, std::string_view name) {
    const Element* const theme = Element::Load("theme");
    if (!theme) return nullptr;
    for (const Element& entry : theme->children) {
        if (entry.name == kind && entry.Get("name") == name) return &entry;
    }
    return nullptr;
}

} // namespace

std::optional<Color> ColorNamed(std::string_view name) {
    const Element* const entry = FindEntry("Color", name);
    if (!entry) return std::nullopt;
    return entry->Blame(name, [&] { return Parsed<Color>(entry->Get("value")); });
}

const Element* StyleNamed(std::string_view name) { return FindEntry("Style", name); }

} // namespace Engine::Theme
