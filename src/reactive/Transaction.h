#pragma once

#include "reactive/detail/HeldValue.h"
#include "reactive/fwd.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Quillmoss {

class Reactor;

/// The changes that a cell or stream defers during a transaction. The finishing methods return the obsolete
/// values, which the caller releases last: their destructors may destroy any participant.
class ITransactionable {
public:
    /// Queues the deliveries to the listeners of one priority.
    virtual void Unpack(int priority) = 0;
    /// Commits the new state after all deliveries.
    virtual HeldValue TransactionIterationFinished() = 0;
    /// Rolls back a transaction that failed before any delivery.
    virtual HeldValue Discard() = 0;

protected:
    ~ITransactionable() = default;
};

/// Changes many cells and streams as one step. What the action writes and sends is delivered when it has
/// returned: to the `Pre` listeners of all of them first, then to the `Normal` ones, then to the `Post` ones.
class Transaction {
public:
    /// If the action throws, all changes are rolled back. A nested transaction joins the outer one.
    static void Perform(const std::function<void()>& action);
    /// Runs a formula and returns the value cells that it read, as `Input`s.
    static std::vector<std::shared_ptr<ICell<>>> Trace(const std::function<void()>& formula);

    /// Whether cells and streams must take their slow path.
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
    /// Called by sources that are destroyed during a transaction.
    static void Forget(const Reactor& source);
    static void Forget(ITransactionable& participant);

private:
    struct End;

    enum : std::uint8_t { Holding = 1, Performing = 2, Calculating = 4 };

    inline static constinit std::uint8_t state = 0;
    inline static constinit int unpacking = 0;
};

} // namespace Quillmoss
