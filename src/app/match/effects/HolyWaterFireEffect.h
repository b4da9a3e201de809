#pragma once

#include "engine/core/Handle.h"

namespace GameCore {
class MoveController;
}

/// The fire on a maniac whom holy water has hit.
namespace GameCore::HolyWaterFireEffect {

void SetEffectState(const Engine::Handle<MoveController>& chControl, bool isActive);

} // namespace GameCore::HolyWaterFireEffect
