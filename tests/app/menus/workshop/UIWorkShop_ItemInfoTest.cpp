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

    /// Taps five times at the control's place. No tap may cost gold that begins before a button for gold has
    /// been in sight for 0.8 s.
    void ExpectNoHastyPayment(std::string_view path, double interval) {
        const char* const offers[] = {"btnSkipTime", "btnForceResearch", "NeedSilver/btnMain"};
        const Engine::Vector2 place = ui.Reach(ui.Find(path));
        const int before = gold();
        const auto* offer = std::end(offers);
        double seconds = 0;
        for (int tap = 1; tap <= 5 && seconds < 0.8; ++tap) {
            Engine::Input::Current().Press(0, place);
            for (double left = interval; left > 0.01; left -= ui.frameSeconds) {
                ui.Frame();
                Engine::Input::Current().Release(0, place);
                const auto* const shown =
                    std::ranges::find_if(offers, [this](const char* name) { return ui.IsShown(name); });
                seconds = shown == std::exchange(offer, shown) ? seconds + ui.frameSeconds : 0;
                if (shown == std::end(offers)) seconds = 0;
            }
            EXPECT_EQ(gold(), before) << "after tap " << tap;
        }
    }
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

TEST_F(UIWorkShop_ItemInfoTest, ImpatientTapsOnUpgradePayNoGoldThatThePlayerHasNotSeen) {
    StartWith({{Bandage, 1}, {Grenade, 1}});
    struct Case {
        const char* name;
        int silver;
        bool isAnotherRunning;
    };
    for (const Case& c : {Case{"free", 1'000, false}, {"busy", 1'000, true}, {"poor", 40, false}}) {
        for (const double interval : {0.1, 0.2, 0.35, 0.5, 0.75, 1.0, 1.5}) {
            SCOPED_TRACE(testing::Message() << c.name << ", a tap every " << interval << " s");
            ChangeAccount([&](Standin::Player& player) {
                player.user.mutable_balance()->set_gold(1'000);
                player.user.mutable_balance()->set_silver(c.silver);
                player.user.clear_upgrades();
                for (const int item : {Bandage, Grenade}) SetLevel(player, item, 1);
            });
            DismissDialogs();
            Open();
            if (c.isAnotherRunning) {
                Tap("Item_1");
                Tap("WorkshopItemInfo/btnUpgrade");
                Back();
            }
            Tap("Item_0");
            ExpectNoHastyPayment("WorkshopItemInfo/btnUpgrade", interval);
        }
    }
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
