#pragma once

#include "app/LayoutCheck.h"
#include "app/client/flow/ActionManager.h"
#include "app/screens/ScreenFixture.h"
#include "app/screens/character/UICharacterSelection.h"
#include "app/ui/framework/LocalizationManager.h"
#include "app/ui/framework/PopupManager.h"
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
            // The levels are set outright, whereas the currencies are added to what a new account
            // has.
            player.Character(Runner).set_level(level);
            player.Character(Runner).set_skilllevel(skillLevel);
        });
    }

    void OpenTab(std::string_view tab, Data::Role role = Data::Role::Survivor) {
        UICharacterSelection::instance()->InitScreen(role);
        // The screen has to settle before its tab can be tapped.
        ui.Wait(0.3);
        Tap(tab);
    }

    /// For dialogs, which compose their texts once: `open` runs in each language.
    void ExpectGoodDialog(
        const std::string& name, const std::function<void()>& open, const std::string& variant = {}) {
        for (const LanguageData& locale : LocalizationManager::Locales()) {
            ActionManager::Language(std::string(locale.Code));
            open();
            ui.Wait(0.6);
            EXPECT_TRUE(ui.IsShown(name));
            ExpectGoodLayoutAtEveryAspect(ui, name + variant);
            // Closes the dialog so that the next language opens a new one with newly composed
            // texts.
            ui.PressBack();
            ui.Wait(0.3);
        }
        // Goes back to the first language, since later checks in the same test may compare texts.
        ActionManager::Language(std::string(LocalizationManager::Locales().front().Code));
    }

    static Data::ProfileModel::Character& runner() { return profile().Characters().Get(Runner); }
    static const Data::ProfileModel::Upgrade& training() {
        return profile().Upgrades().GetUpgrade(Data::UpgradeGroup::CharacterUpgradeGroup);
    }
};

} // namespace GameCore::UI
