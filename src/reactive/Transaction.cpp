/*
 * Runs an action while participants hold back its changes, then delivers them priority by
 * priority, and at the end has each participant commit or discard. Participants unpack into one
 * queue per priority, which is drained before the next priority is unpacked. The state is shared
 * by the whole program without a lock, so one thread must do all this.
 */
#include "reactive/Transaction.h"

#include "reactive/cells/ICell.h"

#include <algorithm>
#include <array>
#include <deque>
#include <utility>

namespace Quillmoss {
namespace {

struct DataAction {
    Reactor* source; ///< null once destroyed
    HeldValue value;
};

std::array<std::deque<DataAction>, PriorityCount> actionQueue;
bool actionQueueDirty = false;
std::vector<ITransactionable*> registered; ///< null for destroyed participants
std::vector<std::shared_ptr<ICell<>>> touched;

void DrainQueue() {
    do {
        actionQueueDirty = false;
        for (int priority = 0; priority < PriorityCount; ++priority) {
            auto& actions = actionQueue[priority];
            // A listener that queues more stops this loop and those of the later priorities, and
            // the scan restarts at 0. So an action queued for 0 while 1 is being drained goes
            // before the rest of 1.
            while (!actions.empty() && !actionQueueDirty) {
                const DataAction action = std::move(actions.front());
                actions.pop_front();
                if (action.source) action.source->ReactFor(priority, action.value.get());
            }
        }
    } while (actionQueueDirty);
}

template <class Step>
void ForEachRegistered(Step step) {
    // Goes by index, since a step may register participants and so move the elements; the new ones
    // are visited too.
    for (std::size_t i = 0; i < registered.size(); ++i) {
        if (registered[i]) step(*registered[i]);
    }
}

} // namespace

/// Ends the transaction. Writes made by the destructors of released values happen outside of it.
struct Transaction::End {
    HeldValue (ITransactionable::*leave)() = &ITransactionable::Discard;

    ~End() {
        std::vector<HeldValue> old;
        ForEachRegistered([&](ITransactionable& participant) {
            try {
                old.push_back((participant.*leave)());
            } catch (...) {
                // An earlier exception is already propagating.
            }
        });
        registered.clear();
        // This and `old` are released at the closing brace, after the state is reset, so a
        // destructor that writes finds no transaction holding or performing.
        const auto undelivered = std::exchange(actionQueue, {});
        state &= ~(Holding | Performing);
        unpacking = 0;
    }
};

void Transaction::Perform(const std::function<void()>& action) {
    if (hold() || performing()) return action();

    End end;
    state |= Holding;
    action();
    // Holding is set and Performing is not, so this swaps them: 1 ^ 3 = 2.
    state ^= Holding | Performing;
    // From here on an exception from a listener still commits, as others may have heard the values
    // already.
    end.leave = &ITransactionable::TransactionIterationFinished;
    for (unpacking = 0; unpacking < PriorityCount; ++unpacking) {
        ForEachRegistered([](ITransactionable& participant) { participant.Unpack(unpacking); });
        DrainQueue();
    }
}

std::vector<std::shared_ptr<ICell<>>> Transaction::Trace(const std::function<void()>& formula) {
    const struct Calculation {
        Calculation() { state |= Calculating; }
        ~Calculation() {
            state &= ~Calculating;
            touched.clear();
        }
    } calculation;
    formula();
    return std::exchange(touched, {});
}

void Transaction::AddDataAction(int priority, Reactor& source, HeldValue value) {
    actionQueue[priority].push_back({&source, std::move(value)});
    actionQueueDirty = true;
}

void Transaction::RegisterPackedReaction(ITransactionable& participant) {
    if (std::find(registered.begin(), registered.end(), &participant) == registered.end()) {
        registered.push_back(&participant);
    }
}

void Transaction::AddTouchedCell(const ICell<>& cell) {
    const std::shared_ptr<ICell<>> input = const_cast<ICell<>&>(cell).AsInput(nullptr);
    if (std::find(touched.begin(), touched.end(), input) == touched.end()) touched.push_back(input);
}

void Transaction::Forget(const Reactor& source) {
    for (auto& actions : actionQueue) {
        for (DataAction& action : actions) {
            if (action.source == &source) action.source = nullptr;
        }
    }
}

void Transaction::Forget(ITransactionable& participant) {
    // Nulled and not erased, since ForEachRegistered may be halfway through the vector and would
    // then skip a participant.
    std::replace(registered.begin(), registered.end(), &participant, static_cast<ITransactionable*>(nullptr));
}

} // namespace Quillmoss
