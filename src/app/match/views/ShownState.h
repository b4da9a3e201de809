#pragma once

#include "simulation/fwd.h"

#include <memory>

namespace GameCore {

/// Returns the state in which a model shows its player: `Adrenaline` while that effect runs, else the real
/// one.
std::shared_ptr<ICell<Data::PlayerState>> ShownState(const Data::PlayerObject& player);

} // namespace GameCore
