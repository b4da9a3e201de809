#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <any>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Engine {

/// The handlers of a widget's event. They stay with the original when the widget is cloned.
///
///     buy->onClick.Add(this, &Shop::Buy);   // counts once however often it is added, and ends with `this`
///     const auto listener = buy->onClick.Add([] { ... });
///
/// A handler may change the list, and hide or destroy the widget.
template <class... Arguments>
class Handlers {
public:
    using Listener = typename Event<Arguments...>::Listener;
    template <class Owner>
    using Method = void (Owner::*)(Arguments...);

    Handlers() = default;
    Handlers(const Handlers&) {}
    Handlers& operator=(const Handlers&) = delete;

    Listener Add(std::function<void(Arguments...)> action) { return event()->Add(std::move(action)); }
    void Remove(const Listener& listener) { event()->Remove(listener); }

    template <std::derived_from<Component> Owner>
    void Add(Owner* owner, Method<Owner> method) {
        if (std::ranges::any_of(methods, Is(owner, method))) return;
        const auto call = [alive = Handle<Owner>(owner), method](Arguments... arguments) {
            if (alive) (alive.get()->*method)(arguments...);
        };
        methods.push_back({owner, method, Add(call)});
    }
    template <std::derived_from<Component> Owner>
    void Remove(Owner* owner, Method<Owner> method) {
        const auto found = std::ranges::find_if(methods, Is(owner, method));
        if (found == methods.end()) return;
        Remove(found->listener);
        methods.erase(found);
    }

    /// Handlers of a `Raise` that is in progress still run.
    void Clear() {
        listeners.reset();
        methods.clear();
    }

    void Raise(Arguments... arguments) const {
        if (const auto raised = listeners) raised->Raise(arguments...);
    }

    /// For subscriptions that may outlive the widget.
    const std::shared_ptr<Event<Arguments...>>& event() {
        if (!listeners) listeners = std::make_shared<Event<Arguments...>>();
        return listeners;
    }

private:
    struct AddedMethod {
        Handle<Component> owner;
        std::any method;
        Listener listener;
    };

    template <class Owner>
    static auto Is(Owner* owner, Method<Owner> method) {
        return [=](const AddedMethod& added) {
            const auto* const candidate = std::any_cast<Method<Owner>>(&added.method);
            return added.owner.get() == owner && candidate && *candidate == method;
        };
    }

    std::shared_ptr<Event<Arguments...>> listeners; // made on first use: most events have no handler
    std::vector<AddedMethod> methods;
};

} // namespace Engine
