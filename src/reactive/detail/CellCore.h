#pragma once

#include "reactive/cells/ICell.h"

#include <memory>

namespace Quillmoss {

/// The type-independent part of a value cell, compiled once: its listeners, inputs and transaction state.
class CellCore {
public:
    /// Type-erased operations on the cell's value.
    struct ValueType {
        HeldValue (*copy)(const void* value);
        bool (*equals)(const void* a, const void* b);
        void (*assign)(void* to, const void* from);
    };

    CellCore() = default;
    CellCore(const CellCore&) = delete;
    CellCore& operator=(const CellCore&) = delete;
    ~CellCore();

    /// Called before and after the cell stores a new value. Return false if a listener has destroyed the
    /// cell.
    bool BeforeChange(void* stored, const ValueType& type);
    bool AfterChange(const void* value, const ValueType& type);
    /// The value before the transaction that is changing it, or null.
    const void* committed() const;

    void Activate(bool v, void* stored, const ValueType& type);

    /// Makes this the followed cell. Returns false if it was followed before and is still subscribed to.
    bool Follow(const std::shared_ptr<ICell<>>& cell);
    bool isFollowed(const ICell<>* cell) const;
    ConnectionCollector& followedConnections();

    /// Stores the subscription to the other input, and keeps that input alive if it is a cell.
    void SetInput(Subscription connection, std::shared_ptr<ICell<>> cell = nullptr);
    /// Unsubscribes from the input and returns it. Release it last: its destructor may destroy this cell.
    std::shared_ptr<ICell<>> EndInput();
    std::shared_ptr<ICell<>> LeaveAllInputs(); ///< also stops following the input cells

    void Dispose();

    /// Stores the proxy that derived cells hold.
    const std::shared_ptr<ICell<>>& NewShadow(ICell<>* newShadow);

    EmptyStream dirtyStream;
    Reactor update;
    StreamCore lazyUpdate;
    std::shared_ptr<ICell<>> shadow;
    bool dirty = true;
    bool active = true;
    bool disposed = false;

private:
    struct Inputs;
    struct Transacted;
    Inputs& GetInputs();
    Transacted& GetTransacted(void* stored, const ValueType& type);
    void TellInTransaction(const void* value, const ValueType& type);

    bool wasDirty = false;            ///< the value changed while the cell was inactive
    Inputs* inputs = nullptr;         ///< owned
    Transacted* transacted = nullptr; ///< owned
};

} // namespace Quillmoss
