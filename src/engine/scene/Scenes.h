#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

#include <memory>
#include <string>
#include <string_view>

namespace Engine {

/// The asynchronous loading or unloading of a scene. A routine may `co_yield` it.
class SceneOperation : public Awaitable {
public:
    bool finished() const override { return progress >= 1; }

    /// From 0 to 1.
    float progress = 0;
    /// While this is false, a scene that is ready waits at a progress of 0.9.
    bool allowActivation = true;
};

/// A scene is the instance of the template `scenes/<name>` at the top of the tree. Any number are loaded side
/// by side. The resource `scenes` (a text file) lists their names in the order of their indexes, from 0.
/// A name without a template, or an index without a name, throws a std::runtime_error.
namespace Scenes {

std::string NameOf(int index);

/// Activates the scene at the beginning of a later frame: every `onCreate` runs in tree order, then every
/// `onStart`. A fault in its template is logged, and the operation never finishes.
std::shared_ptr<SceneOperation> Load(std::string_view name);
inline std::shared_ptr<SceneOperation> Load(int index) { return Load(NameOf(index)); }

/// Destroys the scene's objects at the end of the frame. A scene that isn't loaded is finished at once.
std::shared_ptr<SceneOperation> Unload(std::string_view name);
inline std::shared_ptr<SceneOperation> Unload(int index) { return Unload(NameOf(index)); }

/// The root object of a scene; missing unless it is loaded.
Handle<SceneObject> Root(std::string_view name);
/// Takes an object out of its scene, so that it outlives it.
void KeepAcrossScenes(const Handle<SceneObject>& object);

} // namespace Scenes
} // namespace Engine
