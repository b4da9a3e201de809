/*
 * Carries the type-independent work of writable cells: change notification, activation, inputs and
 * transactions. A write is framed by BeforeChange, which saves the old value in a transaction and
 * marks derived cells dirty, and AfterChange, which tells the listeners or notes that they missed
 * something. In a transaction a Transacted object keeps the committed value until the change is
 * finished or discarded. Listeners may destroy the cell, so a false result means that its members
 * must not be touched again.
 */
#include "reactive/detail/CellCore.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace Quillmoss {

struct CellCore::Inputs {
    ~Inputs() { otherConnection.Silence(); }

    std::vector<std::shared_ptr<ICell<>>> cells; ///< all that were ever followed
    const ICell<>* followed = nullptr;           ///< the one that is followed now
    std::shared_ptr<ICell<>> other;              ///< when the other input is a cell
    Subscription otherConnection;
    ConnectionCollector cellConnections; // destroyed before the cells
};

/// The state of a cell that the running transaction has changed.
struct CellCore::Transacted final : ITransactionable {
    // Copies the stored value as the committed one, so it must be created before the first write
    // of the transaction.
    Transacted(CellCore& owner, void* storedValue, const ValueType& valueType)
        : core(owner), stored(storedValue), type(valueType), committed(type.copy(stored)) {
        Transaction::RegisterPackedReaction(*this);
    }
    ~Transacted() { Transaction::Forget(*this); }

    void Unpack(int priority) override {
        // Derived cells may have cached an intermediate value.
        if (priority == 0 && !core.dirtyStream.SendNow()) return;
        // Only the net change counts: a cell written from 1 to 2 and back to 1 tells nobody,
        // unless it was reactivated.
        if (!untold && type.equals(stored, committed.get())) return;
        core.update.TransactionUnpackReact(type.copy(stored), priority);
    }
    HeldValue TransactionIterationFinished() override {
        // Deletes this object on return, after the result has been copied. Callers must not use it
        // afterwards.
        const std::unique_ptr<Transacted> self(std::exchange(core.transacted, nullptr));
        return committed;
    }
    HeldValue Discard() override {
        // Copied before the rollback overwrites it, since the caller gets the failed value.
        const HeldValue failed = type.copy(stored);
        type.assign(stored, committed.get());
        // Undoes the reactivation as well, so the next one reports the missed change again.
        if (untold) {
            core.active = false;
            core.wasDirty = true;
        }
        // Derived cells may have cached the discarded value.
        if (core.dirtyStream.SendNow()) TransactionIterationFinished();
        return failed;
    }

    CellCore& core;
    void* const stored;
    const ValueType& type;
    HeldValue committed;
    bool untold = false; ///< the cell was reactivated, and notifies even without a change
};

CellCore::~CellCore() {
    delete inputs;
    delete transacted;
}

bool CellCore::BeforeChange(void* stored, const ValueType& type) {
    if (Transaction::isChanging()) {
        GetTransacted(stored, type);
        // While held, the dirty signal is left to Unpack, which sends it at priority 0.
        if (Transaction::hold()) return true;
    } else {
        dirty = true;
    }
    return dirtyStream.SendNow();
}

bool CellCore::AfterChange(const void* value, const ValueType& type) {
    if (Transaction::isChanging()) {
        TellInTransaction(value, type);
    } else if (active) {
        return update.React(value);
    } else {
        wasDirty = true;
    }
    return true;
}

CellCore::Transacted& CellCore::GetTransacted(void* stored, const ValueType& type) {
    if (!transacted) transacted = new Transacted(*this, stored, type);
    return *transacted;
}

/// Notifies the listeners whose priority has already been processed. `Unpack` notifies the others.
void CellCore::TellInTransaction(const void* value, const ValueType& type) {
    if (Transaction::hold()) return;
    const HeldValue held = type.copy(value);
    // If priority 1 is being unpacked, listeners of 0 and 1 are told now, and those of 2 and above
    // get the value when their turn comes.
    for (int priority = 0; priority <= Transaction::currentPriorityUnpack(); ++priority) {
        update.TransactionUnpackReact(held, priority);
    }
}

// Null means that no running transaction has changed the cell.
const void* CellCore::committed() const { return transacted ? transacted->committed.get() : nullptr; }

void CellCore::Activate(bool v, void* stored, const ValueType& type) {
    if (v == active) return;
    // The flag for missed changes is cleared only on activation, because the first condition
    // short-circuits when deactivating.
    if (!v || !std::exchange(wasDirty, false)) {
        active = v;
    } else if (Transaction::isChanging()) {
        active = true;
        GetTransacted(stored, type).untold = true;
        TellInTransaction(stored, type);
    } else {
        // The cell is still inactive while it notifies. If a listener writes it, AfterChange only
        // sets the flag for missed changes, and the nested call reports the newer value; without
        // such a write it just activates the cell. The copy keeps the delivered value intact
        // meanwhile.
        const HeldValue value = type.copy(stored);
        if (update.React(value.get())) Activate(true, stored, type); // a listener may have changed it again
    }
}

CellCore::Inputs& CellCore::GetInputs() {
    if (!inputs) inputs = new Inputs;
    return *inputs;
}

// Returns true only the first time a cell is followed, when it still needs connections. Following
// A, B and A again gives true, true, false: A's connections were kept, and isFollowed tells which
// cell counts now.
bool CellCore::Follow(const std::shared_ptr<ICell<>>& cell) {
    auto& cells = GetInputs().cells;
    inputs->followed = cell.get();
    if (std::find(cells.begin(), cells.end(), cell) != cells.end()) return false;
    cells.push_back(cell);
    return true;
}

// Needs the Inputs object to exist, as after Follow.
bool CellCore::isFollowed(const ICell<>* cell) const { return inputs->followed == cell; }

ConnectionCollector& CellCore::followedConnections() { return inputs->cellConnections; }

void CellCore::SetInput(Subscription connection, std::shared_ptr<ICell<>> cell) {
    GetInputs().otherConnection = std::move(connection);
    inputs->other = std::move(cell);
}

/// Silences the input, so that not even a running delivery writes the cell afterwards.
std::shared_ptr<ICell<>> CellCore::EndInput() {
    if (!inputs) return nullptr;
    std::exchange(inputs->otherConnection, {}).Silence();
    return std::exchange(inputs->other, nullptr);
}

std::shared_ptr<ICell<>> CellCore::LeaveAllInputs() {
    // The earlier cells and their connections stay, but isFollowed no longer matches any of them.
    if (inputs) inputs->followed = nullptr;
    return EndInput();
}

const std::shared_ptr<ICell<>>& CellCore::NewShadow(ICell<>* newShadow) {
    shadow.reset(newShadow);
    return shadow;
}

void CellCore::Dispose() {
    disposed = true;
    HeldValue old;
    if (transacted) {
        // Makes the present value the committed one, so a later Unpack sees no change. The former
        // value is held until return, so that releasing it can't interrupt the steps below.
        old = std::exchange(transacted->committed, transacted->type.copy(transacted->stored));
        transacted->untold = false;
    }
    if (!update.Clear() || !lazyUpdate.Clear() || !dirtyStream.core.Clear())
        return; // releasing the listeners has destroyed the cell
    // The member is nulled before the deletion, so code that runs while the inputs are released
    // finds none.
    delete std::exchange(inputs, nullptr);
}

} // namespace Quillmoss
