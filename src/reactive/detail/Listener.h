#pragma once

#include "reactive/IDisposable.h"
#include "reactive/Priority.h"

#include <cstddef>
#include <cstdint>
#include <new>

namespace Quillmoss {

class ReactionBase;
class Reactor;

/// A callable and its entry in a source's list. The callable lives as long as a Reaction holds it; afterwards
/// the listener is just a finished subscription.
///
/// One class serves all callables, which keeps the code of thousands of listeners small. The callable is
/// stored directly behind this object.
class alignas(std::max_align_t) Listener final : public IDisposable {
public:
    using Function = void (*)(void* callable, const void* value);
    using Destructor = void (*)(void* callable);

    /// The caller constructs the callable at `callable()`. `destroy` may be null.
    static Listener* Make(std::size_t callableSize, Function call, Destructor destroy);
    void* callable() { return this + 1; }

    /// The caller keeps the listener alive meanwhile.
    void Call(const void* value) { function(callable(), value); }

    /// Unsubscribes. A running delivery still calls the listener.
    void Dispose() override;
    void Silence() override;
    bool isHeard() const override { return holders != 0; }
    bool isFinished() const override { return holders == 0; }

    static void operator delete(Listener* listener, std::destroying_delete_t);

private:
    friend class ReactionBase;
    friend class Reactor;

    Listener(Function call, Destructor destroy, std::size_t block);

    void Hold() { ++holders; }
    void Drop() {
        if (--holders == 0) Forget();
    }
    void Forget();

    std::uint32_t holders = 0;
    Function function;
    Destructor destructor;
    Reactor* reactor = nullptr; ///< the source that it is subscribed to
    std::uint32_t size;         ///< including the callable
    Priority priority{};
};

} // namespace Quillmoss
