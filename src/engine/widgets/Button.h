#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

#include <memory>

namespace Engine {

class Button final : public Component {
public:
    Button() = default;
    /// Listeners stay with the original.
    Button(const Button& original) : Component(original), interactable(original.interactable) {}

    /// As the player does it: nothing happens unless the button works and is interactable.
    void Click() {
        if (works() && interactable) onClick->Raise();
    }

    bool interactable = true;
    const std::shared_ptr<Event<>> onClick = std::make_shared<Event<>>();
};

} // namespace Engine
