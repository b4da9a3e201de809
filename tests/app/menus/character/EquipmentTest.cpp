/*
 * Checks how items are equipped, moved and removed by dragging, and how a closed slot or a
 * workbench is bought. The tests act on the screen as a player would, then read the result from
 * the profile. ItemAnchor names are the equipment slots and InventoryElement names the cells of
 * the stock. Reading has to wait for the backend, which ItemsIn and Buy take care of.
 */
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/character/CharacterScreenFixture.h"
#include "app/menus/character/UIUnlockPopup.h"
#include "engine/scene/Input.h"

namespace GameCore::UI {
namespace {

using Standin::Player;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

class EquipmentTest : public CharacterScreenFixture {
protected:
    static constexpr int First = 1, Second = 2;

    // The two amounts differ, so a label of 7 or 3 tells which item is shown. Added in this order,
    // they fill cells 0 and 1.
    static void Stock(Player& player) {
        Standin::Inventory::Add(player, First, 7);
        Standin::Inventory::Add(player, Second, 3);
    }

    /// The items of the first four slots, as the backend has them; 0 for none.
    std::vector<int> ItemsIn(Data::ProfileModel::Inventory& inventory) {
        // Without this the profile might not yet show the requests that the last drags made.
        Synchronise();
        std::vector<int> ids;
        // Slot ids start at 1 while the names on the screen start at 0: ItemAnchor_1 is slot 2,
        // the second entry of the result.
        for (int id = 1; id <= 4; ++id) {
            const auto& slot = inventory.Get(id);
            ids.push_back(slot.IsEmpty() ? 0 : slot.Object().value()->Id());
        }
        return ids;
    }
    std::vector<int> Equipped(int id = Runner) { return ItemsIn(profile().Characters().Get(id).Inventory()); }

    void Buy() {
        ui.WaitFor("BuySlotBtn");
        ui.Wait(0.9);
        ui.Tap("BuySlotBtn");
        Synchronise();
    }
};

TEST_F(EquipmentTest, DragsEquipMoveAndUnequip) {
    Open(Stock);
    ui.DragOnto("InventoryElement_0", "ItemAnchor_1");
    EXPECT_THAT(ui.Texts("ItemAnchor_1"), ElementsAre("7"));
    ui.DragOnto("InventoryElement_1", "ItemAnchor_0");
    EXPECT_THAT(Equipped(), ElementsAre(Second, First, 0, 0));

    ui.DragOnto("ItemAnchor_1", "ItemAnchor_2");
    // A drag this short ends nearest to its own slot, so the item stays equipped.
    ui.Drag("ItemAnchor_0", {0, 40});
    EXPECT_THAT(Equipped(), ElementsAre(Second, 0, First, 0));
    EXPECT_FALSE(ui.IsShown("ItemAnchor_1/tile"));

    ui.DragOnto("ItemAnchor_2", "InventoryElement_9");
    // Dropping an item far off to the side empties its slot just as dropping it on a stock cell
    // does.
    ui.Drag("ItemAnchor_0", {-400, 0});
    EXPECT_THAT(Equipped(), ElementsAre(0, 0, 0, 0));
}

TEST_F(EquipmentTest, DragsRearrangeTheStockOfTheShownRole) {
    Open(Stock);
    ui.DragOnto("InventoryElement_0", "InventoryElement_1");
    // The first drag swapped the two items, so cell 0 now holds Second, which moves on to cell 3.
    // The next two drags, one out of the stock and one from an empty cell, change nothing.
    ui.DragOnto("InventoryElement_0", "InventoryElement_3");
    ui.Drag("InventoryElement_1", {-700, 0});
    ui.DragOnto("InventoryElement_2", "InventoryElement_1"); // an empty cell
    EXPECT_THAT(ItemsIn(profile().InventorySurvivor()), ElementsAre(0, First, 0, Second));
    EXPECT_THAT(ui.Texts("stock"), ElementsAre("7", "3"));

    SwitchToManiacs();
    // The maniac is locked here and a locked character opens on its stats, so the stock has to be
    // opened first.
    ui.Tap("btnItems");
    EXPECT_THAT(ui.Texts("stock"), ElementsAre());
}

TEST_F(EquipmentTest, ADropGoesToTheNearestPlace) {
    Open(Stock);
    ui.Drag("InventoryElement_0", {93, 204}); // between the first two slots
    EXPECT_THAT(Equipped(), ElementsAre(0, First, 0, 0));
    ui.Drag("InventoryElement_0", {60, 0});
    EXPECT_THAT(ItemsIn(profile().InventorySurvivor()), ElementsAre(First, Second, 0, 0))
        << "to its own cell";
    // A shift of 60 left cell 0 the nearest; 246 makes it cell 2, whose slot id is 3.
    ui.Drag("InventoryElement_0", {246, 0});
    EXPECT_THAT(ItemsIn(profile().InventorySurvivor()), ElementsAre(0, Second, First, 0));
}

TEST_F(EquipmentTest, AFullStockKeepsAnItemThatIsThrownAwayEquipped) {
    Open([](Player& player) {
        for (int id = 1; id <= 12; ++id) Standin::Inventory::Add(player, id, 1);
    });
    ui.DragOnto("InventoryElement_0", "ItemAnchor_0");
    // The same drag empties a slot in DragsEquipMoveAndUnequip, but here twelve different items
    // fill the stock and leave no cell to return to.
    ui.Drag("ItemAnchor_0", {-400, 0});
    EXPECT_THAT(Equipped(), ElementsAre(First, 0, 0, 0));
}

TEST_F(EquipmentTest, NeitherALockedCharacterNorAClosedSlotTakesAnItem) {
    Open(Stock);
    ui.DragOnto("InventoryElement_0", "ItemAnchor_0");
    ui.DragOnto("ItemAnchor_0", "ItemAnchor_3");
    ui.DragOnto("InventoryElement_1", "ItemAnchor_3");
    ui.Tap("CharFrame_Medic");
    ui.Drag("InventoryElement_0", {0, 204}); // to where the first slot was
    EXPECT_THAT(Equipped(Medic), ElementsAre(0, 0, 0, 0));
    EXPECT_THAT(Equipped(), ElementsAre(First, 0, 0, 0));
    // Tapping the closed slot opens a dialog, whereas a refused drop must open none.
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
}

TEST_F(EquipmentTest, LeavingTheScreenCancelsADrag) {
    Open(Stock);
    Engine::Input::Current().Press(0, ui.Reach(ui.Find("InventoryElement_0")));
    ui.Frame();
    // The finger is never lifted, so the screen closes in the middle of the drag. The frames in
    // between let it notice the press and then the movement.
    Engine::Input::Current().Move(0, ui.Reach(ui.Find("ItemAnchor_0")));
    ui.Frame();
    ui.PressBack();
    EXPECT_THAT(Equipped(), ElementsAre(0, 0, 0, 0));
}

TEST_F(EquipmentTest, HoldingAnItemSelectsAndDescribesIt) {
    Open(Stock);
    Engine::Input::Current().Press(0, ui.Reach(ui.Find("InventoryElement_1")));
    ui.Wait(0.5);
    EXPECT_TRUE(ui.IsShown("InventoryElement_1/Frame"));
    EXPECT_TRUE(ui.IsShown("itemDescription"));
}

TEST_F(EquipmentTest, TheLastSlotNeedsALevelAndThenGold) {
    Open([](Player& player) { player.AddGold(500); });
    const int before = gold();
    ui.Tap("ItemAnchor_3");
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts(), Contains("This slot needs character level 10."));

