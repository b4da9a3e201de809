#pragma once

#include "engine/core/Log.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Engine {

/// Calls its listeners in the order in which they were added. A listener's exception is logged, and the
/// others still run. A listener may add or remove listeners, and destroy the event.
template <class... Arguments>
class Event {
    struct Entry {
        std::function<void(Arguments...)> action;
        bool removed = false;
    };

public:
    /// Identifies a listener for `Remove`.
    using Listener = std::shared_ptr<Entry>;

    Event() = default;
    ~Event() {
        // Moved out first: a listener's destructor may call `Remove`.
        const auto dying = std::move(listeners);
    }
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    Listener Add(std::function<void(Arguments...)> action) {
        return listeners.emplace_back(std::make_shared<Entry>(Entry{std::move(action)}));
    }

    /// Does nothing for a null listener, or for one that was already removed.
    void Remove(const Listener& listener) {
        if (listener && std::erase(listeners, listener)) listener->removed = true;
    }

    void Raise(Arguments... arguments) const {
        for (const Listener& listener : std::vector(listeners)) {
            if (listener->removed) continue;
            try {
                listener->action(arguments...);
            } catch (...) {
                LogCurrentException("A listener of an event");
            }
        }
    }

private:
    std::vector<Listener> listeners;
};

} // namespace Engine
