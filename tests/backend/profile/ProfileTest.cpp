/*
 * Checks how the profile model turns backend answers into observable cells. Tests feed
 * configuration and sync messages in protobuf text form, let scripted time pass and read the
 * cells. A sync for the same account mostly updates the objects in place, so references taken
 * before it stay usable and show the new values. Countdowns and prices are derived from the last
 * synced numbers, the elapsed time and the configuration, which is why tests that need
 * configuration load it before the sync.
 */
#include "backend/profile/Profile.h"

#include "backend/ScriptedClient.h"

namespace GameCore::Data {
namespace {

struct ProfileTest : ScriptedClient {};

// Keeps the order of the list, because the tests compare sorting as well as content.
std::vector<std::string> IdsOf(const GoldProducts& list) {
    std::vector<std::string> ids;
    for (const GoldProduct& product : list.Products) ids.push_back(product.Id);
    return ids;
}

} // namespace

TEST_F(ProfileTest, IsPublishedOnceWhenFilledAndEndsAtQuit) {
    const auto hear = [this](const std::shared_ptr<Profile>& now) {
        heard.push_back(now ? std::to_string(now->Gold().value()) : "none");
    };
    Profile::Inst().ListenUpdates(hear).AddTo(connections);
    SyncUser("balance { gold: 5 }");
    // The listener isn't told of this second sync, as the profile object stays the same; only its
    // cells change. The bot level 12 is cut to 9, and the one not sent reads 1.
    SyncUser("balance { gold: 6 } botLevelManiac: 12");
    Sync("");
    EXPECT_EQ(profile().Gold().value(), 6);
    EXPECT_EQ(profile().BotLevelSurvivor().value(), 1);
    EXPECT_EQ(profile().BotLevelManiac().value(), 9);
    Run();
    stage.Quit();
    // The first entry already shows 5, so the profile is filled before it is published. Quitting
    // publishes null.
    EXPECT_EQ(heard, (Lines{"5", "none"}));
}

TEST_F(ProfileTest, AChangeOfTheGoldShowsUntilTheNextAnswer) {
    SyncUser("balance { gold: 5 }");
    profile().ChangeGold(-2);
    EXPECT_EQ(profile().Gold().value(), 3);
    // The backend sends the same 5 as before. It must still replace the local 3, so a sync may not
    // be skipped because its value equals the last one received.
    SyncUser("balance { gold: 5 }");
    EXPECT_EQ(profile().Gold().value(), 5);
}

TEST_F(ProfileTest, ShowsTheAccountsRightsAndCounters) {
    Sync(R"(partnerBroken: true user { newbie: true canUnlockForGold: true getDailyBonusForAds: true
        adsWatched: 4 hasSlotTimeRemaining: 9 })");
    for (const ICell<bool>* flag :
         {&profile().PartnerBroken(),
          &profile().IsNewbie(),
          &profile().CanUnlockForGold(),
          &profile().CanGetDailyBonusForAds()})
        EXPECT_TRUE(flag->value());
    EXPECT_EQ(profile().AdsWatched().value(), 4);
    Run(2.5);
    // Only whole seconds count: after 2.5 seconds, 9 has become 7.
    EXPECT_EQ(profile().HasSlotTimeRemaining().value(), 7);
}

TEST_F(ProfileTest, TheSaveFormRestoresWhatTheProfileHeld) {
    // Writes one number into every field under test, so that a single comparison shows from which
    // fill a value comes.
    const auto fill = [](int value) {
        SyncUser(Engine::Format(
            R"(balance {{ gold: {0} }} itemsManiac {{ key: {0} value {{ id: 101 }} }}
            characters {{ key: 1 value {{ level: {0} rating: {0} league: {0} skillLevel: {0} slots: {0} }} }}
            upgrades {{ key: 2 value {{ data: {0} timeLeft: {0} }} }}
            maniacWorkbenches {{ key: 1 value {{ weightLevel: {0} itemId: {0} }} }})",
            value));
        profile().SelectSurvivor(profile().Characters().Get(value));
    };
    fill(3);
    const std::initializer_list<ISerializable*> parts{
        &profile(), &profile().Upgrades(), &profile().ManiacWorkbenches()};
    // All parts have to take their save form before the second fill, which overwrites the live
    // cells with 4. Characters and inventories aren't in the list, yet they must come back as
    // well.
    for (ISerializable* part : parts) part->PrepareBeforeSaving();
    fill(4);
    for (ISerializable* part : parts) part->PrepareAfterLoading();

    const auto& character = profile().Characters().Get(1);
    const auto& upgrade = profile().Upgrades().Get(2);
    const auto& bench = profile().ManiacWorkbenches().Get(1);
    for (const ICell<int>* cell :
         {&profile().Gold(),
          &character.Level(),
          &character.Rating(),
          &character.League(),
          &character.SkillLevel(),
          &character.Slots(),
          &upgrade.Data(),
          &upgrade.TimeLeft(),
          &bench.WeightLevel(),
          &bench.ItemId()})
        EXPECT_EQ(cell->value(), 3);
    // The selection is restored along with the numbers: the second fill had moved it to survivor
    // 4.
    EXPECT_EQ(profile().Characters().SelectedSurvivor().value()->Id(), 3);
    EXPECT_TRUE(profile().InventoryManiac().Get(3).Holds(101));
}

