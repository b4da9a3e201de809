#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

#include <memory>
#include <vector>

namespace Engine {

enum class PointerEventKind { Down = 2, Up = 3 };

/// What a pointer did: a finger, or the mouse.
struct PointerEventData {
    int pointer = 0;
    float x = 0; ///< on the screen, in pixels
    float y = 0;
};

/// Passes on what pointers do on its object.
class PointerTrigger final : public Component {
public:
    struct Entry {
        PointerEventKind kind;
        std::shared_ptr<Event<PointerEventData>> callback;
    };

    PointerTrigger() = default;
    /// Listeners stay with the original.
    PointerTrigger(const PointerTrigger& original) : Component(original) {}

    /// Raises the callbacks of all entries of that kind, if the trigger works.
    void Raise(PointerEventKind kind, PointerEventData data) {
        if (!works()) return;
        for (const Entry& entry : std::vector(entries)) {
            if (entry.kind == kind) entry.callback->Raise(data);
        }
    }

    std::vector<Entry> entries;
};

} // namespace Engine
