#pragma once

#include "reactive/ConnectionCollector.h"

#include <functional>
#include <utility>

namespace GameCore {

/// A function that is called later, and only if its owner's collector hasn't been disposed or destroyed by
/// then. So it may use the owner's `this`, even if the answer comes after the dialog has closed:
///
///     RestClient::Inst().CallExchangeSilver(count, {connections, [this] { Close(); }});
///
/// Calling an empty one does nothing.
template <class... Arguments>
class Callback {
public:
    using Function = std::function<void(Arguments...)>;

    Callback() = default;
    Callback(IConnectionCollector& owner, Function function) : target(MakeRef<Target>(std::move(function))) {
        owner.Collect(target);
    }

    explicit operator bool() const { return target && target->function; }

    void operator()(Arguments... arguments) const {
        if (!*this) return;
        const Function running = target->function; // a copy, since it may destroy its owner
        running(arguments...);
    }

    /// Moves the callback out of this variable, which is empty afterwards.
    Callback Take() { return std::exchange(*this, {}); }

private:
    struct Target final : IDisposable {
        explicit Target(Function held) : function(std::move(held)) {}
        void Dispose() override { const Function dropped = std::exchange(function, nullptr); }

        Function function;
    };

    Ref<Target> target;
};

} // namespace GameCore
