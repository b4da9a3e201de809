#pragma once

#include "reactive/IDisposable.h"
#include "reactive/Priority.h"

#include <cstddef>
#include <cstdint>
#include <new>

namespace Quillmoss {

class ReactionBase;
class Reactor;

/// A callable with its place in a source's list. It can be called for as long as a Reaction holds it; what is
/// left of it then is a subscription that has ended.
///
/// All listeners are of this one class, whatever they call: programs have thousands of them, and each costs
/// only the code of its callable. That lies right behind the listener.
class alignas(std::max_align_t) Listener final : public IDisposable {
public:
    using Function = void (*)(void* callable, const void* value);
    using Destructor = void (*)(void* callable);

    /// The caller puts the callable in its place. `destroy` may be null.
    static Listener* Make(std::size_t callableSize, Function call, Destructor destroy);
    void* callable() { return this + 1; }

    /// The caller keeps the listener alive meanwhile.
    void Call(const void* value) { function(callable(), value); }

    /// Leaves the source's list. A delivery that is running still calls it.
    void Dispose() override;
    void Silence() override;
    bool isHeard() const override { return holders != 0; }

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
    Reactor* reactor = nullptr; ///< whose list it is in
    std::uint32_t size;         ///< with the callable
    Priority priority{};
};

} // namespace Quillmoss
