#pragma once

#include "reactive/cells/ICell.h"

#include <memory>

namespace GameCore::Common::Game::Abilities {

template <class T>
using SharedCell = std::shared_ptr<ICell<T>>;

/// A derived cell that is built when it is first asked for, and then kept. The checks of abilities are made
/// by virtual functions from parts of the player that don't exist yet when an ability is constructed.
template <class T>
class LazyCell {
public:
    template <class Owner>
    const SharedCell<T>& Get(Owner& owner, SharedCell<T> (Owner::*build)()) {
        if (!cell) cell = (owner.*build)();
        return cell;
    }

private:
    SharedCell<T> cell;
};

} // namespace GameCore::Common::Game::Abilities
