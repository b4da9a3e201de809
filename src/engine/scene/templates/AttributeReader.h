#pragma once

#include "engine/core/Contains.h"
#include "engine/scene/templates/Element.h"
#include "engine/scene/templates/FieldValues.h"

#include <initializer_list>

namespace Engine {

/// Reads the attributes of an element in a resource that isn't a template, such as a sound recipe.
class AttributeReader {
public:
    /// Throws if the element has an attribute that isn't listed.
    AttributeReader(const Element& source, std::initializer_list<std::string_view> known) : element(source) {
        for (const Attribute& attribute : element.attributes) {
            if (!Contains(known, attribute.name))
                element.Fail(element.name + " has no attribute " + attribute.name);
        }
    }

    // Both leave the value unchanged if the attribute is absent.

    template <class T>
    const AttributeReader& Read(std::string_view name, T& value) const {
        if (const std::string* const text = element.Find(name))
            element.Blame(name, [&] { ParseField(*text, value); });
        return *this;
    }
    template <class T>
    const AttributeReader&
    Read(std::string_view name, T& value, const std::type_identity_t<Choices<T>>& choices) const {
        if (const std::string* const text = element.Find(name))
            element.Blame(name, [&] { value = Choose(*text, choices); });
        return *this;
    }

private:
    const Element& element;
};

} // namespace Engine
