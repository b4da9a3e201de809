/*
 * Delivers numbers to listeners by priority, at once or at the end of a transaction. Stream and
 * Cell each keep their state behind a shared pointer and tell listeners through a Reactor. Inside
 * Perform they register with the one global transaction and hold their values back; afterwards,
 * for each priority in turn, they unpack those values into its queues, and Drain runs them. Finish
 * then makes the held values final, while Discard drops them if the action threw.
 */
#pragma once

#include "reactive/Priority.h"

#include <algorithm>
#include <array>
#include <deque>
#include <functional>
#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

/// Streams and cells of numbers as simple as can be, to compare the real ones with: plain lists, shared
/// pointers, and no thought of speed.
namespace Plain {

using Quillmoss::Priority;
using Quillmoss::PriorityCount;

struct Reaction {
    std::function<void(int)> call;
    bool silent = false;
};
using Reactions = std::vector<std::shared_ptr<Reaction>>;

/// The listeners of one source, from one `Clear` to the next.
struct Listeners {
    // A lone listener is kept here, outside the lists, until a second one comes or a value is
    // queued.
    std::shared_ptr<Reaction> single;
    int singlePriority = 0;
    // Stays true once set, even when the last listener has been removed.
    bool isList = false;
    bool locked = false;
    bool changed = false;
    // While locked, changes go to `edited` only and reach `delivered` on unlocking, so a listener
    // added during a delivery from the lists waits for the next one.
    std::array<Reactions, PriorityCount> delivered, edited;

    bool Empty() const { return !single && !isList; }
    void Add(std::shared_ptr<Reaction> reaction, int priority) {
        if (Empty()) {
            single = std::move(reaction);
            singlePriority = priority;
        } else {
            Upgrade();
            Append(std::move(reaction), priority);
        }
    }
    void Upgrade() {
        // Needs a listener in `single` on the first call, since that pointer is moved into the
        // lists unchecked. Callers make sure that the source isn't empty; later calls do nothing.
        if (!std::exchange(isList, true)) Append(std::exchange(single, nullptr), singlePriority);
    }
    void Append(std::shared_ptr<Reaction> reaction, int priority) {
        edited[priority].push_back(reaction);
        if (locked) {
            changed = true;
        } else {
            delivered[priority].push_back(reaction);
        }
    }
    void Remove(const std::shared_ptr<Reaction>& reaction, int priority) {
        if (single == reaction) single = nullptr;
        std::erase(edited[priority], reaction);
        if (locked) {
            changed = true;
        } else {
            std::erase(delivered[priority], reaction);
        }
    }
    void Unlock() {
        locked = false;
        if (std::exchange(changed, false)) delivered = edited;
    }
};

class Collector;

class Subscription {
public:
    Subscription() = default;
    Subscription(const std::shared_ptr<Listeners>& list, const std::shared_ptr<Reaction>& r, int p)
        : listeners(list), reaction(r), priority(p) {}
    // Takes the listener off the list, but a delivery that is already under way may still reach
    // it. Does nothing once the list or the reaction is gone.
    void Dispose() const {
        const auto list = listeners.lock();
        const auto ended = reaction.lock();
        if (list && ended) list->Remove(ended, priority);
    }
    void Silence() const {
        Dispose();
        // A locked list still holds the reaction in `delivered`; the flag makes React pass over it
        // there, so it isn't called even in the current delivery.
        if (const auto ended = reaction.lock()) ended->silent = true;
    }
    void AddTo(Collector& collector) const;

private:
    std::weak_ptr<Listeners> listeners;
    std::weak_ptr<Reaction> reaction;
    int priority = 0;
};

class Collector {
public:
    ~Collector() {
        // Silences also what Dispose has merely taken off before, since `all` is never emptied:
        // after this, no listener can run into a destroyed owner.
        for (const Subscription& subscription : all) subscription.Silence();
    }
    void Collect(const Subscription& subscription) { all.push_back(subscription); }
    void Dispose() {
        for (const Subscription& subscription : all) subscription.Dispose();
    }

private:
    std::vector<Subscription> all; ///< that it ever had
};

inline void Subscription::AddTo(Collector& collector) const { collector.Collect(*this); }

struct Participant {
    virtual ~Participant() = default;
    virtual void Unpack(int priority) = 0;
    virtual void Finish() = 0;
    virtual void Discard() = 0;
};

struct Transaction {
    // True while the action runs and writes are only collected. `performing` takes over while they
    // are delivered.
    bool hold = false;
    bool performing = false;
    // The priority being delivered; a global field, because the steps given to ForEach are plain
    // function pointers and can't capture it.
    int priority = 0;
    // Weak, so that a source destroyed during the transaction is simply skipped. Each is listed
    // once, in the order of first writing, which is also the order of delivery.
    std::vector<std::weak_ptr<Participant>> registered;
    std::array<std::deque<std::function<void()>>, PriorityCount> queue;
    bool queueDirty = false;

