#pragma once

#include "engine/scene/SceneObject.h"

#include <cstddef>
#include <vector>

namespace Engine {

/// Base of a component class T whose working instances a system iterates over, as the renderer does with
/// the lights. A subclass that overrides `onEnable` or `onDisable` calls these too.
template <class T>
class Listed : public Component {
public:
    /// In no particular order. Enabling or disabling a T changes the list.
    static const std::vector<T*>& All() { return instances; }

protected:
    void onEnable() override {
        place = instances.size();
        instances.push_back(static_cast<T*>(this));
    }

    void onDisable() override {
        Listed& last = *instances.back();
        last.place = place;
        instances[place] = instances.back();
        instances.pop_back();
    }

private:
    static inline std::vector<T*> instances;

    std::size_t place = 0;
};

} // namespace Engine
