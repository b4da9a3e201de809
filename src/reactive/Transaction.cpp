#include "reactive/Transaction.h"

#include "reactive/ICell.h"

#include <algorithm>
#include <array>
#include <deque>
#include <utility>

namespace Quillmoss {
namespace {

struct DataAction {
    Reactor* source;
    HeldValue value;
};

std::array<std::deque<DataAction>, PriorityCount> actionQueue;
bool actionQueueDirty = false;
std::vector<ITransactionable*> registered; ///< null for those that are gone
std::vector<std::shared_ptr<ICell<>>> touched;

void DrainQueue() {
    do {
        actionQueueDirty = false;
        for (int priority = 0; priority < PriorityCount; ++priority) {
            auto& actions = actionQueue[priority];
            while (!actions.empty() && !actionQueueDirty) {
                const DataAction action = std::move(actions.front());
                actions.pop_front();
                action.source->ReactFor(priority, action.value.get());
            }
        }
    } while (actionQueueDirty);
}

template <class Step>
void ForEachRegistered(Step step) {
    for (std::size_t i = 0; i < registered.size(); ++i) {
        if (registered[i]) step(*registered[i]);
    }
}

} // namespace

void Transaction::Perform(const std::function<void()>& action) {
    if (hold() || performing()) return action();

    state |= Holding;
    try {
        action();
    } catch (...) {
        state &= ~Holding;
        ForEachRegistered([](ITransactionable& participant) { participant.Discard(); });
        registered.clear();
        throw;
    }
    state &= ~Holding;

    state |= Performing;
    const struct Finish {
        ~Finish() {
            for (auto& actions : actionQueue) actions.clear();
            ForEachRegistered(
                [](ITransactionable& participant) { participant.TransactionIterationFinished(); });
            registered.clear();
            state &= ~Performing;
        }
    } finish;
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
        std::erase_if(actions, [&](const DataAction& action) { return action.source == &source; });
    }
}

void Transaction::Forget(ITransactionable& participant) {
    std::replace(registered.begin(), registered.end(), &participant, static_cast<ITransactionable*>(nullptr));
}

} // namespace Quillmoss
