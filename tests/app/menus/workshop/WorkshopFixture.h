#pragma once

#include "app/ScreenFixture.h"
#include "app/menus/workshop/UIWorkShop.h"
#include "backend/profile/Profile.h"
#include "config/ItemData.h"
#include "standin/backend/Player.h"
#include "standin/backend/rules/Workshop.h"

#include <algorithm>

namespace GameCore::UI {

class WorkshopFixture : public ScreenFixture {
protected:
    static constexpr int Bandage = 1, Grenade = 2, FirstAid = 10, Key = 13, Stone = 103;
    static constexpr int MinutesPerBandage = 10;

    static void SetLevel(Standin::Player& player, int itemId, int level) {
        Messages::Set(*player.user.mutable_itemlevels(), itemId, level);
    }
    /// Lets a workbench craft the item since so many minutes ago.
    static void Craft(Standin::Player& player, int benchId, int itemId, int minutes) {
        auto& bench = Standin::Workshop::Bench(player, benchId);
        bench.set_itemid(itemId);
        // The start time is in seconds: 25 minutes ago is now - 1500, which at ten minutes a
        // bandage leaves two finished.
        bench.set_starttime(player.now() - minutes * 60);
    }

    void Open(Data::Role role = Data::Role::Survivor) {
        UIWorkShop::instance()->Init(role);
        ui.Wait(0.3);
    }
    void DragOnto(std::string_view path, std::string_view target) {
        ui.DragOnto(path, target);
        ui.Wait(0.5);
    }

    /// The path of an item's tile.
    static std::string Tile(int itemId) {
        const auto& recipes = UIWorkShop::instance()->recipes();
        const auto found = std::ranges::find(recipes, itemId, [](const auto* item) { return item->id; });
        // Tiles are numbered by position in the recipes, not by item id. An item that isn't among
        // them gives the index one past the last tile.
        return "Item_" + std::to_string(found - recipes.begin());
    }
    std::string Text(std::string_view path) const { return ui.Texts(path).at(0); }

    static Data::ProfileModel::Workbench& Bench(int id) {
        // Item and bench ids above 100 belong to the maniac.
        return profile().WorkbenchesOf(id > 100 ? Data::Role::Maniac : Data::Role::Survivor).Get(id);
    }
    /// The pieces in a role's stock, of all items.
    static int Stock(Data::Role role = Data::Role::Survivor) {
        int pieces = 0;
        for (const auto* slot : profile().InventoryOf(role).GetAll()) {
            if (!slot->IsEmpty()) pieces += slot->Object().value()->Count().value();
        }
        return pieces;
    }
};

} // namespace GameCore::UI
