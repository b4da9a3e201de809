/*
 * Formats a throw as one line of text that names the item and both ends.
 */
#include "simulation/players/ThrowInfo.h"

#include "engine/core/text/Format.h"
#include "simulation/replication/GameInstance.h"

namespace GameCore::Data {

std::string ToText(const ThrowInfo& info) {
    // Either end may be null and then appears as an empty name.
    const auto nameOf = [](const GameInstance* object) { return object ? object->ToString() : ""; };
    return Engine::Format(
        "\"{0}\", explosion: {1}, from: {2}, to: {3}",
        info.model,
        info.explosion,
        nameOf(info.from),
        nameOf(info.to));
}

} // namespace GameCore::Data