    void Register(const std::shared_ptr<Participant>& participant) {
        for (const auto& known : registered) {
            if (known.lock() == participant) return;
        }
        registered.push_back(participant);
    }
    void ForEach(void (*step)(Participant&)) {
        // Goes by index, since a step may register more participants and so move the vector's
        // contents.
        for (std::size_t i = 0; i < registered.size(); ++i) {
            if (const auto participant = registered[i].lock()) step(*participant);
        }
    }
    void Drain() {
        do {
            queueDirty = false;
            for (auto& actions : queue) {
                // As soon as an action queues something, the loops run out and start again from
                // the first priority. Thus what a listener writes reaches earlier priorities
                // before the remaining actions go on.
                while (!actions.empty() && !queueDirty) {
                    // Moved out and popped before the call, because the action may push to this
                    // same queue.
                    const auto action = std::move(actions.front());
                    actions.pop_front();
                    action();
                }
            }
        } while (queueDirty);
    }
    void Finish(void (*step)(Participant&)) {
        // After a listener has thrown, actions may be left over; they are dropped untold.
        queue = {};
        ForEach(step);
        registered.clear();
        hold = performing = false;
    }
};
inline Transaction transaction;

inline void Perform(const std::function<void()>& action) {
    // A nested call joins the running transaction: its writes are delivered, or discarded, with
    // the outer one.
    if (transaction.hold || transaction.performing) return action();
    transaction.hold = true;
    try {
        action();
    } catch (...) {
        transaction.Finish([](Participant& participant) { participant.Discard(); });
        throw;
    }
    transaction.hold = false;
    transaction.performing = true;
    const auto finish = [] { transaction.Finish([](Participant& participant) { participant.Finish(); }); };
    try {
        for (transaction.priority = 0; transaction.priority < PriorityCount; ++transaction.priority) {
            transaction.ForEach([](Participant& participant) { participant.Unpack(transaction.priority); });
            transaction.Drain();
        }
    } catch (...) {
        // A failing listener doesn't undo the writes: values become final, though listeners not
        // yet reached hear nothing.
        finish();
        throw;
    }
    finish();
}

class Reactor {
public:
    // Replaces the list instead of emptying it. React and queued actions compare it with the one
    // they began with, and stop when it differs.
    void Clear() { now = std::make_shared<Listeners>(); }

    Subscription Listen(std::function<void(int)> call, Priority priority) {
        const auto reaction = std::make_shared<Reaction>(Reaction{std::move(call)});
        now->Add(reaction, static_cast<int>(priority));
        return {now, reaction, static_cast<int>(priority)};
    }

    void React(int value, int begin = 0, int end = PriorityCount) {
        const auto listeners = now;
        // Takes the pointer by value, so the reaction outlives its own removal during the call.
        const auto call = [&](std::shared_ptr<Reaction> reaction) {
            if (!reaction->silent) reaction->call(value);
        };
        // A lone listener is called whatever the range says, which is why Queue upgrades to lists
        // first.
        if (listeners->single) return call(listeners->single);
        listeners->locked = true;
        try {
            for (int p = begin; p < end; ++p) {
                const Reactions& reactions = listeners->delivered[p];
                // Index and size are read anew each time, because a nested delivery may unlock the
                // list and replace its contents.
                for (std::size_t i = 0; now == listeners && i < reactions.size(); ++i) call(reactions[i]);
            }
        } catch (...) {
            listeners->Unlock();
            throw;
        }
        listeners->Unlock();
    }

