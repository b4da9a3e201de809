/*
 * Implements the screen-opening interface of the common flow code, which thereby needs no header
 * of a concrete menu.
 */
#pragma once

#include "app/common/flow/IScreens.h"

namespace GameCore {

class Screens final : public IScreens {
public:
    void OpenProfile() override;
    void OpenGoldPacks() override;
    void OpenSilverPacks() override;
    void OpenLobby() override;
    void OpenCharacters(Data::Role role) override;
};

} // namespace GameCore
