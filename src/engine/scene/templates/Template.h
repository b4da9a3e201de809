#pragma once

#include "engine/scene/SceneObject.h"

#include <memory>
#include <string>
#include <string_view>

namespace Engine {

struct Element;

/// The description of an object tree, from which any number of instances are made: see docs/templates.md.
/// Cheap to copy. Faults in the file throw a std::runtime_error with its name and the line.
class Template {
public:
    /// A missing template.
    Template() = default;
    /// By resource path, such as "props/Lamp". Missing if there is no such file.
    static Template Load(std::string_view path);
    static Template Parse(std::string_view xml);

    explicit operator bool() const { return root != nullptr; }
    /// The name of the file without folder and extension, which an instance gets unless the file names it.
    const std::string& name() const { return ownName; }

    /// Makes an instance with its local placement under `parent`, or at the top of the tree. Its components
    /// get their first callbacks once all of it is built; under an inactive parent they get none yet.
    Handle<SceneObject> Instantiate(const Handle<SceneObject>& parent = {}) const;

private:
    std::shared_ptr<const Element> root;
    std::string ownName;
};

/// A field holds a template's path. The file must exist, unless the path is empty.
void ParseField(std::string_view text, Template& value);

} // namespace Engine
