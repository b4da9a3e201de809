/*
 * Draws x before z, an order that decides which point a given sequence of random numbers yields,
 * and leaves the height at 0.
 */
#include "simulation/world/MapSize.h"

namespace GameCore::Data {

Tools::Point MapSize::GetRandomPoint(Tools::GameRandom& random) const {
    const std::int32_t x = random.GetRandomFromRange(left, right);
    const std::int32_t z = random.GetRandomFromRange(bottom, top);
    return Tools::Point::FromScene({static_cast<float>(x), 0, static_cast<float>(z)});
}

} // namespace GameCore::Data