TEST_F(ProfileTest, CountdownsRunFromTheLastSyncAndNotInTheBackground) {
    Sync("time: 1000 user { premiumTimeRemaining: 3 }");
    Run(2.5);
    // Of 2.5 elapsed seconds 2 count, so 3 becomes 1 and the backend time 1000 becomes 1002.
    EXPECT_EQ(profile().PremiumTimeRemaining().value(), 1);
    EXPECT_EQ(TimerInstance::Inst().Timer().value(), 1002);
    EXPECT_EQ(TimerInstance::Inst().TimeSinceLastSync().value(), 2);
    stage.Pause();
    Run(5);
    stage.Resume();
    // The 5 seconds in the background are left out. Had they counted, the 3 seconds of premium
    // would be over by now.
    EXPECT_TRUE(profile().PremiumActive().value());
    Run(2);
    // 2.5 and 2 seconds in the foreground make 4.5, of which 4 count: 3 - 4 = -1. The cell runs
    // below zero instead of stopping there.
    EXPECT_EQ(profile().PremiumTimeRemaining().value(), -1);
    EXPECT_FALSE(profile().PremiumActive().value());

    SyncUser("premiumTimeRemaining: 3");
    EXPECT_EQ(profile().PremiumTimeRemaining().value(), 3);
}

TEST_F(ProfileTest, TheSuperOfferEndsThreeDaysAfterTheFirstSyncOrADamagedRecord) {
    constexpr int threeDays = 259'200;
    // One text is no number at all. The other is the smallest 64-bit integer, which can be read,
    // but subtracting a present time from it would overflow. Both start the offer anew.
    for (const char* damaged : {"soon", "-9223372036854775808"}) {
        preferences.SetText("SuperOfferEndTime", damaged);
        SyncUser("");
        EXPECT_EQ(profile().SuperOfferTimeRemaining().value(), threeDays);
    }
    time.Advance(100);
    SyncUser("");
    // The end time was stored by the sync before, so a further sync goes on counting and doesn't
    // grant another three days.
    EXPECT_EQ(profile().SuperOfferTimeRemaining().value(), threeDays - 100);
}

TEST_F(ProfileTest, KeepsRoubleProductsAndSortsOnlyOffers) {
    Sync(R"(goldPrices [{ id: 'a' price: 9 }, { id: 'b' currency: USD }, { id: 'c' price: 1 }]
            specialOffers [{ id: 'x' price: 9.99 }, { id: 'y' price: 4.99 }, { id: 'z' price: 4.49 }])");
    // A sync that names no products keeps the lists of the one before.
    Sync("");
    // A product without a currency stays and the one in USD is dropped. The order is the
    // backend's, although c is cheaper than a.
    EXPECT_EQ(IdsOf(profile().GoldProducts()), (Lines{"a", "c"}));
    // Offers y and z both cost 4 and some cents and keep the order they were sent in, so 4.99
    // stands before 4.49. Only x with 9.99 moves to the end.
    EXPECT_EQ(IdsOf(profile().SpecialOfferProducts()), (Lines{"y", "z", "x"}));
}

