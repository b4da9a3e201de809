/*
 * Gives each copied referent its own slot: the one prepared by Announce if a Cloning is active and
 * knows the original, otherwise a new one.
 */
#include "engine/core/Referent.h"

#include <utility>

namespace Engine {

Referent::Referent(const Referent& original) : slot(Cloning::Follow(original.slot)) {
    if (slot == original.slot) slot = std::make_shared<Referent*>(); // not part of a `Cloning`
    *slot = this;
}

Cloning::Cloning() : previous(std::exchange(current, this)) {}

Cloning::~Cloning() { current = previous; }

void Cloning::Announce(const Referent& original) {
    // The slot stays null until the copy constructor fills it.
    clones.emplace(original.slot, std::make_shared<Referent*>());
}

const Referent::Slot& Cloning::CloneOf(const Referent::Slot& slot) const {
    const auto found = clones.find(slot);
    return found == clones.end() ? slot : found->second;
}

} // namespace Engine
