#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore {

/// The base of a component T of which there is one: the object of a second one is destroyed.
template <class T>
class MonoSingleton : public Engine::Component {
public:
    /// Missing while there is none.
    static Engine::Handle<T> Instance() { return instance; }

protected:
    /// Moves the object to the top of the tree, where it outlives its scene.
    bool ShouldNotDestroySingleton = false;

    void onCreate() override {
        if (instance) return object()->Destroy();
        if (ShouldNotDestroySingleton) object()->parent({});
        instance = static_cast<T*>(this);
    }

private:
    static inline Engine::Handle<T> instance;
};

} // namespace GameCore
