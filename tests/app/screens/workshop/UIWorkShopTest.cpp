/*
 * Checks the workshop screen: how it is reached and left, the order of its recipes, collecting
 * from workbenches, and the layout of the screen and its dialogs. The layout tests build an
 * account, then go through the languages and reopen the screen for each before measuring it at
 * several aspect ratios. They leave the last screen or dialog open, which the steps after them
 * have to allow for.
 */
#include "app/LayoutCheck.h"
#include "app/client/flow/ActionManager.h"
#include "app/client/flow/StateMachine.h"
#include "app/screens/character/UICharacterSelection.h"
#include "app/screens/workshop/WorkshopFixture.h"
#include "app/ui/framework/LocalizationManager.h"
#include "engine/scene/SoundJournal.h"

namespace GameCore::UI {
namespace {

using testing::Contains;
using testing::IsSupersetOf;

struct UIWorkShopTest : WorkshopFixture {
    static void MakeRich(Standin::Player& player) {
        player.AddGold(2'000);
        player.AddSilver(120'000);
        // Spreads the levels from 2 to 13: item 1 gets 1 + 1 = 2, and item 103 gets 1 + 12 = 13.
        for (const int id : {1, 2, 3, 4, 5, 6, 7, 9, 16, 18, 101, 103, 105})
            SetLevel(player, id, 1 + id % 13);
        SetLevel(player, FirstAid, 7);
        for (int i = 0; i < 2; ++i) Standin::Workshop::AddBench(player, false);
        Standin::Workshop::Bench(player, 1).set_weightlevel(4);
        // The three benches began 46, 600 and 3 minutes ago, so the layouts are measured with
        // quite different progress.
        Craft(player, 1, Bandage, 46);
        Craft(player, 2, Grenade, 600);
        Craft(player, 101, Stone, 3);
        // The gift is due in 8040 seconds, which is 2 hours and 14 minutes.
        player.account.set_survivorgiftat(player.now() + 8'040);
    }

    /// The texts that code composes are made when a screen or dialog opens.
    void ExpectGoodLayoutOf(const std::string& name, const std::function<void()>& open) {
        for (const LanguageData& locale : LocalizationManager::Locales()) {
            ActionManager::Language(std::string(locale.Code));
            // Leaving for the main menu first makes open() enter the screen anew; a screen already
            // open would keep the previous language's texts.
            StateMachine::State(GameState::MainMenu);
            open();
            ExpectGoodLayoutAtEveryAspect(ui, name);
        }
    }
    void ExpectGoodDialog(const std::string& name, const std::function<std::string()>& opener) {
        ExpectGoodLayoutOf(name, [&] {
            Open();
            // The path comes from a function because a tile's index can be looked up only once
            // Open has filled the recipes. Tiles may lie outside the visible part of the list and
            // are scrolled to; the benches' buttons are not.
            if (opener().starts_with("Item_")) ui.ScrollTo(opener());
            Tap(opener());
        });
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
    // Tiles count from 0, so this is the nineteenth and last recipe of the survivors.
    EXPECT_TRUE(ui.IsShown("Item_18"));
    EXPECT_FALSE(ui.IsShown("Item_19")) << "the golden lockpick can't be crafted";

    Open(Data::Role::Maniac);
    std::vector<int> ids;
    for (const auto* item : UIWorkShop::instance()->recipes()) ids.push_back(item->id);
    // The owned 103 and 110 come first, then the rest, each group by rising id. 114 has a level
    // too but is no recipe, so it is missing. Ten entries end at Item_9.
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
    // Two bandages from 25 minutes and one grenade from 35 make three. The stone belongs to the
    // maniac and must still lie on its bench.
    EXPECT_EQ(Stock(), before + 3);
    EXPECT_THAT(ui.Texts("ItemGain"), IsSupersetOf({"+2", "+1"}));
    EXPECT_FALSE(ui.IsShown("btnTakeToWarehouse/Plus"));
    EXPECT_EQ(Bench(101).ItemsCount().value(), 1);

    // Created after the first collection, so that it hears the second tap, which finds nothing to
    // take.
    Engine::SoundJournal sounds;
    Tap("btnTakeToWarehouse");
    EXPECT_THAT(sounds.Take(), Contains("menu_error"));
}

TEST_F(UIWorkShopTest, FitsEveryScreenForANewAccount) {
    Start();
    ExpectGoodLayoutOf("workshop-new", [this] { Open(); });
    ExpectGoodDialog("workshop-item-unknown", [] { return Tile(Key); });
    ExpectGoodDialog("workshop-bench", [] { return "Slot_0/machineUpgrade"; });
}

TEST_F(UIWorkShopTest, FitsEveryScreenWhileAnItemIsUpgraded) {
    Start();
    Open();
    Tap("Item_0");
    Tap("WorkshopItemInfo/btnUpgrade");
    ExpectGoodLayoutOf("workshop-item-upgrading", [this] {
        Open();
        // Opens the neighbour and steps left, so the item being upgraded is reached by paging
        // instead of by its tile.
        Tap("Item_1");
        Tap("btnLeftItem");
    });
}

TEST_F(UIWorkShopTest, FitsEveryScreenForARichAccount) {
    Start(MakeRich);
    ExpectGoodDialog("workshop-item", [] { return Tile(Bandage); });
    ExpectGoodDialog("workshop-item-skill", [] { return Tile(FirstAid); });

    // Closes the dialog that the last check left open, as it would cover the slots.
    Back();
    Tap("Slot_3/machineUpgrade");
    Tap("WorkshopUpgradeMachine/btnUpgrade");
    ExpectGoodLayoutOf("workshop-rich", [this] { Open(); });
    ExpectGoodLayoutOf("workshop-maniac", [this] { Open(Data::Role::Maniac); });
}

} // namespace
} // namespace GameCore::UI
