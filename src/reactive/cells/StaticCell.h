/*
 * Provides cells whose value never changes, so subscribing keeps no reaction and the dirty stream
 * stays silent. Intern shares one cell per value through a table for each type, guarded by its own
 * mutex, while directly constructed cells stay outside it.
 */
#pragma once

#include "reactive/Disposables.h"
#include "reactive/cells/ICell.h"
#include "reactive/operators/IsPresent.h"

#include <functional>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace Quillmoss {

/// A cell with a constant value.
template <class T>
class StaticCell final : public ICell<T> {
public:
    StaticCell() = default;
    explicit StaticCell(T initial) : Value(std::move(initial)) {}

    /// Returns the shared cell for this value: `StaticCell<bool>::Intern(true)`.
    static std::shared_ptr<StaticCell> Intern(const T& value);
    /// Removes the value's shared cell. Those of numbers and flags are never removed.
    static void Remove(const T& value);

    T value() const override { return Value; }
    EmptyStream& Dirty() override { return dirtyStream; }
    bool IsDirty() const override { return false; }
    int graphLayer() const override { return 0; }
    bool Active() const override { return active; }
    void Active(bool v) override { active = v; }
    /// Does nothing, since others may share the cell.
    void Dispose() override {}

    // Without a known owner, a new cell with the same constant serves equally well.
    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>& self) override {
        return self ? self : std::make_shared<StaticCell>(Value);
    }

private:
    // Treats NaN as equal to itself. With plain == a lookup of NaN would never match, and each
    // Intern would add another entry.
    struct Equal {
        bool operator()(const T& a, const T& b) const { return a == b || (a != a && b != b); }
    };
    struct Table {
        std::mutex sync;
        std::unordered_map<T, std::shared_ptr<StaticCell>, std::hash<T>, Equal> cells;
    };

    static Table& SharedCells() {
        static Table table;
        return table;
    }
    static void RequirePresent(const T& value) {
        if (!IsPresent(value)) throw std::invalid_argument("an absent value has no shared cell");
    }

    // The reaction is dropped because no change can follow. Bind still calls it once, before it
    // gets here.
    Subscription SubscribeUpdates(const ReactionBase&, Priority) override {
        return Subscription::ToNothing();
    }
    Subscription SubscribeGraphUpdates(const ReactionBase&, Priority) override {
        return Subscription::ToNothing();
    }

    T Value{};
    bool active = false;
    EmptyStream dirtyStream; ///< never sends
};

template <class T>
std::shared_ptr<StaticCell<T>> StaticCell<T>::Intern(const T& value) {
    RequirePresent(value);
    Table& table = SharedCells();
    const std::lock_guard lock(table.sync);
    // A new entry starts as null and is filled under the same lock, so concurrent callers get the
    // same cell. If construction throws, the null entry stays and the next call fills it.
    std::shared_ptr<StaticCell>& cell = table.cells[value];
    if (!cell) cell = std::make_shared<StaticCell>(value);
    return cell;
}

template <class T>
void StaticCell<T>::Remove(const T& value) {
    RequirePresent(value);
    if constexpr (!std::is_arithmetic_v<T>) {
        Table& table = SharedCells();
        const std::lock_guard lock(table.sync);
        // Drops only the table's reference. Present holders keep their cell, and a later Intern
        // creates a different one.
        table.cells.erase(value);
    }
}

} // namespace Quillmoss
