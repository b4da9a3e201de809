/*
 * Does the work of a cell that doesn't depend on the type of its value: it tells listeners,
 * follows inputs and takes part in transactions. Values arrive as untyped pointers, with a
 * ValueType that copies, compares and assigns them. A write has to call BeforeChange, store the
 * value, then call AfterChange. In a transaction, the first BeforeChange creates a Transacted,
 * which keeps the old value to compare with at the end or to put back.
 */
#include "reactive/CellCore.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace Quillmoss {

struct CellCore::Inputs {
    std::vector<std::shared_ptr<ICell<>>> cells; ///< all that were ever followed
    const ICell<>* followed = nullptr;           ///< the one of them that counts
    ConnectionCollector cellConnections;
    std::shared_ptr<ICell<>> other; ///< when the other input is a cell
    ConnectionCollector otherConnection;
};

/// What a cell needs in a transaction that has changed it.
struct CellCore::Transacted final : ITransactionable {
    Transacted(CellCore& owner, void* storedValue, const ValueType& valueType)
        : core(owner), stored(storedValue), type(valueType), committed(type.copy(stored)) {
        Transaction::RegisterPackedReaction(*this);
    }
    ~Transacted() { Transaction::Forget(*this); }

    void Unpack(int priority) override {
        // What was derived from the cell meanwhile may have seen any of the values it had.
        if (priority == 0) core.dirtyStream.SendNow();
        // A value that went from 1 to 2 and back to 1 is no change for the update listeners.
        if (type.equals(stored, committed.get())) return;
        core.update.TransactionUnpackReact(type.copy(stored), priority);
    }
    // Destroys this very object, so no member may be used afterwards; Discard therefore calls it
    // last.
    void TransactionIterationFinished() override { delete std::exchange(core.transacted, nullptr); }
    void Discard() override {
        // Put back before the dirty stream sends, so that those who read the cell in response get
        // the restored value.
        type.assign(stored, committed.get());
        core.dirtyStream.SendNow();
        TransactionIterationFinished();
    }

    CellCore& core;
    void* const stored;
    const ValueType& type;
    // Has to stay declared after stored and type, since it is initialised from both.
    const HeldValue committed;
};

CellCore::~CellCore() {
    delete inputs;
    delete transacted;
}

bool CellCore::BeforeChange(void* stored, const ValueType& type) {
    if (Transaction::isChanging()) {
        if (!transacted) transacted = new Transacted(*this, stored, type);
        if (Transaction::hold()) return true;
    } else {
        dirty = true;
    }
    return dirtyStream.SendNow();
}

bool CellCore::AfterChange(const void* value, const ValueType& type) {
    if (Transaction::hold()) return true;
    if (Transaction::performing()) {
        // Those whose turn has passed hear it, too.
        const HeldValue held = type.copy(value);
        // While priority 2 is being unpacked, 0, 1 and 2 are told here; 3 and above hear it from
        // Unpack at their own turn.
        for (int priority = 0; priority <= Transaction::currentPriorityUnpack(); ++priority) {
            update.TransactionUnpackReact(held, priority);
        }
        return true;
    }
    if (active) return update.React(value);
    // Only noted while inactive: after three such writes, Activate tells a single value.
    wasDirty = true;
    return true;
}

const void* CellCore::committed() const { return transacted ? transacted->committed.get() : nullptr; }

void CellCore::Activate(bool v, const void* value, const ValueType& type) {
    if (v == active) return;
    if (v && std::exchange(wasDirty, false) && !update.React(type.copy(value).get())) return;
    active = v;
}

CellCore::Inputs& CellCore::GetInputs() {
    if (!inputs) inputs = new Inputs;
    return *inputs;
}

// True only when the cell is new here: following A, B and A again gives true, true, false. The
// third call just switches back, as A is still among the cells.
bool CellCore::Follow(const std::shared_ptr<ICell<>>& cell) {
    auto& cells = GetInputs().cells;
    inputs->followed = cell.get();
    if (std::find(cells.begin(), cells.end(), cell) != cells.end()) return false;
    cells.push_back(cell);
    return true;
}

bool CellCore::isFollowed(const ICell<>* cell) const { return inputs->followed == cell; }

ConnectionCollector& CellCore::followedConnections() { return inputs->cellConnections; }

ConnectionCollector& CellCore::NewInput(std::shared_ptr<ICell<>> cell) {
    EndInput();
    GetInputs().other = std::move(cell);
    return inputs->otherConnection;
}

void CellCore::EndInput() {
    if (!inputs) return;
    // The connection ends before the cell it belongs to is let go.
    inputs->otherConnection.Dispose();
    inputs->other = nullptr;
}

void CellCore::LeaveAllInputs() {
    if (!inputs) return;
    inputs->followed = nullptr;
    EndInput();
}

const std::shared_ptr<ICell<>>& CellCore::NewShadow(ICell<>* newShadow) {
    shadow.reset(newShadow);
    return shadow;
}

void CellCore::Dispose() {
    disposed = true;
    // The member is null before the deletion starts, so code that runs during the teardown finds
    // no inputs.
    delete std::exchange(inputs, nullptr);
    update.Clear();
    lazyUpdate.Clear();
    dirtyStream.core.Clear();
}

} // namespace Quillmoss
