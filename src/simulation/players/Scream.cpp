/*
 * Turns a scream into a minimap marker whose event and text depend on the scream's type.
 */
#include "simulation/players/Scream.h"

#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Data {

std::shared_ptr<MinimapNotification> Scream::notification() const {
    auto marker = type == ScreamType::Pain
        ? MinimapNotification::At(position, MinimapEvent::ScreamPain, "Map_message_pain")
        : MinimapNotification::At(position, MinimapEvent::ScreamFear, "Map_message_fear");
    // A scream without a player still gives a marker, but leaves its info unset here.
    if (player) marker->info = player->playerData()->characterId;
    return marker;
}

} // namespace GameCore::Data