TEST_F(ProfileTest, EquipmentFollowsTheRoleInventoriesAndItemLevels) {
    Configure("items { key: 7 value { weight: 3 } }");
    const std::string equipped = "characters { key: 1 value { items { key: 1 value { id: 7 } } } }";
    SyncUser(equipped + "itemsSurvivor { key: 2 value { id: 7 count: 4 } } itemLevels { key: 7 value: 3 }");
    const auto item = profile().Characters().Get(1).Inventory().Get(1).Object().value();
    // The equipped item carries no count of its own; the 4 comes from slot 2 of the survivors'
    // inventory, which holds the same item id.
    EXPECT_EQ(item->Count().value(), 4);
    EXPECT_TRUE(item->Unlocked().value());
    EXPECT_EQ(item->Config()->weight, 3);

    SyncUser(equipped);
    // The same item object follows the second sync: with the inventory entry and the item level
    // gone, both cells fall to 0.
    EXPECT_EQ(item->Count().value(), 0);
    EXPECT_EQ(item->Level().value(), 0);
    EXPECT_TRUE(profile().InventorySurvivor().Get(2).IsEmpty());
    EXPECT_TRUE(profile().HasItems().value());
    // The survivors' own inventory is empty now, so the item that a character wears is enough for
    // this flag.
    EXPECT_TRUE(profile().HasItemsSurvivor().value());
    EXPECT_FALSE(profile().HasItemsManiac().value());
}

TEST_F(ProfileTest, CharacterFlagsAndAttributesFollowLevelsSilverAndUpgrades) {
    Configure(R"(characterLevels { key: 5 value { silverPrice: 100 } }
        characterSkillLevels [{ key: 1 value { silverPrice: 50 } }, { key: 2 value { silverPrice: 50 } }]
        items { key: 7 value { levels { key: 2 value { unlockSkills: [11, 12] } } } }
        characters { key: 1 value { levels { key: 5 value { attributes { key: 102 value: 10 } } }
            skills [{ key: 1 value { id: 11 type: 1 subType: 102 value: 2 } },
                    { key: 2 value { id: 12 type: 1 subType: 102 value: 3 } }] } })");
    SyncUser("balance { silver: 99 } characters { key: 1 value { level: 5 skillLevel: 1 } }");
    auto& character = profile().Characters().Get(1);
    const auto& stealth = character.GetAttributeCell(CharacterAttributeEnum::SurvivorStealth);
    const auto flags = [&] {
        return std::pair(character.LevelCanBeUpgraded().value(), character.SkillCanBeUpgraded().value());
    };
    // Silver of 99 misses the level price of 100 but covers the skill price of 50.
    EXPECT_EQ(flags(), std::pair(false, true));
    // Level 5 gives 10 and the first skill adds 2. The second skill adds 3 more once it is
    // learned, which makes the 15 below.
    EXPECT_EQ(stealth.value(), 12);
    // Level 2 of item 7 needs the skills 11 and 12, and skill level 1 covers only the first.
    EXPECT_EQ(profile().GetItemLevelCurrentRequirments(7, 2).MissingSkills, std::vector{12});

    SyncUser("balance { silver: 100 } characters { key: 1 value { level: 5 skillLevel: 2 } }");
    // One more silver reaches the level price. Both configured skills are learned, so there is no
    // skill left to buy.
    EXPECT_EQ(flags(), std::pair(true, false));
    EXPECT_EQ(stealth.value(), 15);

    SyncUser("balance { silver: 100 } upgrades { key: 1 value { type: 1 data: 101 } }");
    // The silver still covers the price, so it is the running upgrade that clears the flag. Its
    // data is 101 and not this character's id 1, and it blocks the character all the same.
    EXPECT_EQ(flags(), std::pair(false, false));
    EXPECT_TRUE(character.HasNotification().value());
    character.Visit();
    EXPECT_FALSE(character.HasNotification().value());
    // The visit is written to the preferences, under a key that ends in the character's id.
    EXPECT_TRUE(preferences.Has("Char1"));
    profile().MarkAsPlayedOnce();
    EXPECT_TRUE(character.ItemCanBeCollected().value()); // the daily gift
}

TEST_F(ProfileTest, SelectingAnUnknownSurvivorCreatesALockedOne) {
    Sync("");
    auto& characters = profile().Characters();
    // Character 8 is unknown and leaves the selection null, while selecting survivor 7 in the next
    // line creates an entry for it.
    characters.SelectCharacter(8);
    characters.SelectSurvivor(7);
    EXPECT_EQ(characters.SelectedCharacter().value(), nullptr);
    EXPECT_FALSE(characters.SelectedSurvivor().value()->Unlocked().value());
    EXPECT_EQ(characters.UnlockedCharacters(), std::vector{7});
}

