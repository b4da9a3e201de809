#pragma once

#include "reactive/IDisposable.h"
#include "reactive/Priority.h"

#include <cstdint>
#include <utility>

namespace Quillmoss {

class ReactionBase;
class ReactorBase;

/// A callable with its place in a source's list. It can be called for as long as a Reaction holds it; what
/// is left of it then is a subscription that has ended.
class Listener : public IDisposable {
public:
    /// The caller keeps the listener alive meanwhile.
    void Call(const void* value) { function(*this, value); }

    /// Leaves the source's list. A delivery that is running still calls it.
    void Dispose() final;
    void Silence() final {
        function = [](Listener&, const void*) {};
        Dispose();
    }
    bool isHeld() const { return holders != 0; }

protected:
    using Function = void (*)(Listener&, const void* value);
    explicit Listener(Function call) : function(call) { Retain(); }

private:
    friend class ReactionBase;
    friend class ReactorBase;

    void Hold() { ++holders; }
    void Drop() {
        if (--holders == 0) Forget();
    }
    void Forget();
    virtual void DestroyFunction() = 0;

    Function function;
    ReactorBase* reactor = nullptr; ///< whose list it is in
    std::uint32_t holders = 0;
    Priority priority{};
    bool placed = false; ///< has been in a list, which is what its subscription means
};

} // namespace Quillmoss
