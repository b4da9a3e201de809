/*
 * Gives the upgrade tests a common start: an account whose Runner has the wanted level and skills,
 * a way to reach a tab, and short access to the profile. StartRich changes the account as the app
 * starts, so it comes before OpenTab and the accessors.
 */
#pragma once

#include "app/ScreenFixture.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/character/UICharacterSelection.h"
#include "backend/profile/Profile.h"
#include "standin/backend/Player.h"

namespace GameCore::UI {

class UpgradesFixture : public ScreenFixture {
protected:
    static constexpr int Runner = 1, Medic = 2;

    /// With the Runner so far advanced, and with 1000 gold and 100 000 silver more than a new account.
    void StartRich(int level, int skillLevel = 0) {
        Start([=](Standin::Player& player) {
            player.AddGold(1000);
            player.AddSilver(100'000);
            player.Character(Runner).set_level(level);
            player.Character(Runner).set_skilllevel(skillLevel);
        });
    }

    void OpenTab(std::string_view tab, Data::Role role = Data::Role::Survivor) {
        // The screen is set up anew for the role and given time to open before the tab is tapped.
        UICharacterSelection::instance()->InitScreen(role);
        ui.Wait(0.3);
        Tap(tab);
    }

    static Data::ProfileModel::Character& runner() { return profile().Characters().Get(Runner); }
    static const Data::ProfileModel::Upgrade& training() {
        // Level and skill trainings share this group, so one accessor serves both and just one of
        // them can run at a time.
        return profile().Upgrades().GetUpgrade(Data::UpgradeGroup::CharacterUpgradeGroup);
    }
};

} // namespace GameCore::UI
