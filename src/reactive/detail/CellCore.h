#pragma once

#include "reactive/cells/ICell.h"

#include <memory>

namespace Quillmoss {

/// What a value cell does whatever it holds, so that this is compiled once: it has the listeners, the inputs
/// and the part in transactions.
class CellCore {
public:
    /// What can be done with a value of unknown type.
    struct ValueType {
        HeldValue (*copy)(const void* value);
        bool (*equals)(const void* a, const void* b);
        void (*assign)(void* to, const void* from);
    };

    CellCore() = default;
    CellCore(const CellCore&) = delete;
    CellCore& operator=(const CellCore&) = delete;
    ~CellCore();

    /// To be called before and after the cell stores another value. False when a listener has destroyed it.
    bool BeforeChange(void* stored, const ValueType& type);
    bool AfterChange(const void* value, const ValueType& type);
    /// The value before the transaction that is changing it, or null.
    const void* committed() const;

    void Activate(bool v, void* stored, const ValueType& type);

    /// Follows this cell, and none of those before it. False when it was among them.
    bool Follow(const std::shared_ptr<ICell<>>& cell);
    bool isFollowed(const ICell<>* cell) const;
    ConnectionCollector& followedConnections();

    /// Takes the subscription to another input, which is kept alive if it's a cell.
    void SetInput(Subscription connection, std::shared_ptr<ICell<>> cell = nullptr);
    /// Ends that one, and gives the cell: it should go last, since it may take anything with it.
    std::shared_ptr<ICell<>> EndInput();
    std::shared_ptr<ICell<>> LeaveAllInputs(); ///< the same for both

    void Dispose();

    /// What derived cells have of the cell.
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

    bool wasDirty = false;            ///< a change hasn't been told, since the cell isn't active
    Inputs* inputs = nullptr;         ///< owned
    Transacted* transacted = nullptr; ///< owned
};

} // namespace Quillmoss