    static void Queue(const std::shared_ptr<Reactor>& reactor, int value, int priority) {
        const auto listeners = reactor->now;
        if (listeners->Empty()) return;
        listeners->Upgrade();
        if (listeners->delivered[priority].empty()) return;
        // Holds the reactor and the list by shared pointer, so the action can still run, and
        // compare them, after the source is gone.
        transaction.queue[priority].push_back([=] {
            if (reactor->now == listeners) reactor->React(value, priority, priority + 1);
        });
        transaction.queueDirty = true;
    }

private:
    std::shared_ptr<Listeners> now = std::make_shared<Listeners>();
};

class Stream {
public:
    explicit Stream(bool isOnce = false) : state(std::make_shared<State>()) { state->isOnce = isOnce; }
    ~Stream() { Dispose(); }

    void Send(int value) {
        // Keeps the state alive if a listener destroys the stream; other methods here do the same.
        const auto s = state;
        // Sending by hand ends the input. That is why the input's listener below goes to the
        // reactor directly and not through Send.
        s->input = nullptr;
        s->Check();
        if (transaction.hold) {
            s->held.push_back(value);
            transaction.Register(s);
        } else if (transaction.performing) {
            // Too late to be unpacked for the priorities that have passed, so it is queued for all
            // of them at once.
            for (int p = 0; p < PriorityCount; ++p) Reactor::Queue(s->reactor, value, p);
        } else {
            s->reactor->React(value);
            if (s->isOnce) s->reactor->Clear();
        }
    }
    Subscription Listen(std::function<void(int)> call, Priority priority = Priority::Normal) {
        state->Check();
        return state->reactor->Listen(std::move(call), priority);
    }
    void SetInputStream(Stream& stream) {
        state->input = std::make_shared<Input>();
        const auto pass = [s = std::weak_ptr(state)](int v) {
            if (const auto alive = s.lock()) alive->reactor->React(v);
        };
        state->input->connection = stream.Listen(pass);
    }
    void ClearInputStream() { state->input = nullptr; }
    void Dispose() {
        state->isDisposed = true;
        state->reactor->Clear();
        state->held.clear();
        state->input = nullptr;
    }

private:
    struct Input {
        ~Input() { connection.Dispose(); }
        Subscription connection;
    };
    struct State final : Participant {
        void Check() const {
            if (isDisposed) throw std::logic_error("disposed");
        }
        void Unpack(int priority) override {
            // Every value is told, in order, unlike in a cell, where only the last one counts.
            // They stay held until Finish, as each priority reads them again.
            for (const int value : held) Reactor::Queue(reactor, value, priority);
        }
        void Finish() override { held.clear(); }
        void Discard() override { held.clear(); }

        const std::shared_ptr<Reactor> reactor = std::make_shared<Reactor>();
        std::vector<int> held;
        std::shared_ptr<Input> input;
        bool isOnce = false;
        bool isDisposed = false;
    };
    const std::shared_ptr<State> state;
};

class Cell {
public:
    explicit Cell(int initial) : state(std::make_shared<State>()) { state->committed = initial; }
    ~Cell() {
        // Lets Dispose run once more if the cell was disposed before, to clear what was attached
        // since then.
        state->isGone = true;
        Dispose();
    }

    int value() const { return state->Now(); }
    void value(int v) {
        const auto s = state;
        s->current = nullptr;
        // Holds the former input cell until after Set, so that its destruction, if this was the
        // last owner, can't come before the new value.
        const auto old = s->EndInput();
        s->Set(v);
    }
    void Active(bool v) {
        const auto s = state;
        if (v == s->isActive) return;
        // The cell still counts as inactive here. If a listener writes to it meanwhile, wasDirty
        // is set again and the loop tells that value too.
        while (v && std::exchange(s->wasDirty, false)) {
            if (transaction.hold || transaction.performing) {
                // Held and committed are equal here, say both 2, so Unpack would take it for no
                // change without this mark.
                s->isUntold = true;
                s->Hold(s->Now());
            } else {
                s->update->React(s->Now());
            }
        }
        s->isActive = v;
    }
    Subscription ListenUpdates(std::function<void(int)> call, Priority priority) {
        return state->update->Listen(std::move(call), priority);
    }
    Subscription Bind(std::function<void(int)> call, Priority priority) {
        const auto s = state;
        // Gives the committed value even inside a transaction: with 1 committed and 2 held, the
        // listener gets 1 now and 2 on delivery.
        call(s->committed);
        return s->isGone ? Subscription() : s->update->Listen(std::move(call), priority);
    }

