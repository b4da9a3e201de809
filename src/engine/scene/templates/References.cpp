/*
 * Resolves the paths by which templates name objects. Find handles the last step of a path and
 * calls itself for what precedes it; a leading name is sought outwards through Nearest, and later
 * ones only below the object found so far. FindAll repeats this for a list.
 */
#include "engine/scene/templates/References.h"

#include "engine/core/text/TypeName.h"
#include "engine/scene/templates/FieldValues.h"

#include <stdexcept>
#include <string>

namespace Engine {
namespace {

/// Searches level by level, so that the inner names of an included template hide none of its includer's.
Handle<SceneObject> ShallowestBelow(const SceneObject& object, std::string_view name) {
    std::vector<Handle<SceneObject>> queue = object.children();
    // The loop goes by index because push_back may move the queue's storage.
    for (std::size_t i = 0; i < queue.size(); ++i) {
        if (queue[i]->name() == name) return queue[i];
        for (auto& child : queue[i]->children()) queue.push_back(std::move(child));
    }
    return {};
}

} // namespace

Handle<SceneObject> References::Find(std::string_view path) const {
    const std::size_t slash = path.rfind('/');
    const std::string_view name = path.substr(slash + 1);
    // "A/B/C" resolves "A/B" first and then looks for C below it.
    const Handle<SceneObject> from = slash == path.npos ? &self : Find(path.substr(0, slash));

    Handle<SceneObject> found;
    if (name == ".")
        found = from;
    else if (name == "..")
        found = from->parent();
    else
        found = slash == path.npos ? Nearest(name) : ShallowestBelow(*from, name);
    if (!found) throw std::runtime_error("there is no object \"" + std::string(path) + '"');
    return found;
}

std::vector<Handle<SceneObject>> References::FindAll(std::string_view paths) const {
    std::vector<Handle<SceneObject>> found;
    for (const std::string_view path : SplitList(paths)) {
        const auto more = path.ends_with("/*") ? Find(path.substr(0, path.size() - 2))->children()
                                               : std::vector{Find(path)};
        found.insert(found.end(), more.begin(), more.end());
    }
    return found;
}

Handle<SceneObject> References::Descendant(std::string_view name) const {
    return ShallowestBelow(self, name);
}

void References::ThrowLacks(const SceneObject& object, const std::type_info& type) {
    throw std::runtime_error('"' + object.name() + "\" has no " + TypeName(type));
}

Handle<SceneObject> References::Nearest(std::string_view name) const {
    // Widens the scope one parent at a time, trying what lies below a scope before the scope
    // itself. Reaching top ends the loop, so top must be self or one of its ancestors.
    for (SceneObject* scope = &self;; scope = scope->parent().get()) {
        if (const auto found = ShallowestBelow(*scope, name)) return found;
        if (scope->name() == name) return scope;
        if (scope == &top) return {};
    }
}

} // namespace Engine
