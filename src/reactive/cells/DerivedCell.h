#pragma once

#include "reactive/cells/ICell.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// A derived cell as the member of an object, whose `this` its function may use:
///
///     Cell<int> health{100};
///     DerivedCell<bool> isInDanger = Map(health, [this](int h) { return h < lowest; });
///
/// Declare it below its inputs, since members are constructed in order.
///
/// The cell may be shared. It is disposed with this member and then holds the default of T.
template <class T>
class DerivedCell {
public:
    DerivedCell() = default;
    /// Takes ownership only of a cell that nobody else holds.
    DerivedCell(std::shared_ptr<ICell<T>>&& derived)
        : cell(std::move(derived)), isOwn(cell.use_count() == 1) {}
    DerivedCell(DerivedCell&&) noexcept = default;
    DerivedCell& operator=(DerivedCell other) noexcept {
        std::swap(cell, other.cell);
        std::swap(isOwn, other.isOwn);
        return *this;
    }
    ~DerivedCell() {
        if (cell && isOwn) cell->Dispose();
    }

    operator const std::shared_ptr<ICell<T>>&() const { return cell; }
    explicit operator bool() const { return cell != nullptr; }
    operator const ICell<T>&() const { return *cell; }
    ICell<T>& operator*() const { return *cell; }
    ICell<T>* operator->() const { return cell.get(); }

private:
    std::shared_ptr<ICell<T>> cell;
    bool isOwn = false;
};

} // namespace Quillmoss