    void SetInputCell(const std::shared_ptr<Cell>& cell) {
        const auto s = state;
        // Only compared, never followed. Going from cell A to B and back to A makes two
        // subscriptions, not three, and this pointer decides which one may write.
        s->current = cell.get();
        if (std::find(s->followed.begin(), s->followed.end(), cell) == s->followed.end()) {
            s->followed.push_back(cell);
            const auto take = [s = std::weak_ptr(s), input = cell.get()](int v) {
                const auto alive = s.lock();
                if (alive && alive->current == input) alive->Set(v);
            };
            s->inputs.push_back(cell->ListenUpdates(take, Priority::Normal));
        }
        s->Set(cell->value());
    }
    void SetInputCell(const std::shared_ptr<Cell>& cell, Priority priority) {
        const auto s = state;
        const auto old = s->EndInput();
        s->other = cell;
        s->otherInput = cell->ListenUpdates(Take(), priority);
        s->Set(cell->value());
    }
    void SetInputStream(Stream& stream) {
        const auto old = state->EndInput();
        state->otherInput = stream.Listen(Take());
    }
    void ResetInputStream() { state->EndInput(); }
    void Dispose() {
        if (std::exchange(state->isDisposed, true) && !state->isGone) return;
        state->committed = 0;
        state->isHeld = state->isUntold = false;
        state->current = nullptr;
        state->EndInput();
        for (const Subscription& input : state->inputs) input.Silence();
        state->inputs.clear();
        state->followed.clear();
        state->update->Clear();
    }

private:
    struct State final : Participant, std::enable_shared_from_this<State> {
        int Now() const { return isHeld ? held : committed; }
        void Set(int v) {
            if (Now() == v) return;
            // A held value was already compared through Now, so writing the same number twice in a
            // transaction holds it once.
            if (transaction.hold || transaction.performing) return Hold(v);
            committed = v;
            isActive ? update->React(v) : void(wasDirty = true);
        }
        void Hold(int v) {
            held = v;
            isHeld = true;
            transaction.Register(shared_from_this());
            // Priorities up to the current one have had their Unpack, so they are queued here;
            // later ones get the value from Unpack. Written during priority 1, it is queued for 0
            // and 1.
            for (int p = 0; transaction.performing && p <= transaction.priority; ++p) {
                Reactor::Queue(update, v, p);
            }
        }
        /// Gives the cell that was kept alive for it, which goes last.
        std::shared_ptr<Cell> EndInput() {
            otherInput.Silence();
            return std::exchange(other, nullptr);
        }
        void Unpack(int priority) override {
            // Compares with the value before the transaction: going from 1 to 2 and back to 1
            // tells nothing.
            if (isHeld && (isUntold || held != committed)) Reactor::Queue(update, held, priority);
        }
        void Finish() override {
            if (std::exchange(isHeld, false)) committed = held;
            isUntold = false;
        }
        void Discard() override {
            isHeld = false;
            if (!std::exchange(isUntold, false)) return;
            // Takes back the activation that failed, so that activating the cell again still tells
            // the value.
            isActive = false;
            wasDirty = true;
        }

        int committed = 0;
        int held = 0;
        bool isHeld = false;
        bool isActive = true;
        bool wasDirty = false;
        bool isGone = false;
        bool isDisposed = false;
        bool isUntold = false;
        const std::shared_ptr<Reactor> update = std::make_shared<Reactor>();
        std::vector<std::shared_ptr<Cell>> followed;
        std::vector<Subscription> inputs;
        Cell* current = nullptr;
        std::shared_ptr<Cell> other;
        Subscription otherInput;
    };

    std::function<void(int)> Take() {
        // Weak, so that a source listened to doesn't keep this cell's state alive.
        return [s = std::weak_ptr(state)](int v) {
            if (const auto alive = s.lock()) alive->Set(v);
        };
    }

    const std::shared_ptr<State> state;
};

} // namespace Plain
