#include "reactive/detail/Parents.h"

#include "reactive/Disposables.h"

#include <algorithm>
#include <utility>

namespace Quillmoss {

Parents::Parents(const Cells& cells, Signals signals) : Parents() {
    doNotUseDirty = signals == Signals::Once && cells.empty();
    parents.reserve(cells.size());
    for (const auto& cell : cells) {
        graphLayer = std::max(graphLayer, cell->graphLayer() + 1);
        doNotUseDirty = doNotUseDirty || cell->DoNotUseDirty();
        const auto mark = [this, signals] {
            if (std::exchange(dirty, true) && signals == Signals::Once) return;
            dirtyStream.SendNow();
        };
        parents.push_back({cell->AsInput(cell), cell->Dirty().Listen(mark)});
    }
}

Subscription Parents::ListenUpdates(Action action, Priority priority) const {
    if (parents.size() == 1) return parents.front().cell->OnChanged(std::move(action), priority);
    const auto subscriptions = MakeRef<ListDisposable>(parents.size());
    try {
        for (const Parent& parent : parents) subscriptions->Add(parent.cell->OnChanged(action, priority));
    } catch (...) {
        subscriptions->Dispose();
        throw;
    }
    return subscriptions;
}

void Parents::Dispose() {
    for (const Parent& parent : parents) parent.dirty.Silence();
    dirtyStream.core.Clear(); // not `Dispose`: cells may still be derived from this one
}

} // namespace Quillmoss
