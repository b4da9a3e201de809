#pragma once

#include "reactive/cells/ICell.h"

#include <memory>
#include <tuple>
#include <vector>

namespace Quillmoss {

/// Cells that another one is computed from.
using Cells = std::vector<std::shared_ptr<ICell<>>>;

/// The inputs of a computed cell. Their `Dirty` streams mark its cached value as stale.
class Parents {
public:
    /// Whether further signals are passed on while the cell is already dirty.
    enum class Signals { Once, Always };

    Parents() = default;
    Parents(const Cells& cells, Signals signals);
    ~Parents() { Dispose(); }
    Parents(const Parents&) = delete;
    Parents& operator=(const Parents&) = delete;

    /// The value may change without a signal, so it is computed at every read.
    bool doNotUseDirty = true;
    bool dirty = true;
    int graphLayer = 0;
    EmptyStream dirtyStream;

    /// The values of the first parents, which hold these types.
    template <class... T>
    std::tuple<T...> Values() const {
        [[maybe_unused]] const Parent* next = parents.data();
        return {TakeValue<T>(next)...};
    }

    /// Calls the action after every change of a parent.
    Subscription ListenUpdates(Action action, Priority priority) const;
    /// Unsubscribes from the signals, but keeps the cells: `Values` or `ListenUpdates` may be running.
    void Dispose();

private:
    struct Parent {
        std::shared_ptr<ICell<>> cell;
        Subscription dirty;
    };
    template <class T>
    static T TakeValue(const Parent*& next) {
        return static_cast<const ICell<T>&>(*next++->cell).value();
    }

    std::vector<Parent> parents;
};

} // namespace Quillmoss
