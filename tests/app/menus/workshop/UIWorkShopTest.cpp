#include "app/common/flow/StateMachine.h"
#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/workshop/WorkshopFixture.h"
#include "engine/scene/SoundJournal.h"

namespace GameCore::UI {
namespace {

using testing::Contains;
using testing::IsSupersetOf;

struct UIWorkShopTest : WorkshopFixture {
    static void MakeRich(Standin::Player& player) {
        player.AddGold(2'000);
        player.AddSilver(120'000);
        for (const int id : {1, 2, 3, 4, 5, 6, 7, 9, 16, 18, 101, 103, 105})
            SetLevel(player, id, 1 + id % 13);
        SetLevel(player, FirstAid, 7);
        for (int i = 0; i < 2; ++i) Standin::Workshop::AddBench(player, false);
        Standin::Workshop::Bench(player, 1).set_weightlevel(4);
        Standin::Workshop::Bench(player, 4).set_weightlevel(14);
        Craft(player, 1, Bandage, 46);
        Craft(player, 2, Grenade, 600);
        Craft(player, 101, Stone, 3);
        player.account.set_survivorgiftat(player.now() + 8'040);
    }

    void ExpectGoodWorkshop(Data::Role role, const std::string& variant) {
        ExpectGoodDialog(
            "Workshop", [=, this] { Open(role); }, variant);
    }
    void ExpectGoodItemInfo(int itemId, const std::string& variant) {
        const auto open = [=, this] {
            Open();
            ui.ScrollTo(Tile(itemId));
            ui.Tap(Tile(itemId));
        };
        ExpectGoodDialog("WorkshopItemInfo", open, variant);
    }
};

TEST_F(UIWorkShopTest, IsReachedFromTheCharacterScreenAndLeadsBack) {
    Start();
    Tap("playManiacButton");
    Tap("WorkshopButton");
    EXPECT_EQ(StateMachine::State(), GameState::Workhouse);
    EXPECT_TRUE(ui.IsShown("manHeader"));
    EXPECT_FALSE(ui.IsShown("survHeader"));

    Tap("btnClouseSur");
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
    EXPECT_EQ(UICharacterSelection::CurrentRole().value(), Data::Role::Survivor);

    Open();
    Back();
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu);
}

TEST_F(UIWorkShopTest, ListsTheRolesRecipesWithTheOwnedOnesFirst) {
    Start([](Standin::Player& player) {
        player.user.clear_itemlevels();
        for (const int id : {110, Stone, 114}) SetLevel(player, id, 1);
    });
    Open();
    EXPECT_TRUE(ui.IsShown("Item_18"));
    EXPECT_FALSE(ui.IsShown("Item_19")) << "the golden lockpick can't be crafted";

    Open(Data::Role::Maniac);
    std::vector<int> ids;
    for (const auto* item : UIWorkShop::instance()->recipes()) ids.push_back(item->id);
    EXPECT_THAT(ids, testing::ElementsAre(103, 110, 101, 102, 104, 105, 106, 107, 108, 109));
    EXPECT_EQ(Text("Item_0/title"), "Stone");
    EXPECT_FALSE(ui.IsShown("Item_10"));
}

TEST_F(UIWorkShopTest, CollectsFromAllWorkbenchesOfTheRole) {
    Start([](Standin::Player& player) {
        Craft(player, 1, Bandage, 25);
        Craft(player, 2, Grenade, 35);
        Craft(player, 101, Stone, 15);
    });
    Open();
    const int before = Stock();
    EXPECT_TRUE(ui.IsShown("btnTakeToWarehouse/Plus"));

    Tap("btnTakeToWarehouse");
    EXPECT_EQ(Stock(), before + 3);
    EXPECT_THAT(ui.Texts("ItemGain"), IsSupersetOf({"+2", "+1"}));
    EXPECT_FALSE(ui.IsShown("btnTakeToWarehouse/Plus"));
    EXPECT_EQ(Bench(101).ItemsCount().value(), 1);

    Engine::SoundJournal sounds;
    Tap("btnTakeToWarehouse");
    EXPECT_THAT(sounds.Take(), Contains("menu_error"));
}

TEST_F(UIWorkShopTest, ExplainsWhichUpgradeKeepsItBusy) {
    Start(MakeRich);
    Open();
    const auto explain = [this] {
        UIWorkShop::SetSpeechText(ui.Find("Slot_0"));
        ui.Wait(0.1);
        return ui.Texts("normalBubble");
    };
    Tap(Tile(Bandage));
    Tap("WorkshopItemInfo/btnUpgrade");
    Back();
    EXPECT_THAT(explain(), testing::ElementsAre("“Bandage” is being upgraded."));

    ChangeAccount([](Standin::Player& player) { player.account.set_workshopupgradeend(player.now()); });
    ui.Wait(1);
    Tap("Slot_3/machineUpgrade");
    Tap("WorkshopUpgradeMachine/btnUpgrade");
    Back();
    EXPECT_THAT(explain(), testing::ElementsAre("A workbench is getting more capacity."));
}

TEST_F(UIWorkShopTest, FitsEveryScreenForANewAccount) {
    Start();
    ExpectGoodWorkshop(Data::Role::Survivor, "-new");
    ExpectGoodItemInfo(Key, "-unknown");
    ExpectGoodDialog(
        "WorkshopUpgradeMachine", [this] { ui.Tap("Slot_0/machineUpgrade"); }, "-new");
}

TEST_F(UIWorkShopTest, FitsEveryScreenWhileAnItemIsUpgraded) {
    Start();
    Open();
    Tap("Item_0");
    Tap("WorkshopItemInfo/btnUpgrade");
    Back();
    ExpectGoodDialog(
        "SpeedItemUp", [this] { ui.Tap("Item_0"); }, "-new");
    const auto openByArrow = [this] {
        Tap("Item_1");
        ui.Tap("btnLeftItem");
    };
    ExpectGoodDialog("WorkshopItemInfo", openByArrow, "-upgrading");
}

TEST_F(UIWorkShopTest, FitsEveryScreenForARichAccount) {
    Start(MakeRich);
    ExpectGoodItemInfo(Bandage, "-rich");
    ExpectGoodItemInfo(FirstAid, "-skill");
    ExpectGoodDialog(
        "WorkshopUpgradeMachine", [this] { ui.Tap("Slot_3/machineUpgrade"); }, "-rich");

    Tap("Slot_3/machineUpgrade");
    Tap("WorkshopUpgradeMachine/btnUpgrade");
    Back();
    ExpectGoodWorkshop(Data::Role::Survivor, "-rich");
    ExpectGoodWorkshop(Data::Role::Maniac, "-maniac");
}

} // namespace
} // namespace GameCore::UI
