#pragma once

#include "config/Role.h"
#include "engine/core/Ambient.h"

namespace GameCore {

/// Opens the screens that lie in another layer of the application.
class IScreens : public Engine::Ambient<IScreens> {
public:
    virtual void OpenProfile() = 0;
    virtual void OpenGoldPacks() = 0;
    virtual void OpenSilverPacks() = 0;
    /// Looks for a match with the profile's selected character.
    virtual void OpenLobby() = 0;
    virtual void OpenCharacters(Data::Role role) = 0;
};

} // namespace GameCore
