/*
 * Chooses a theme colour by role: "maniac" for the maniac and "survivor" for any other role.
 */
#include "app/client/resources/ColorCollection.h"

#include "engine/scene/templates/Theme.h"

namespace GameCore::ColorCollection {

Engine::Color GetLightColor(Data::Role role) {
    return Engine::Theme::ColorNamed(role == Data::Role::Maniac ? "maniac" : "survivor").value();
}

} // namespace GameCore::ColorCollection