TEST_F(ProfileTest, TheBackendUnlocksAManiac) {
    Configure("characters { key: 101 value { role: 1 } }");
    Sync("");
    auto& maniac = profile().Characters().Get(101);
    profile().SelectManiac(maniac);
    // A locked maniac can be selected; selecting it doesn't count as unlocking it.
    EXPECT_EQ(profile().Characters().SelectedManiac().value(), &maniac);
    EXPECT_FALSE(profile().Characters().HasUnlockedManiac());
    // Being named in a sync unlocks the character, even with an empty value.
    SyncUser("characters { key: 101 value {} }");
    EXPECT_TRUE(profile().Characters().HasUnlockedManiac());
}

TEST_F(ProfileTest, AnotherAccountTakesOverNothingOfTheFormerOne) {
    using ProfileModel::WorkbenchState;
    SyncUser(R"(id: 1 characters [{ key: 1 value { level: 5 } }, { key: 2 value {
            level: 5 rating: 5 league: 5 skillLevel: 5 slots: 5 items { key: 1 value { id: 7 } } } }]
        upgrades [{ key: 1 value { type: 1 data: 2 adsTime: 9 } }, { key: 2 value { type: 5 data: 1 } }]
        survivorWorkbenches [{ key: 1 value { itemId: 7 } }, { key: 2 value { weightLevel: 3 itemId: 7 } }])");
    auto& character = profile().Characters().Get(2);
    const auto& upgrade = profile().Upgrades().GetUpgrade(UpgradeGroup::CharacterUpgradeGroup);
    const auto& bench = profile().SurvivorWorkbenches().Get(2);
    profile().SelectSurvivor(character);
    // With the same account id, whatever the message leaves out is kept.
    SyncUser("id: 1");
    EXPECT_TRUE(character.Unlocked().value() && upgrade.IsReady().value());
    EXPECT_EQ(profile().Characters().SelectedSurvivor().value(), &character);
    EXPECT_EQ(bench.CurrentState().value(), WorkbenchState::Busy);

    // A new account id resets everything the message doesn't name. The references taken above are
    // read again afterwards, so the entries have to be reset in place and not destroyed.
    SyncUser("id: 2 characters { key: 1 value { level: 6 } } survivorWorkbenches { key: 1 value {} }");
    EXPECT_EQ(profile().Characters().Get(1).Level().value(), 6);
    EXPECT_EQ(profile().SurvivorWorkbenches().Slots().value(), 1);
    // Supplies the values of an untouched character, so the comparison needs no defaults written
    // down here.
    const ProfileModel::Character fresh(2, profile());
    for (const auto cell :
         {&ProfileModel::Character::Level,
          &ProfileModel::Character::Rating,
          &ProfileModel::Character::League,
          &ProfileModel::Character::SkillLevel,
          &ProfileModel::Character::Slots})
        EXPECT_EQ((character.*cell)().value(), (fresh.*cell)().value());
    EXPECT_FALSE(character.Unlocked().value());
    // The selected survivor 2 is locked for the new account, so the selection falls back to 1.
    EXPECT_EQ(profile().Characters().SelectedSurvivor().value()->Id(), 1);
    EXPECT_TRUE(character.Inventory().Get(1).IsEmpty());
    EXPECT_FALSE(upgrade.IsReady().value());
    EXPECT_EQ(upgrade.AdsTime().value(), 0);
    EXPECT_EQ(bench.CurrentState().value(), WorkbenchState::Locked);
    EXPECT_EQ(bench.WeightLevel().value(), 0);
}

TEST_F(ProfileTest, SkipPricesAreRoundedUp) {
    Configure("commonProps [{ key: 1 value: 60 }, { key: 10 value: 12 }]");
    SyncUser("upgrades [{ key: 1 value { timeLeft: 3601 } }, { key: 2 value { timeLeft: -5 } }]");
    // At 60 for an hour, 3601 seconds cost 60.02, rounded up to 61. The upgrade whose time is over
    // still costs the minimum of 1.
    EXPECT_EQ(profile().Upgrades().Get(1).SkipPrice().value(), 61);
    EXPECT_EQ(profile().Upgrades().Get(2).SkipPrice().value(), 1);

    const auto forced = ProfileModel::Upgrade::Create(UpgradeType::ItemLevelUpgradeType, 7, 120, 95);
    Run(2);
    // An upgrade made by Create isn't part of a sync and doesn't count down.
    EXPECT_EQ(forced->TimeLeft().value(), 120);
    // 120 seconds cost 2 at 60 an hour, and 95 divided by 12 is 7.9, rounded up to 8.
    EXPECT_EQ(forced->SkipPrice().value(), 2 + 8);
}

