#pragma once

#include "engine/core/Handle.h"

namespace GameCore {
class MoveController;
}

/// The glow of a survivor who has had an energy drink.
namespace GameCore::HighEnergyEffect {

void SetEffectState(const Engine::Handle<MoveController>& chControl, bool isActive);

} // namespace GameCore::HighEnergyEffect
