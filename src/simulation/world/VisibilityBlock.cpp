/*
 * Spells out a set of flags by testing its single bits in ascending order.
 */
#include "simulation/world/VisibilityBlock.h"

#include <string_view>
#include <utility>

namespace GameCore::Common::Game {

std::string ToText(VisibilityBlock code) {
    using enum VisibilityBlock;
    // Combined masks have no entry, so VisionBlock reads "Walls, Doors, OutOfRange". Nor has None,
    // whose zero can't pass IsBlocked. Bits without a name are left out.
    constexpr std::pair<VisibilityBlock, std::string_view> flags[] = {
        {Walls, "Walls"},
        {Doors, "Doors"},
        {Obstacles, "Obstacles"},
        {WallsTransparent, "WallsTransparent"},
        {DoorsTransparent, "DoorsTransparent"},
        {ThorwableBlock, "ThorwableBlock"},
        {OutOfRange, "OutOfRange"},
        {Invisibility, "Invisibility"},
    };
    std::string text;
    for (const auto& [flag, name] : flags)
        if (IsBlocked(code, flag)) text.append(text.empty() ? "" : ", ").append(name);
    return text.empty() ? "None" : text;
}

} // namespace GameCore::Common::Game