TEST_F(ProfileTest, AWorkbenchProducesByTheBackendsClock) {
    Configure(
        R"(items { key: 7 value { creationTime: 2 weight: 3 } } weightLevels { key: 1 value { value: 10 } }
                 newPremium { key: 1 value { craftSpeedBonus: 25 } })");
    const struct {
        int now, premium, count, timeLeft;
        bool producing;
    } cases[] = {
        {950, 0, 0, 170, true}, {1250, 0, 2, 110, true}, {1520, 0, 3, 80, false}, {1100, 9, 1, 80, true}};
    for (const auto& expected : cases) {
        Sync(
            Engine::Format("time: {0} user {{ newPremiumTimeRemaining: {1}", expected.now, expected.premium) +
            " survivorWorkbenches { key: 1 value { weightLevel: 1 itemId: 7 startTime: 1000 created: 2 } } "
            "}");
        const auto& bench = profile().SurvivorWorkbenches().Get(1);
        EXPECT_EQ(bench.ElapsedTimeTotal().value(), expected.now - 1000);
        // A capacity of 10 holds three items of weight 3.
        EXPECT_EQ(bench.MaxCount().value(), 3);
        EXPECT_EQ(bench.Created().value(), 2);
        EXPECT_EQ(bench.ItemsCount().value(), expected.count);
        EXPECT_EQ(bench.TimeLeft().value(), expected.timeLeft);
        EXPECT_EQ(bench.IsProducingItem().value(), expected.producing);
        EXPECT_EQ(profile().SurvivorWorkbenches().HasProducedItems().value(), expected.count > 0);
    }
}

TEST_F(ProfileTest, AWorkshopShowsItsBenchesStatesAndItsGift) {
    using enum ProfileModel::WorkbenchState;
    SyncUser("maniacWorkbenches { key: 1 value {} } upgrades { key: 2 value { type: 5 data: 1 } }");
    auto& workshop = profile().ManiacWorkbenches();
    EXPECT_EQ(workshop.Get(1).CurrentState().value(), Upgrade);
    EXPECT_EQ(workshop.Get(1).CurrentUpgrade().value(), &profile().Upgrades().Get(2));
    EXPECT_EQ(workshop.Get(2).CurrentState().value(), Locked);
    // An empty value clears the upgrade, which frees bench 1.
    SyncUser("upgrades { key: 2 value {} } maniacDailyGift { timeRemaining: 1 items: 101 }");
    EXPECT_EQ(workshop.Get(1).CurrentState().value(), Free);
    EXPECT_EQ(workshop.Slots().value(), 1);
    // Bench 1 is free, but that alone isn't enough: the flag turns true only after item 101 has a
    // level.
    EXPECT_FALSE(workshop.HasEmptyWorkbench().value());
    SyncUser("itemLevels { key: 101 value: 1 }");
    EXPECT_TRUE(workshop.HasEmptyWorkbench().value());

    EXPECT_FALSE(workshop.HasDailyGift().value());
    Run(1.1);
    EXPECT_TRUE(workshop.HasDailyGift().value());
    workshop.GetDailyGift();
    // Asking for the gift sends nothing yet; the request goes out when the button is pressed.
    EXPECT_EQ(PendingPath(), "");
    ports.button();
    EXPECT_EQ(PendingMessage("User.Workshop.GetDailyGift"), "role: true");
}

// The enums of the backend's messages and the model's own WorkbenchState both give their
// enumerators' names, so renaming one changes these texts.
TEST_F(ProfileTest, StatesAreTextsByTheirNames) {
    SyncUser(R"(upgrades [{ key: 1 value { type: 2 } }, { key: 2 value { type: 5 data: 1 } }]
        survivorWorkbenches { key: 1 value {} } dailyQuests { id: 1 state: Rewarded })");
    EXPECT_EQ(profile().Upgrades().Get(1).Type().ToString(), "CharacterSkillUpgradeType");
    EXPECT_EQ(profile().Upgrades().Get(2).Type().ToString(), "WorkbenchWeightUpgradeType");
    EXPECT_EQ(profile().SurvivorWorkbenches().Get(1).CurrentState().ToString(), "Upgrade");
    EXPECT_EQ(profile().DailyQuests().Get(1).State().ToString(), "Rewarded");
}

