#include "app/common/flow/StateMachine.h"
#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/character/UICharacterSelection_CategorySwitcher.h"
#include "app/menus/workshop/WorkshopFixture.h"
#include "engine/scene/SoundJournal.h"
#include "standin/sdk/Sdks.h"

#include <map>

namespace GameCore::UI {
namespace {

struct UIWorkShop_ItemInfoTest : WorkshopFixture {
    /// Opens the workshop of an account that owns only these items, at these levels.
    void StartWith(const std::map<int, int>& levels, int balance = 1'000) {
        Start([&](Standin::Player& player) {
            player.user.mutable_balance()->set_silver(balance);
            player.user.clear_itemlevels();
            for (const auto& [id, level] : levels) SetLevel(player, id, level);
        });
        Open();
    }
    bool IsShown(const std::string& part) const { return ui.IsShown("WorkshopItemInfo/" + part); }
};

TEST_F(UIWorkShop_ItemInfoTest, UpgradesAnItem) {
    StartWith({{Bandage, 1}});
    EXPECT_TRUE(ui.IsShown("Item_0/plus"));
    Tap("Item_0");
    EXPECT_FALSE(ui.IsShown("Item_0/plus"));
    EXPECT_EQ(Text("upgradeState"), "+0.9 s duration, −1.5 s cooldown, +1 medicine");

    Tap("WorkshopItemInfo/btnUpgrade");
    EXPECT_EQ(silver(), 900);
    EXPECT_TRUE(ui.IsShown("btnSkipTime"));
    Back();
    EXPECT_TRUE(ui.IsShown("Item_0/timerObj"));
    DragOnto("Item_0/iconItem", "Slot_0");
    EXPECT_EQ(Bench(1).ItemId().value(), 0);

    Tap("Item_0");
    Tap("btnSkipTime");
    EXPECT_EQ(profile().GetItemLevelCell(Bandage).value(), 2);
    EXPECT_EQ(Text("Item_0/unlockLevel"), "2");
    EXPECT_FALSE(ui.IsShown("Item_0/timerObj"));
}

TEST_F(UIWorkShop_ItemInfoTest, TheMissingSilverIsBoughtAndTheUpgradeStarts) {
    StartWith({{Bandage, 1}}, 40);
    const int goldBefore = gold();
    Tap("Item_0");
    Tap("WorkshopItemInfo/btnUpgrade");
    Tap("NeedSilver/btnMain");
    EXPECT_EQ(gold(), goldBefore - 1);
    EXPECT_EQ(silver(), 0);
    EXPECT_TRUE(ui.IsShown("SpeedItemUp"));
    EXPECT_THAT(sdks().calls, testing::Contains(testing::HasSubstr("item_level")).Times(1));

    Back();
    EXPECT_FALSE(ui.IsShown("WorkshopItemInfo"));
}

TEST_F(UIWorkShop_ItemInfoTest, ADoubleTapPaysForNothingInTheDialogThatItOpens) {
    StartWith({{Bandage, 1}, {Grenade, 1}});
    const int goldBefore = gold();
    Tap("Item_0");
    DoubleTap("WorkshopItemInfo/btnUpgrade");
    EXPECT_EQ(silver(), 900);
    EXPECT_TRUE(ui.IsShown("SpeedItemUp"));
    Back();

    Tap("Item_1");
    DoubleTap("WorkshopItemInfo/btnUpgrade");
    EXPECT_TRUE(ui.IsShown("OtherProgressResearch"));
    EXPECT_EQ(gold(), goldBefore);
}

TEST_F(UIWorkShop_ItemInfoTest, AnAdFinishesAShortUpgrade) {
    StartWith({{Bandage, 1}});
    Tap("Item_0");
    Tap("WorkshopItemInfo/btnUpgrade");
    Tap("btnWatchADS");
    ui.Wait(1);
    EXPECT_EQ(profile().GetItemLevelCell(Bandage).value(), 2);
    EXPECT_FALSE(ui.IsShown("SpeedItemUp"));
}

TEST_F(UIWorkShop_ItemInfoTest, FollowsARunningUpgradeAndStartsNoSecondOne) {
    StartWith({{Bandage, 1}, {Grenade, 1}});
    Tap("Item_0");
    Engine::SoundJournal sounds;
    Tap("WorkshopItemInfo/btnUpgrade");
    EXPECT_THAT(sounds.Take(), testing::ElementsAre("menu_click", "menu_buy_item"));
    Back();

    Tap("Item_1");
    sounds.Take();
    Tap("WorkshopItemInfo/btnUpgrade");
    EXPECT_THAT(sounds.Take(), testing::ElementsAre("menu_click"));
    EXPECT_TRUE(ui.IsShown("nextResearch"));
    EXPECT_EQ(silver(), 900);
    Back();

    Tap("btnLeftItem");
    EXPECT_FALSE(IsShown("btnUpgrade"));
    Tap("WorkshopItemInfo/btnTimer");
    Tap("btnSkipTime");
    EXPECT_EQ(Text("WorkshopItemInfo/level"), "Level 2");
    EXPECT_TRUE(IsShown("btnUpgrade"));
}

TEST_F(UIWorkShop_ItemInfoTest, ArrowsGoRoundAndEachStateHasItsControls) {
    StartWith({{Bandage, 15}, {Grenade, 14}, {FirstAid, 7}});
    Tap("Item_0");
    EXPECT_EQ(Text("WorkshopItemInfo/btnLock"), "Highest level");
    Tap("WorkshopItemInfo/btnLock");

    Tap("btnLeftItem");
    EXPECT_EQ(Text("WorkshopItemInfo/header"), "Shadow vial");
    EXPECT_TRUE(IsShown("notOwned"));
    EXPECT_FALSE(IsShown("btnUpgrade"));

    Tap("btnRightItem");
    Tap("btnRightItem");
    EXPECT_THAT(ui.Texts("WorkshopItemInfo/btnUpgrade"), testing::ElementsAre("Upgrade for", "15000"));

    Tap("btnRightItem");
    EXPECT_TRUE(IsShown("lockSkill"));
    EXPECT_FALSE(IsShown("btnUpgrade"));
}

TEST_F(UIWorkShop_ItemInfoTest, AnItemWithoutAnotherLevelIsAtItsHighest) {
    for (const int level : {1, 5}) { // an account may have a level that was sold once
        StartWith({{Key, level}});
        Tap(Tile(Key));
        EXPECT_EQ(Text("WorkshopItemInfo/btnLock"), "Highest level");
        EXPECT_FALSE(IsShown("btnUpgrade"));
        Back();
    }
}

TEST_F(UIWorkShop_ItemInfoTest, AMissingSkillLeadsToItsCharacter) {
    using Tabs = UICharacterSelection_CategorySwitcher;
    StartWith({{FirstAid, 7}});
    ChangeAccount([](Standin::Player& player) { player.UnlockCharacter(2); });
    Tap("Item_0");
    Tap("WorkshopItemInfo/btnLock");
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
    EXPECT_EQ(UICharacterSelection::characterSelected().value()->Id(), 2);
    EXPECT_EQ(Tabs::instance()->state(), Tabs::States::Skills);
}

TEST_F(UIWorkShop_ItemInfoTest, EveryGainOfEveryItemHasAText) {
    StartWith({{Bandage, 1}});
    ChangeAccount([](Standin::Player& player) {
        for (const auto& item : player.config.items()) SetLevel(player, item.key(), 1);
    });
    for (const Data::Role role : {Data::Role::Survivor, Data::Role::Maniac}) {
        Open(role);
        Tap("Item_0");
        for (const auto* item : UIWorkShop::instance()->recipes()) {
            const auto &first = item->levels[1], &second = item->LevelUpTo(2);
            const int gains = (first.duration != second.duration) + (first.cooldown != second.cooldown) +
                (first.param1 != second.param1) + (first.param2 != second.param2);
            const std::string text = gains > 0 ? Text("upgradeState") : "";
            EXPECT_EQ(std::ranges::count(text, '+'), gains - (first.cooldown != second.cooldown))
                << item->name;
            ui.Tap("btnRightItem");
        }
        Back();
    }
}

} // namespace
} // namespace GameCore::UI
