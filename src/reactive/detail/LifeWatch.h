#pragma once

namespace Quillmoss {

/// Detects that foreign code, which runs while this stands on the stack, destroys an object.
class LifeWatch {
public:
    explicit LifeWatch(const void* watched) : object(watched) { innermost = this; }
    LifeWatch(const LifeWatch&) = delete;
    LifeWatch& operator=(const LifeWatch&) = delete;
    ~LifeWatch() { innermost = outer; }

    bool isOver() const { return !object; }

    /// The destructor of each watched class calls this.
    static void End(const void* destroyed) {
        for (LifeWatch* watch = innermost; watch; watch = watch->outer)
            if (watch->object == destroyed) watch->object = nullptr;
    }

private:
    static inline constinit thread_local LifeWatch* innermost = nullptr;

    const void* object;
    LifeWatch* const outer = innermost;
};

} // namespace Quillmoss
