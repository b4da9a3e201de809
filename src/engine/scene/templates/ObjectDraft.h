#pragma once

#include "engine/scene/templates/FieldSettings.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// An object of a template while its tree is built. It stays inactive until `Finish`.
class ObjectDraft {
public:
    explicit ObjectDraft(SceneObject& target);

    /// The result is valid until the next component is added.
    FieldSettings& AddComponent(std::string_view className, const Element& source);
    /// Sets a property of the object, or else the field of the first component that has it; "Class.field"
    /// names the component.
    void Set(std::string_view name, std::string text, const Element& source);
    /// Null unless the element names a list of records in one of the components.
    FieldSettings* AddRecord(const Element& source);

    /// Writes the fields, and activates the object unless the template says otherwise.
    void Finish(SceneObject& root);

    SceneObject& object;

private:
    struct Part {
        Component* component;
        FieldSettings settings;
    };

    /// Returns false if objects have no such property.
    bool SetProperty(std::string_view name, const std::string& text);

    std::vector<Part> parts;
    bool active = true;
};

} // namespace Engine
