#pragma once

#include <cstdint>

namespace GameCore::Common::Game::Abilities {

/// The outcome of a hit. The numbers travel in the hit result event.
enum class HitResultTypes : std::uint8_t { SuccessNormal, SuccessCritical, MissRange, MissDodge };

} // namespace GameCore::Common::Game::Abilities
