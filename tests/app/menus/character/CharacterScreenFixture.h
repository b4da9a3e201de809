#pragma once

#include "app/ScreenFixture.h"
#include "backend/profile/Profile.h"
#include "standin/backend/Player.h"
#include "standin/backend/rules/Inventory.h"

namespace GameCore::UI {

class CharacterScreenFixture : public ScreenFixture {
protected:
    static constexpr int Runner = 1, Medic = 2, Rogue = 4, Butcher = 101;

    /// Starts with an account without items, and opens the survivors' screen.
    void Open(const AccountChange& prepare = {}) {
        Start([&](Standin::Player& player) {
            player.user.clear_itemssurvivor();
            player.user.clear_itemsmaniac();
            player.Character(Runner).clear_items();
            if (prepare) prepare(player);
        });
        ui.Tap("playSurvivorButton");
    }

    void SwitchToManiacs() {
        ui.Tap("btnBack");
        ui.Tap("playManiacButton");
    }

    /// Waits until the profile shows the account, after all requests made so far.
    void Synchronise() {
        ChangeAccount([](Standin::Player&) {});
    }

    static int selectedId() { return profile().Characters().SelectedCharacter().value()->Id(); }
};

} // namespace GameCore::UI
