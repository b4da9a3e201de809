#pragma once

#include "reactive/cells/ICell.h"

#include <memory>
#include <tuple>
#include <vector>

namespace Quillmoss {

/// Cells that another one is computed from.
using Cells = std::vector<std::shared_ptr<ICell<>>>;

/// The parents of a computed cell: it follows their `Dirty` to know when its value is out of date.
class Parents {
public:
    /// What becomes of further signals while the cell is dirty already.
    enum class Signals { Once, Always };

    Parents() = default;
    Parents(const Cells& cells, Signals signals);
    ~Parents() { Dispose(); }
    Parents(const Parents&) = delete;
    Parents& operator=(const Parents&) = delete;

    /// Nobody tells when the value changes, so that it must be computed at every read.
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
    /// Ends the signals. The cells stay: this may be called from inside `Values` or `ListenUpdates`.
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
