#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {

/// Calls the action for the root and all its descendants, active or not. Does nothing without a root.
void ForSubtree(const Handle<SceneObject>& root, const auto& action) {
    if (!root) return;
    action(*root);
    for (const Handle<SceneObject>& child : root->children()) ForSubtree(child, action);
}

inline void SetLayerOfSubtree(const Handle<SceneObject>& root, int layer) {
    ForSubtree(root, [layer](SceneObject& object) { object.layer(layer); });
}

} // namespace Engine