    ChangeAccount([](Player& player) { player.Character(Runner).set_level(10); });
    DismissDialogs();
    ui.Tap("ItemAnchor_3");
    ui.Wait(0.4);
    EXPECT_THAT(ui.Texts("BuySlotBtn"), ElementsAre("Unlock", "150"));
    ExpectGoodLayout("character-unlock");
    Buy();
    EXPECT_EQ(gold(), before - 150);

    ui.Wait(0.4);
    ui.Tap("ItemAnchor_3");
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts(), Contains(HasSubstr("Drag an item here")));
}

TEST_F(EquipmentTest, TheUnlockDialogAlsoSellsAWorkbench) {
    // Brings the balance to exactly 100 whatever the starting gold is: with 30 to start with, 70
    // would be added. The purchase then leaves 0.
    Start([](Player& player) { player.AddGold(100 - player.Setting(Data::CommonProp::StartGold)); });
    PopupManager::Instance()->InitializeDialog<UIUnlockPopup>(
        PriorityOfPopupDialog::Normal, UnlockPopupDTO{.PlayerRole = Data::Role::Survivor});
    ui.Wait(0.4);
    ExpectGoodLayout("workbench-unlock");
    Buy();
    EXPECT_EQ(profile().SurvivorWorkbenches().Slots().value(), 3);
    EXPECT_EQ(gold(), 0);
    EXPECT_FALSE(ui.IsShown("BuySlotBtn"));
}

TEST_F(EquipmentTest, WithoutEnoughGoldTheGoldDialogReplacesTheUnlockDialog) {
    // The level is high enough but no gold is added, so the price is what stops the purchase and
    // the slots stay at 3.
    Open([](Player& player) { player.Character(Runner).set_level(10); });
    ui.Tap("ItemAnchor_3");
    Buy();
    EXPECT_EQ(profile().Characters().Get(Runner).Slots().value(), 3);
    EXPECT_FALSE(ui.IsShown("BuySlotBtn"));
    ui.WaitFor("NeedGold");
}

} // namespace
} // namespace GameCore::UI
