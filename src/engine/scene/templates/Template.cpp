/*
 * Makes templates from a file or from XML text, and builds objects from them under a given parent
 * or the current stage's root.
 */
#include "engine/scene/templates/Template.h"

#include "engine/scene/Stage.h"
#include "engine/scene/templates/TreeBuilder.h"

#include <stdexcept>

namespace Engine {

Template Template::Load(std::string_view path) {
    Template loaded;
    // The empty owner makes this pointer refer to the element without ever deleting it.
    loaded.root = {std::shared_ptr<void>(), Element::Load(path)}; // loaded files are never freed
    loaded.ownName = path.substr(path.rfind('/') + 1);
    return loaded;
}

Template Template::Parse(std::string_view xml) {
    Template parsed;
    parsed.root = std::make_shared<Element>(Element::Parse(xml, "text"));
    parsed.ownName = parsed.root->name;
    return parsed;
}

Handle<SceneObject> Template::Instantiate(const Handle<SceneObject>& parent) const {
    if (!root) throw std::logic_error("Template: \"" + ownName + "\" is missing");
    const Handle<SceneObject> instance = (parent ? parent : Stage::Current().root())->Create(ownName);
    try {
        TreeBuilder().Build(*instance, *root);
    } catch (...) {
        // An element that fails halfway would leave part of a tree in the scene, so the instance
        // goes before the error is passed on.
        instance->Destroy();
        throw;
    }
    return instance;
}

void ParseField(std::string_view text, Template& value) {
    value = text.empty() ? Template() : Template::Load(text);
    if (!value && !text.empty()) throw std::runtime_error("there is no template " + std::string(text));
}

} // namespace Engine
