#pragma once

#include "app/ScreenFixture.h"
#include "app/common/flow/StateMachine.h"
#include "backend/profile/Profile.h"
#include "standin/backend/Player.h"
#include "standin/backend/rules/Quests.h"

#include <algorithm>

namespace GameCore::UI {

class QuestsFixture : public ScreenFixture {
protected:
    using Record = Net::Rest::StateDailyQuest;

    void Open(std::string_view menuButton) {
        ui.Tap(menuButton);
        ui.Wait(0.3);
    }

    /// Taps a button of a listed tile, and waits for the answer.
    void TapInList(const std::string& path) {
        ui.ScrollTo(path);
        ui.Tap(path);
        ui.Wait(0.5);
    }

    std::vector<std::string> TextsInList(const std::string& path) {
        ui.ScrollTo(path);
        return ui.Texts(path);
    }

    /// The names of the shown tiles, from the top down.
    std::vector<std::string> ListedTiles() const {
        auto tiles = ui.Find("Grid")->children();
        std::erase_if(tiles, [](const auto& tile) { return !tile->active(); });
        std::ranges::sort(
            tiles, std::greater(), [](const auto& tile) { return tile->transform().position().y; });
        std::vector<std::string> names;
        for (const auto& tile : tiles) names.push_back(tile->name());
        return names;
    }

    /// As the backend has it.
    Net::Rest::StateUser Account() {
        Net::Rest::StateUser user;
        ChangeAccount([&](Standin::Player& player) { user = player.user; });
        return user;
    }

    void ExpectBarToShowTheAccount() {
        ui.Wait(4);
        const auto balance = Account().balance();
        EXPECT_THAT(ui.Texts("goldLabel"), testing::ElementsAre(std::to_string(balance.gold())));
        EXPECT_THAT(ui.Texts("silverLable"), testing::ElementsAre(std::to_string(balance.silver())));
    }
};

} // namespace GameCore::UI
