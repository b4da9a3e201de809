#include "app/common/flow/ActionManager.h"
#include "app/common/flow/StateMachine.h"
#include "app/menus/workshop/WorkshopFixture.h"
#include "backend/RefuseWith.h"
#include "config/Config.h"
#include "engine/net/FaultyHttp.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/controls/DragObject.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "engine/widgets/controls/ScrollView.h"
#include "engine/widgets/input/PointerListener.h"
#include "standin/backend/Refusal.h"
#include "standin/backend/rules/Inventory.h"
#include "standin/sdk/Sdks.h"

namespace GameCore::UI {
namespace {

using Fault = Engine::FaultyHttp::Fault;

struct UIWorkShop_MachineTest : WorkshopFixture {
    void StartWithBandages(int minutes) {
        Start([minutes](Standin::Player& player) { Craft(player, 1, Bandage, minutes); });
        Open();
    }
    /// Drops it so many units from the middle of the target.
    void DragBeside(std::string_view path, std::string_view target, Engine::Vector2 offset) {
        const auto middle = [this](std::string_view of) {
            return ui.Find(of)
                ->Get<Engine::Widget>()
                ->RectIn(Engine::UIRoot::Current()->transform())
                .center();
        };
        ui.Drag(path, middle(target) + offset - middle(path));
        ui.Wait(0.5);
    }
};

TEST_F(UIWorkShop_MachineTest, CraftsARecipeThatIsDroppedOnIt) {
    Start([](Standin::Player& player) { SetLevel(player, Stone, 1); });
    Open();
    Open(Data::Role::Maniac);
    DragOnto(Tile(Stone) + "/iconItem", "Slot_1");
    EXPECT_EQ(Bench(102).ItemId().value(), Stone);
    EXPECT_EQ(Bench(2).ItemId().value(), 0);
    EXPECT_EQ(Text("Slot_1/count"), "0");
    EXPECT_THAT(Text("Slot_1/time"), testing::AnyOf("10m 0s", testing::StartsWith("9m")));
}

TEST_F(UIWorkShop_MachineTest, ShowsThePiecesThatANewRecipeSendsToTheStock) {
    StartWithBandages(2 * MinutesPerBandage);
    const int before = Stock();
    DragOnto(Tile(Bandage) + "/iconItem", "Slot_0");
    EXPECT_EQ(Stock(), before + 2);
    EXPECT_THAT(ui.Texts("ItemGain"), testing::ElementsAre("+2"));
}

TEST_F(UIWorkShop_MachineTest, ASecondTapOnItsPiecesStartsNoAdvert) {
    StartWithBandages(MinutesPerBandage);
    bool isPlayed = false;
    sdks().ads.play = [&](auto...) { isPlayed = true; };
    DoubleTap("Slot_0");
    EXPECT_FALSE(isPlayed);
    Tap("Slot_0");
    EXPECT_TRUE(isPlayed);
}

TEST_F(UIWorkShop_MachineTest, KeepsWhatItHasMadeWhenThePremiumEnds) {
    Start([](Standin::Player& player) {
        Craft(player, 1, Bandage, 60);
        player.account.set_premiumend(player.now() + 5);
    });
    Open();
    EXPECT_EQ(Text("Slot_0/count"), "8");
    ui.Wait(7);
    EXPECT_FALSE(profile().NewPremiumActive().value());
    EXPECT_EQ(Text("Slot_0/count"), "8");
}

TEST_F(UIWorkShop_MachineTest, ASwipeOverRecipesScrollsThemAndEachStillReachesTheWorkbenches) {
    Start([](Standin::Player& player) {
        for (int id = 1; id <= 20; ++id) SetLevel(player, id, 1);
        Standin::Workshop::AddBench(player, false);
    });
    Open();
    const auto list = ui.Find("Workshop/scrollView")->Get<Engine::ScrollView>();
    ui.Drag("Item_4/iconItem", {-60, 200});
    EXPECT_GT(list->value(), 0);

    ui.ResizeScreen({960, 720});
    const auto& recipes = UIWorkShop::instance()->recipes();
    for (std::size_t i = 0; i < recipes.size(); ++i) {
        list->value(float(i) / float(recipes.size() - 1));
        DragOnto("Item_" + std::to_string(i) + "/iconItem", "Slot_2"); // the steepest way
        EXPECT_EQ(Bench(3).ItemId().value(), recipes[i]->id) << i;
    }
}

TEST_F(UIWorkShop_MachineTest, LockedRecipesAndLockedWorkbenchesCraftNothing) {
    Start([](Standin::Player& player) {
        player.user.clear_itemlevels();
        SetLevel(player, Bandage, 1);
    });
    Open();
    DragOnto(Tile(Bandage) + "/iconItem", "Slot_2");
    DragOnto(Tile(Grenade) + "/iconItem", "Slot_0");
    for (const int id : {1, 2, 3}) EXPECT_EQ(Bench(id).ItemId().value(), 0) << id;

    ChangeAccount([](Standin::Player& player) { SetLevel(player, Grenade, 1); });
    DragOnto(Tile(Grenade) + "/iconItem", "Slot_0");
    EXPECT_EQ(Bench(1).ItemId().value(), Grenade);
}

TEST_F(UIWorkShop_MachineTest, StartsNoKindOfItemThatTheStockHasNoCellFor) {
    Start([](Standin::Player& player) {
        player.user.clear_itemssurvivor();
        for (int id = 3; id <= 13; ++id) Standin::Inventory::Add(player, id, 1);
        SetLevel(player, Grenade, 1);
        Craft(player, 1, Bandage, 0);
    });
    Open();
    DragOnto(Tile(Grenade) + "/iconItem", "Slot_1");
    EXPECT_EQ(Bench(2).ItemId().value(), 0);
    EXPECT_THAT(
        ui.Texts("normalBubble"), testing::ElementsAre(testing::StartsWith("Your stock has no room")));
    ExpectGoodLayout("Workshop-stock-is-full");

    for (const int known : {3, Bandage}) {
        DragOnto(Tile(known) + "/iconItem", "Slot_1");
        EXPECT_EQ(Bench(2).ItemId().value(), known);
    }
}

TEST_F(UIWorkShop_MachineTest, ATapFinishesTheFirstPieceForAnAdAndThenCollectsIt) {
    StartWithBandages(1);
    const int before = Stock();
    EXPECT_TRUE(ui.IsShown("Slot_0/adOffer"));
    Tap("Slot_0");
    ui.WaitUntil([&] { return Text("Slot_0/count") == "1"; });
    EXPECT_FALSE(ui.IsShown("Slot_0/adOffer"));
    EXPECT_EQ(Stock(), before);

    ui.Wait(0.5);
    Tap("Slot_0");
    EXPECT_EQ(Stock(), before + 1);
    EXPECT_EQ(Text("Slot_0/count"), "0");
}

TEST_F(UIWorkShop_MachineTest, WhatItCraftsCanBeEquipped) {
    Start([](Standin::Player& player) {
        player.user.clear_itemssurvivor();
        player.Character(1).clear_items();
    });
    Open();
    DragOnto(Tile(Grenade) + "/iconItem", "Slot_0");
    ChangeAccount([](Standin::Player& player) { player.account.set_skippedseconds(35 * 60); });
    Tap("Slot_0");
    Tap("btnClouseSur");
    DragOnto("InventoryElement_0", "ItemAnchor_0");

    ChangeAccount([](Standin::Player&) {}); // moves are shown before the backend has confirmed them
    const auto& slot = profile().Characters().Get(1).Inventory().Get(1);
    ASSERT_FALSE(slot.IsEmpty());
    EXPECT_EQ(slot.Object().value()->Id(), Grenade);
    EXPECT_THAT(ui.Texts("ItemAnchor_0"), testing::ElementsAre("1"));
}

TEST_F(UIWorkShop_MachineTest, ReportsTheItemThatWasCraftedWhicheverRoleIsShown) {
    Start([](Standin::Player& player) {
        Craft(player, 1, Bandage, 1);
        Craft(player, 101, Stone, 1);
    });
    Open();
    Open(Data::Role::Maniac);
    sdks().calls.clear();
    ChangeAccount([](Standin::Player& player) { Craft(player, 1, Bandage, MinutesPerBandage); });
    const auto report = testing::HasSubstr(R"("craft_item":{")" + Data::Config::Inst().Items[Bandage].name);
    EXPECT_THAT(sdks().calls, testing::Contains(report));
}

TEST_F(UIWorkShop_MachineTest, HidesItsTimerWhileItIsFull) {
    StartWithBandages(50 * MinutesPerBandage);
    EXPECT_EQ(Text("Slot_0/count"), "10");
    EXPECT_TRUE(ui.IsShown("Slot_0/ready"));
    EXPECT_FALSE(ui.IsShown("Slot_0/timer"));
    Tap("Slot_0");
    EXPECT_FALSE(ui.IsShown("Slot_0/ready"));
    EXPECT_TRUE(ui.IsShown("Slot_0/timer"));
}

TEST_F(UIWorkShop_MachineTest, ItsItemIsDraggedBackToAnotherOneOrAway) {
    StartWithBandages(2 * MinutesPerBandage);
    const int before = Stock();
    ui.Drag("Slot_0/dragndropObj", {60, 0});
    ui.Wait(0.5);
    EXPECT_EQ(Text("Slot_0/count"), "2");

    DragOnto("Slot_0/dragndropObj", "Slot_1");
    EXPECT_EQ(Bench(1).ItemId().value(), 0);
    EXPECT_EQ(Bench(2).ItemId().value(), Bandage);
    EXPECT_EQ(Stock(), before + 2);
    EXPECT_TRUE(ui.IsShown("Slot_0/machineUpgrade"));

    DragOnto("Slot_1/dragndropObj", "Slot_2"); // locked
    EXPECT_EQ(Bench(2).ItemId().value(), 0);
}

TEST_F(UIWorkShop_MachineTest, TakesWhatIsDroppedAnywhereUpToTheMiddleOfTheGapBesideIt) {
    StartWithBandages(1);
    for (const Engine::Vector2 screen : {Engine::Vector2{960, 720}, {1280, 720}, {1680, 720}}) {
        ui.ResizeScreen(screen);
        const Engine::Vector2 size = ui.Find("Slot_1")->Get<Engine::Widget>()->size();
        for (const Engine::Vector2 side : {Engine::Vector2{-1, -1}, {-1, 1}, {1, -1}, {1, 1}}) {
            const Engine::Vector2 corner{side.x * (size.x / 2 + 8), side.y * (size.y / 2 + 8)};
            SCOPED_TRACE(testing::Message() << screen.x << ": " << corner.x << ", " << corner.y);
            DragBeside("Slot_0/dragndropObj", "Slot_1", corner);
            ASSERT_EQ(Bench(2).ItemId().value(), Bandage);
            DragBeside("Slot_1/dragndropObj", "Slot_0", corner);
            ASSERT_EQ(Bench(1).ItemId().value(), Bandage);
            DragBeside(Tile(Grenade) + "/iconItem", "Slot_1", corner);
            ASSERT_EQ(Bench(2).ItemId().value(), Grenade);
            DragOnto("Slot_1/dragndropObj", "Recipes");
            ASSERT_EQ(Bench(2).ItemId().value(), 0);
        }
    }
}

TEST_F(UIWorkShop_MachineTest, AnItemThatIsDraggedAwayComesBackOnlyIfTheBackendRefuses) {
    StartWithBandages(1);
    expectsErrors = true;
    for (const bool isRefused : {true, false}) {
        http().script = [&](const auto&) {
            Fault fault = isRefused ? RefuseWith(Standin::Refusal::NotAvailable) : Fault{};
            fault.delaySeconds = 1;
            return fault;
        };
        DragOnto("Slot_0/dragndropObj", "Recipes");
        EXPECT_FALSE(ui.IsShown("Slot_0/item"));
        Tap("Slot_0");
        EXPECT_THAT(ui.Texts(), testing::Contains("Drag a recipe here to start crafting."));
        ui.Wait(1);
        EXPECT_EQ(ui.IsShown("Slot_0/item"), isRefused);
    }
}

TEST_F(UIWorkShop_MachineTest, ItemsThatChangePlacesCanBeDraggedAgainOnceTheBackendHasAnswered) {
    StartWithBandages(1);
    for (const int other : {Grenade, Bandage}) {
        ChangeAccount([other](Standin::Player& player) {
            Craft(player, 1, Bandage, 1);
            Craft(player, 2, other, 2);
        });
        http().script = [](const auto&) { return Fault::Delay(1); };
        DragOnto("Slot_0/dragndropObj", "Slot_1");
        for (const auto* item : {"Slot_0/item", "Slot_1/item"}) EXPECT_FALSE(ui.IsShown(item));
        ui.Wait(1);
        EXPECT_EQ(Bench(1).ItemId().value(), other);
        for (const auto* item : {"Slot_0/item", "Slot_1/item"}) EXPECT_TRUE(ui.IsShown(item));
        http().script = {};
    }
}

TEST_F(UIWorkShop_MachineTest, LeavingTheScreenDuringADragKeepsTheItem) {
    StartWithBandages(1);
    const auto drag = ui.Find("Slot_0/dragndropObj")->Get<Engine::DragObject>();
    drag->OnDragStart({});
    drag->target->transform().localPosition({800, 0, 0});
    Back();
    EXPECT_EQ(StateMachine::State(), GameState::MainMenu);
    EXPECT_EQ(Bench(1).ItemId().value(), Bandage);
    Open();
    EXPECT_TRUE(ui.IsShown("Slot_0/icon"));
}

TEST_F(UIWorkShop_MachineTest, KeepsAnItemThatIsBroughtBackWhileAnotherFingerDragsARecipe) {
    StartWithBandages(1);
    const Engine::Vector2 item = ui.Reach(ui.Find("Slot_0/dragndropObj"));
    const Engine::Vector2 recipe = ui.Reach(ui.Find(Tile(Bandage) + "/iconItem"));
    Engine::Input& input = Engine::Input::Current();
    input.Press(0, item);
    input.Press(1, recipe);
    ui.Frame();
    input.Move(0, item + Engine::Vector2{60, 0});
    ui.Frame();
    input.Move(1, recipe + Engine::Vector2{60, 0});
    ui.Frame();
    input.Release(0, item);
    ui.Wait(0.5);
    EXPECT_EQ(Bench(1).ItemId().value(), Bandage);
}

TEST_F(UIWorkShop_MachineTest, ExplainsAFreeSlotAndSellsALockedOne) {
    Start([](Standin::Player& player) { player.user.mutable_balance()->set_gold(130); });
    Open();
    Tap("Slot_0");
    EXPECT_THAT(ui.Texts(), testing::Contains("Drag a recipe here to start crafting."));

    ui.Tap("Slot_2");
    ui.Wait(0.5);
    Tap("BuySlotBtn");
    EXPECT_EQ(gold(), 130) << "the tap was hasty";
    Tap("BuySlotBtn");
    EXPECT_EQ(gold(), 30);
    EXPECT_TRUE(ui.IsShown("Slot_2/machineUpgrade"));
    EXPECT_TRUE(ui.IsShown("Slot_3/locked"));
}

TEST_F(UIWorkShop_MachineTest, UpgradesItsCapacity) {
    Start([](Standin::Player& player) { player.user.mutable_balance()->set_silver(250); });
    Open();
    Tap("Slot_1/machineUpgrade");
    EXPECT_EQ(Text("currentUpgrade"), "Holds 10 kg of finished items.");
    Tap("WorkshopUpgradeMachine/btnUpgrade");
    EXPECT_EQ(silver(), 50);
    EXPECT_TRUE(ui.IsShown("btnSkipTime"));

    Back();
    EXPECT_FALSE(ui.IsShown("WorkshopUpgradeMachine"));
    EXPECT_TRUE(ui.IsShown("Slot_1/upgrade"));
    const int halfTime = Data::Config::Inst().WorkbenchWeightLevels[1].upgradeTime * 60 / 2;
    ChangeAccount(
        [=](Standin::Player& player) { player.account.set_workshopupgradeend(player.now() + halfTime); });
    EXPECT_NEAR(ui.Find("Slot_1/progress")->Get<Engine::ProgressBar>()->value(), 0.5f, 0.05f);
    Tap("Slot_1");
    Tap("btnSkipTime");
    EXPECT_EQ(Bench(2).WeightLevel().value(), 2);
    EXPECT_EQ(Text("Slot_1/levelMachine"), "Level 2");
}

TEST_F(UIWorkShop_MachineTest, SellsTheNextCapacityAfterOneThatWasBoughtBesideAnItemsUpgrade) {
    Start([](Standin::Player& player) { player.AddGold(1'000); });
    Open();
    Tap(Tile(Bandage));
    Tap("WorkshopItemInfo/btnUpgrade");
    Back();
    Tap("Slot_0/machineUpgrade");
    for (const int level : {1, 2}) {
        EXPECT_EQ(Text("leveLabel"), std::to_string(level));
        Tap("WorkshopUpgradeMachine/btnUpgrade");
        const int price = std::stoi(ui.Texts("nextResearch/btnForceResearch").back());
        const int before = gold();
        Tap("nextResearch/btnForceResearch");
        EXPECT_EQ(gold(), before - price);
    }
}

TEST_F(UIWorkShop_MachineTest, NamesItsLevelInTheCurrentLanguage) {
    Start();
    Open();
    EXPECT_EQ(Text("Slot_0/levelMachine"), "Level 1");
    ActionManager::Language("ru");
    EXPECT_EQ(Text("Slot_0/levelMachine"), "Уровень 1");
}

TEST_F(UIWorkShop_MachineTest, SellsNothingAtTheHighestCapacity) {
    Start([](Standin::Player& player) { Standin::Workshop::Bench(player, 1).set_weightlevel(15); });
    Open();
    EXPECT_EQ(Text("Slot_0/machineUpgrade"), "Capacity");
    EXPECT_FALSE(ui.IsShown("Slot_0/upgradeArrow"));
    EXPECT_EQ(Text("Slot_1/machineUpgrade"), "Upgrade");
    EXPECT_TRUE(ui.IsShown("Slot_1/upgradeArrow"));
    ExpectGoodLayout("Workshop-highest-capacity");
    Tap("Slot_0/machineUpgrade");
    EXPECT_EQ(Text("currentUpgrade"), "Holds 80 kg of finished items.");
    EXPECT_FALSE(ui.IsShown("WorkshopUpgradeMachine/btnUpgrade"));
}

TEST_F(UIWorkShop_MachineTest, AnUpgradesCountdownDoesNotOverwriteTheProductionTimer) {
    Start([](Standin::Player& player) {
        player.AddSilver(1'000);
        SetLevel(player, Key, 1);
    });
    Open();
    Tap("Slot_0/machineUpgrade");
    Tap("WorkshopUpgradeMachine/btnUpgrade");
    Back();
    DragOnto(Tile(Key) + "/iconItem", "Slot_0");

    // The two countdowns tick in the same frame, so shorten the upgrade in a frame of its own.
    ChangeAccount([](Standin::Player& player) { player.account.set_workshopupgradeend(player.now() + 30); });
    EXPECT_THAT(Text("Slot_0/time"), testing::AnyOf("2h 0m", "1h 59m"));
}

} // namespace
} // namespace GameCore::UI
