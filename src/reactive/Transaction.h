#pragma once

#include "reactive/detail/HeldValue.h"
#include "reactive/fwd.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Quillmoss {

class Reactor;

/// What a cell or stream holds back while a transaction runs. At its end it gives out what it doesn't need
/// any more: that goes last, since it may take anything with it.
class ITransactionable {
public:
    /// Queues the deliveries to the listeners of one priority.
    virtual void Unpack(int priority) = 0;
    /// All is delivered: the new state is the state.
    virtual HeldValue TransactionIterationFinished() = 0;
    /// The transaction has failed before anything was delivered.
    virtual HeldValue Discard() = 0;

protected:
    ~ITransactionable() = default;
};

/// Changes many cells and streams as one step. What the action writes and sends is delivered when it has
/// returned: to the `Pre` listeners of all of them first, then to the `Normal` ones, then to the `Post` ones.
class Transaction {
public:
    /// When the action throws, nothing has changed. Inside another transaction it is a part of that one.
    static void Perform(const std::function<void()>& action);
    /// Runs a formula and gives the value cells that it read, as `Input`s.
    static std::vector<std::shared_ptr<ICell<>>> Trace(const std::function<void()>& formula);

    /// Whether cells and streams have to leave their ordinary roads.
    static bool isRunning() { return state != 0; }
    static bool hold() { return state & Holding; }
    static bool performing() { return state & Performing; }
    /// Whether changes are held back or queued.
    static bool isChanging() { return state & (Holding | Performing); }
    static bool calculationMode() { return state & Calculating; }
    static int currentPriorityUnpack() { return unpacking; }

    static void AddDataAction(int priority, Reactor& source, HeldValue value);
    static void RegisterPackedReaction(ITransactionable& participant);
    static void AddTouchedCell(const ICell<>& cell);
    /// For sources that go while a transaction runs.
    static void Forget(const Reactor& source);
    static void Forget(ITransactionable& participant);

private:
    struct End;

    enum : std::uint8_t { Holding = 1, Performing = 2, Calculating = 4 };

    inline static constinit std::uint8_t state = 0;
    inline static constinit int unpacking = 0;
};

} // namespace Quillmoss
