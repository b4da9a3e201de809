#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

#include <memory>
#include <utility>

namespace Engine {

class Toggle final : public Component {
public:
    Toggle() = default;
    /// Listeners stay with the original.
    Toggle(const Toggle& original) : Component(original), on(original.on) {}

    bool isOn() const { return on; }
    void isOn(bool v) {
        if (std::exchange(on, v) != v) onValueChanged->Raise(v);
    }

    const std::shared_ptr<Event<bool>> onValueChanged = std::make_shared<Event<bool>>();

private:
    bool on = false;
};

} // namespace Engine
