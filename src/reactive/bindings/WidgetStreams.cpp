/*
 * Turns the engine's widget events into streams. A stream looks at its widget only when someone
 * listens, so one whose widget is gone by then never sends. `ListenTo` adds the listener to the
 * engine event and returns a disposable that removes it. `HoldStream` combines two press streams
 * with a timed routine.
 */
#include "reactive/bindings/WidgetStreams.h"

#include "engine/scene/RoutineRunner.h"
#include "reactive/detail/Derive.h"

#include <functional>
#include <stdexcept>

namespace Quillmoss {
namespace {

/// A subscription to an engine event. Keeps neither the event nor the listener alive.
template <class... T>
class EventListenerDisposable final : public IDisposable {
    using Event = Engine::Event<T...>;

public:
    EventListenerDisposable(const std::shared_ptr<Event>& event, std::function<void(T...)> listener)
        : e(event), action(event->Add(std::move(listener))) {}

    void Dispose() override {
        if (const auto event = e.lock()) event->Remove(action.lock());
    }

private:
    std::weak_ptr<Event> e;
    // Weak because a listener may hold the owner of this subscription, as those of `HoldStream`
    // do; a strong pointer would close a cycle.
    std::weak_ptr<typename Event::Listener::element_type> action;
};

template <class... T, class R>
Subscription ListenTo(const std::shared_ptr<Engine::Event<T...>>& event, const R& reaction) {
    return MakeRef<EventListenerDisposable<T...>>(event, reaction);
}

// Takes its parameters by value so that the coroutine frame has its own copies, which must outlast
// the caller.
Engine::Routine CallAfter(float seconds, Action action) {
    co_yield Engine::Seconds{seconds};
    action();
}

/// The subscriptions of a listener to a held button.
struct HeldButton final : ListDisposable {
    std::shared_ptr<Engine::RunningRoutine> wait;

    void Dispose() override {
        // Ends a wait in progress, which could otherwise still call the action after the
        // subscription is disposed.
        Engine::Stop(wait);
        ListDisposable::Dispose();
    }
};

} // namespace

std::shared_ptr<IEmptyStream> ClickStream(const Engine::Handle<Engine::Button>& button) {
    return DeriveStream<void>([button](const Action& action, Priority) -> Subscription {
        if (!button) return Subscription::ToNothing();
        return ListenTo(button->onClick.event(), action);
    });
}

Subscription BindClick(const Engine::Handle<Engine::Button>& button, const Action& action) {
    return ClickStream(button)->Listen(action);
}

std::shared_ptr<IStream<bool>> ToggleStream(const Engine::Handle<Engine::Toggle>& toggle) {
    return DeriveStream<bool>([toggle](const Reaction<bool>& reaction, Priority) -> Subscription {
        if (!toggle) return Subscription::ToNothing();
        return ListenTo(toggle->onValueChanged.event(), reaction);
    });
}

std::shared_ptr<IEmptyStream> ClickStream(const Engine::Handle<Engine::Toggle>& toggle) {
    // Sends on switching off as well as on; only the value is dropped.
    return ToggleStream(toggle);
}

std::shared_ptr<IStream<Engine::PointerEventData>>
PressStream(const Engine::Handle<Engine::Button>& button, Engine::PointerEventKind kind) {
    using Data = Engine::PointerEventData;
    return DeriveStream<Data>([button, kind](const Reaction<Data>& reaction, Priority) -> Subscription {
        if (!button) return Subscription::ToNothing();
        const auto trigger = button->object()->Get<Engine::PointerTrigger>();
        if (!trigger) throw std::logic_error("PressStream: there is no PointerTrigger on the button");
        return ListenTo(trigger->on(kind).event(), reaction);
    });
}

std::shared_ptr<IEmptyStream> HoldStream(const Engine::Handle<Engine::Button>& button, float seconds) {
    // Each listener gets its own `HeldButton`. With `seconds` at 0.5, a release after 0.3 stops
    // the wait, while a longer press calls the action once, with the pointer still down.
    return DeriveStream<void>([button, seconds](const Action& action, Priority) {
        const auto hold = MakeRef<HeldButton>();
        const auto stop = [hold] { Engine::Stop(hold->wait); };
        const auto start = [=] {
            // A second press without a release in between restarts the wait, so a listener has at
            // most one routine pending.
            stop();
            hold->wait = Engine::Start(button, CallAfter(seconds, action));
        };
        hold->Add(PressStream(button, Engine::PointerEventKind::Down)->Listen(start));
        hold->Add(PressStream(button, Engine::PointerEventKind::Up)->Listen(stop));
        return hold;
    });
}

} // namespace Quillmoss