TEST_F(ProfileTest, ListsActiveOffersByGroup) {
    Configure("specialOffers [{ key: 1 value { group: 3 googleId: 'p' } }, { key: 2 value { group: 1 } }]");
    Sync(R"(specialOffers { id: 'p' } user { dailySpecialOffers [{ key: 1 value { timeRemaining: 50 } },
        { key: 2 value { timeRemaining: 1 } }, { key: 3 value {} }, { key: 4 value { timeRemaining: -1 } }] })");
    auto& offers = profile().DailySpecialOffers();
    EXPECT_TRUE(offers.HasActiveOffers().value());
    // Offer 3 has no configuration and comes first, then group 1, then group 3. A remaining time
    // of 0 still counts as active, -1 doesn't.
    EXPECT_EQ(offers.GetOffers(), (std::vector{&offers.Get(3), &offers.Get(2), &offers.Get(1)}));
    EXPECT_EQ(offers.FreeOffer().value(), &offers.Get(3));
    EXPECT_EQ(offers.GetOffer(1).ProductId(), "p");
    // The shortest positive time counts, so offer 3 with its 0 is passed over.
    EXPECT_EQ(offers.TimeLeft().value(), 1);
    Run(3);
    // Offer 1 still has time left, yet the cell stops at 0 and doesn't go over to it.
    EXPECT_EQ(offers.TimeLeft().value(), 0);
}

TEST_F(ProfileTest, EachSyncUpdatesTheLimitedOffersAndBonuses) {
    Configure("specialOffers { key: 1 value { gold: 5 } }");
    Sync("");
    auto& offers = profile().LimitedSpecialOffers();
    auto& bonuses = profile().DailyBonuses();
    offers.UpdateStream().Listen([this] { heard.push_back("offers"); }).AddTo(connections);
    bonuses.UpdateStream().Listen([this] { heard.push_back("bonuses"); }).AddTo(connections);
    SyncUser("limitedSpecialOffers { key: 1 value { timeRemaining: -1 used: true } } dailyBonuses { id: 1 }");
    // Each stream fires once for the sync, the bonuses before the offers, whatever the order of
    // the fields in the message.
    EXPECT_EQ(heard, (Lines{"bonuses", "offers"}));
    EXPECT_TRUE(offers.GetOffer(1).IsUsed().value());
    EXPECT_FALSE(offers.HasActiveOffers().value());
    EXPECT_EQ(bonuses.GetOffers(), std::vector{&bonuses.GetOffer(1)});
    EXPECT_EQ(bonuses.GetOffer(1).Config()->gold, 5);
}

TEST_F(ProfileTest, TheCurrentBonusIsTheFirstOpenOneOrTheLast) {
    const std::tuple<const char*, int, bool> cases[] = {
        {"dailyBonuses [{ id: 1 used: true }, { id: 2 }, { id: 3 }]", 1, true},
        {"dailyBonuses [{ id: 1 used: true }, { id: 2 used: true }]", 1, false},
        {"", -1, false},
    };
    for (const auto& [ladder, position, open] : cases) {
        SyncUser(ladder);
        const auto& bonuses = profile().DailyBonuses();
        // CurrentOfferId is a position counted from 0, while offer ids start at 1, hence the
        // position + 1 below. The last case shows that a sync without bonuses empties the ladder
        // and gives -1.
        EXPECT_EQ(bonuses.CurrentOfferId(), position);
        EXPECT_EQ(bonuses.CurrentOffer().value(), bonuses.Find(position + 1));
        EXPECT_EQ(bonuses.HasActiveOffers().value(), open);
    }
}

TEST_F(ProfileTest, CollectedDailyQuestsRaiseTheMultiplier) {
    Configure("commonProps [{ key: 26 value: 2 }, { key: 27 value: 3 }]");
    SyncUser(
        "dailyQuests [{ id: 1 state: Completed }, { id: 2 state: Completed }, { id: 3 state: Completed }]");
    for (const int collected : {1, 2, 3}) {
        // Each message names one quest and leaves the others as they were, so the completed ones
        // go down from 3 to 0 one by one.
        SyncUser(Engine::Format("dailyQuests {{ id: {0} state: Rewarded }}", collected));
        EXPECT_EQ(profile().DailyQuests().Multiplier().value(), collected);
        EXPECT_EQ(profile().DailyQuests().CompletedQuests().value(), 3 - collected);
    }
}

} // namespace GameCore::Data
