#pragma once

#include <memory>
#include <unordered_map>

namespace Engine {

/// What a Handle can refer to: a scene object or a component.
class Referent {
public:
    /// What all handles to a referent share: a pointer to it, null once it has been destroyed.
    using Slot = std::shared_ptr<Referent*>;

    virtual ~Referent() { Leave(); }
    Referent& operator=(const Referent&) = delete;

protected:
    Referent() : slot(std::make_shared<Referent*>(this)) {}
    Referent(const Referent& original);

    /// Makes every handle read as missing.
    void Leave() { *slot = nullptr; }

private:
    template <class T>
    friend class Handle;
    friend class Cloning;

    Slot slot;
};

/// While this exists, a copied handle refers to its target's clone, if the target is being cloned too. The
/// parts of a cloned tree therefore refer to each other, not to the original.
class Cloning {
public:
    Cloning();
    ~Cloning();
    Cloning(const Cloning&) = delete;
    Cloning& operator=(const Cloning&) = delete;

    /// Registers an object that is about to be copied.
    void Announce(const Referent& original);

    /// The slot of the clone, or `slot` itself when there is none.
    static const Referent::Slot& Follow(const Referent::Slot& slot) {
        return current ? current->CloneOf(slot) : slot;
    }

private:
    const Referent::Slot& CloneOf(const Referent::Slot& slot) const;

    static inline thread_local Cloning* current = nullptr; // other threads copy handles meanwhile

    Cloning* previous;
    std::unordered_map<Referent::Slot, Referent::Slot> clones;
};

} // namespace Engine
