#pragma once

#include "engine/scene/SceneObject.h"

#include <string_view>
#include <typeinfo>
#include <vector>

namespace Engine {

/// Finds the objects that a field of a template names, as seen from the object that has the field.
class References {
public:
    /// The search never leaves `root`.
    References(SceneObject& object, SceneObject& root) : self(object), top(root) {}

    /// "Name" is the nearest object of that name: a descendant, or else one below the closest ancestor. "A/B"
    /// is a B below that A, "." the object itself and ".." its parent. Throws if there is none.
    Handle<SceneObject> Find(std::string_view path) const;
    /// A list of paths; one that ends in "/*" stands for all children.
    std::vector<Handle<SceneObject>> FindAll(std::string_view paths) const;
    /// Missing if the object has no descendant of that name.
    Handle<SceneObject> Descendant(std::string_view name) const;

    /// The object itself, or its component T. Throws if it has none.
    template <class T>
    static Handle<T> As(const Handle<SceneObject>& object) {
        if constexpr (std::same_as<T, SceneObject>) {
            return object;
        } else {
            if (const Handle<T> component = object->Get<T>()) return component;
            ThrowLacks(*object, typeid(T));
        }
    }

private:
    [[noreturn]] static void ThrowLacks(const SceneObject& object, const std::type_info& type);
    Handle<SceneObject> Nearest(std::string_view name) const;

    SceneObject& self;
    SceneObject& top;
};

} // namespace Engine
