#include "standin/backend/GameService.h"

#include "config/AdItems.h"
#include "config/DevelopmentConfig.h"
#include "config/Map.h"
#include "engine/core/Files.h"
#include "engine/core/TemporaryFolder.h"
#include "messages/Contents.h"
#include "messages/Encoding.h"
#include "messages/serverProtocol.pb.h"
#include "standin/backend/rules/Inventory.h"

#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>
#include <map>

namespace Standin {
namespace {

using testing::HasSubstr;

template <class Message>
std::string Bytes(const std::string& text) {
    Message message;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message)) << text;
    return Messages::Encode(message);
}

class GameServiceTest : public testing::Test {
protected:
    GameServiceTest() {
        Restart();
        token = SignUp();
    }

    void Restart() {
        service.emplace(LocalBackendSettings{
            file, false, &GameCore::Data::DevelopmentConfig::message(), [this] { return now; }});
    }

    /// Overwrites the name wherever it stands, also inside the account's record.
    void DamageAccount(const std::string& name) {
        service.reset();
        std::string content = Engine::Files::Read(file).value();
        for (std::size_t at = 0; (at = content.find(name, at)) != content.npos;)
            content.replace(at, name.size(), name.size(), '\xA5');
        Engine::Files::Replace(file, content);
    }
    void ExpectDamageNoticed() {
        try {
            Restart();
            ADD_FAILURE() << "Nobody noticed the damage";
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), HasSubstr(file.string() + " are damaged"));
            EXPECT_THAT(error.what(), HasSubstr("Move that file away to start a new account"));
        }
    }

    std::string SignUp() {
        const std::string regToken = Ask("/auth/getRegToken").regtoken();
        return Ask("/auth/create", Bytes<Rest::Auth::Start>("token: '" + regToken + "'")).token();
    }

    Rest::StateMain Ask(std::string_view path, const std::string& data = "") {
        ++timestamp;
        return Repeat(path, data);
    }
    Rest::StateMain Repeat(std::string_view path, const std::string& data) {
        Rest::RequestContainer request;
        request.set_token(token);
        request.set_timestamp(timestamp);
        request.set_data(data);
        return service->Answer(path, Messages::Encode(request));
    }
    Rest::StateUser User() { return Ask("/user/info").user(); }

    void TakeGifts() {
        for (const std::string role : {"role: false", "role: true"})
            Ask("/user/workbench/getDailyGift", Bytes<Rest::User::Workshop::GetDailyGift>(role));
    }
    void WinMatch(int character) {
        const std::string id = std::to_string(character);
        Ask("/newbie/startMatch", Bytes<Rest::Game::StartMatch>("mapId: 1 charId: " + id));
        Ask("/newbie/result", Bytes<Rest::Game::Result>("result { win: true }"));
    }
    /// Uses up all pieces of a kind.
    void UseUp(int item) {
        const std::string use = Bytes<Rest::Server::Game::UseItem>("itemId: " + std::to_string(item));
        while (Ask("/newbie/useItem", use).error() == 0) {
        }
    }
    /// The kinds in the survivors' stock, by cell.
    std::map<int, int> Stock() {
        const Rest::StateUser user = User();
        std::map<int, int> kinds;
        for (const auto& stack : user.itemssurvivor()) kinds[stack.key()] = stack.value().id();
        return kinds;
    }

    Engine::TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "accounts";
    std::int64_t now = 1000LL * Player::SecondsPerDay;
    std::optional<GameService> service;
    std::string token;
    std::uint64_t timestamp = 0;
};

TEST_F(GameServiceTest, ARefusedRequestChangesNothing) {
    using Rest::User;
    using enum Refusal::Code;
    const struct {
        const char* path;
        std::string data;
        Refusal::Code code;
    } cases[] = {
        {"/admin/addCurrency", Bytes<Rest::Admin::AddCurrency>("gold: 5"), Forbidden},
        {"/shop/buySilver", Bytes<Rest::Shop::BuySilver>("id: 6"), CannotAfford},
        {"/shop/buySilver", "\xff\xff", Malformed},
        {"/shop/exchangeSilver", Bytes<Rest::Shop::ExchangeSilver>("count: -500"), Malformed},
        {"/payment", Bytes<Rest::Payment>("bill: 'b' productId: 'unknown'"), NotAvailable},
        {"/user/unlockCharacterSlot", Bytes<User::UnlockCharacterSlot>("id: 1"), Locked},
        {"/user/setItem", Bytes<User::SetItem>("char: 1 slot: 1 item: 103"), NotAvailable},
        {"/user/setItem", Bytes<User::SetItem>("char: 1 slot: 4 item: 1"), Locked},
        {"/user/moveItem", Bytes<User::MoveItem>("slotBegin: 1 charEnd: 100 slotEnd: 9"), Malformed},
        {"/user/upgrade", Bytes<User::Upgrade>("type: CharacterLevelUpgradeType data: 2"), Locked},
        {"/user/upgrade", Bytes<User::Upgrade>("type: CharacterSkillUpgradeType data: 1"), Locked},
        {"/user/upgrade",
         Bytes<User::Upgrade>("operation: Complete type: ItemLevelUpgradeType data: 1"),
         NoSuchUpgrade},
        {"/user/workbench/buildItem", Bytes<User::Workshop::BuildItem>("workbenchId: 3 itemId: 1"), Locked},
        {"/user/workbench/buildItem", Bytes<User::Workshop::BuildItem>("workbenchId: 1 itemId: 17"), Locked},
        {"/user/saveName", Bytes<User::SaveName>("name: 'Player2'"), NameTaken}, // the next account's
        {"/user/completeDailyQuest", Bytes<User::DailyQuests::CompleteForAds>("id: 5"), NotAvailable},
        {"/user/completeStoryQuest", Bytes<User::DailyQuests::CompleteForAds>("id: 2"), NotAvailable},
        {"/user/dailyQuests/collectReward", Bytes<User::DailyQuests::CollectReward>("id: 1"), NotAvailable},
        {"/user/storyQuests/collectReward", "", NotAvailable},
        {"/user/getBonusReward", "", NotAvailable},
        {"/newbie/startMatch", Bytes<Rest::Game::StartMatch>("mapId: 2 charId: 1"), Locked},
        {"/newbie/result", Bytes<Rest::Game::Result>("result { silver: 900 }"), NotAvailable},
        {"/auth/create", Bytes<Rest::Auth::Start>("token: 'made up'"), InvalidRegToken},
        {"/auth/login", Bytes<Rest::Auth::Login>("deviceId: 'device'"), UnknownSignIn},
    };
    const Rest::StateUser before = this->User();
    for (const auto& each : cases) {
        EXPECT_EQ(Ask(each.path, each.data).error(), each.code) << each.path;
        EXPECT_TRUE(Messages::Equal(this->User(), before)) << each.path;
    }
    EXPECT_EQ(service->Answer("/main", "\xff").error(), Malformed);
}

TEST_F(GameServiceTest, AnyDamagedPageIsNoticedAtTheStartAndMovingTheFileAwayHelps) {
    constexpr std::size_t PageSize = 4096;
    service.reset();
    const std::string sound = Engine::Files::Read(file).value();
    for (std::size_t page = 0; page < sound.size(); page += PageSize) {
        std::string damaged = sound;
        damaged.replace(page, PageSize, PageSize, '\xA5');
        Engine::Files::Replace(file, damaged);
        ExpectDamageNoticed();
    }
    std::filesystem::rename(file, folder.path / "away");
    Restart();
    token = SignUp();
    EXPECT_EQ(User().id(), 1);
}

TEST_F(GameServiceTest, OnlyDamageInTheAccountThatSignedInLastPreventsTheStart) {
    token = SignUp();
    DamageAccount("player1");
    Restart();
    EXPECT_EQ(User().name(), "player2");
    DamageAccount("player2");
    ExpectDamageNoticed();
}

TEST_F(GameServiceTest, ARepetitionGetsItsFirstOutcomeAlsoAfterARestart) {
    const std::string pack = Bytes<Rest::Shop::BuySilver>("id: 1");
    Ask("/shop/buySilver", pack);
    Restart();
    now += 5;
    const Rest::StateMain again = Repeat("/shop/buySilver", pack);
    EXPECT_EQ(again.user().balance().gold(), 80);
    EXPECT_EQ(again.time(), now);

    const std::string payment = Bytes<Rest::Payment>("bill: 'b' productId: 'gold_100'");
    Ask("/payment", payment);
    EXPECT_TRUE(Ask("/payment", payment).payresult().success());
    EXPECT_EQ(User().balance().gold(), 80 + 150);
}

TEST_F(GameServiceTest, NamesAreUniqueAndTokensAreNotStored) {
    EXPECT_EQ(Ask("/user/saveName", Bytes<Rest::User::SaveName>("name: 'Ada'")).user().name(), "Ada");
    const std::string first = std::exchange(token, SignUp());
    EXPECT_EQ(Ask("/user/saveName", Bytes<Rest::User::SaveName>("name: 'ADA'")).error(), Refusal::NameTaken);
    service.reset();
    const std::string content = Engine::Files::Read(file).value();
    EXPECT_NE(content.find("Ada"), content.npos);
    EXPECT_EQ(content.find(first), content.npos);
}

TEST_F(GameServiceTest, AnUpgradeCompletesOnlyWhenItsTimeIsOver) {
    const std::string target = "type: CharacterLevelUpgradeType data: 1";
    EXPECT_EQ(Ask("/user/upgrade", Bytes<Rest::User::Upgrade>(target)).user().balance().silver(), 1900);
    for (const std::string again : {"operation: Start ", "operation: ForceComplete "}) {
        const std::string request = Bytes<Rest::User::Upgrade>(again + target);
        EXPECT_EQ(Ask("/user/upgrade", request).error(), Refusal::UpgradeRunning) << again;
    }
    const std::string complete = Bytes<Rest::User::Upgrade>("operation: Complete " + target);
    now += 59;
    EXPECT_EQ(Ask("/user/upgrade", complete).error(), Refusal::UpgradeNotReady);
    now += 1;
    const Rest::StateUser user = Ask("/user/upgrade", complete).user();
    EXPECT_EQ(Lookup(user.characters(), 1).level(), 2);
    EXPECT_EQ(Lookup(user.upgrades(), 1).data(), 0);
}

TEST_F(GameServiceTest, AnUpgradeWhoseTimeIsOverCostsNothingToSpeedUp) {
    const std::string target = "type: CharacterLevelUpgradeType data: 1";
    const int gold = Ask("/user/upgrade", Bytes<Rest::User::Upgrade>(target)).user().balance().gold();
    now += 60;
    const std::string speedUp = Bytes<Rest::User::Upgrade>("operation: SpeedUp " + target);
    const Rest::StateUser user = Ask("/user/upgrade", speedUp).user();
    EXPECT_EQ(Lookup(user.characters(), 1).level(), 2);
    EXPECT_EQ(user.balance().gold(), gold);
}

TEST_F(GameServiceTest, TimeGoesOnWhereItWasWhenTheSystemsClockIsSetBack) {
    const std::string target = "type: CharacterLevelUpgradeType data: 1";
    const std::int64_t start = Ask("/user/upgrade", Bytes<Rest::User::Upgrade>(target)).time();
    now -= 3 * Player::SecondsPerDay;
    EXPECT_EQ(Ask("/user/info").time(), start);
    now += 20;
    Restart();
    EXPECT_EQ(Lookup(User().upgrades(), 1).timeleft(), 40);
    now += 40;
    EXPECT_EQ(Ask("/user/upgrade", Bytes<Rest::User::Upgrade>("operation: Complete " + target)).error(), 0);
}

TEST_F(GameServiceTest, ExperienceEndsWithTheHighestLevel) {
    service->WithAccount(User().id(), [](Player& player) { player.user.set_isadmin(true); });
    for (int i = 0; i < 2; ++i) {
        const Rest::StateUser user =
            Ask("/admin/addCurrency", Bytes<Rest::Admin::AddCurrency>("exp: 10000000")).user();
        EXPECT_EQ(user.level(), 100);
        EXPECT_EQ(user.experience(), 20'000);
    }
}

TEST_F(GameServiceTest, ACriticalHitUsesUpTheMassacrePotionIfItHadASlot) {
    const auto isLeftAfterMatch = [this](const std::string& stat) {
        Ask("/newbie/startMatch", Bytes<Rest::Game::StartMatch>("mapId: 1 charId: 101"));
        const std::string counter = "statsCounter { key: " + stat + " value: 1 }";
        return Ask("/newbie/result", Bytes<Rest::Game::Result>("result { " + counter + " }"))
            .user()
            .massacrepotion();
    };
    const std::string hit = "101", criticalHit = "109";
    Ask("/user/getMassacrePotion");
    EXPECT_TRUE(isLeftAfterMatch(hit));
    Ask("/user/setItem", Bytes<Rest::User::SetItem>("char: 101 slot: 3 item: 110"));
    EXPECT_TRUE(isLeftAfterMatch(criticalHit));
    Ask("/user/setItem", Bytes<Rest::User::SetItem>("char: 101 slot: 3 item: 0"));
    EXPECT_FALSE(isLeftAfterMatch(criticalHit));
}

TEST_F(GameServiceTest, ANewDayRenewsQuestsAndBonusAndYesterdaySetsTheMultiplier) {
    for (const std::string id : {"id: 1", "id: 2", "id: 3"}) {
        Ask("/user/completeDailyQuest", Bytes<Rest::User::DailyQuests::CompleteForAds>(id));
        Ask("/user/dailyQuests/collectReward", Bytes<Rest::User::DailyQuests::CollectReward>(id));
    }
    EXPECT_EQ(Ask("/shop/getDailyOffer").user().balance().silver(), 2200);
    EXPECT_EQ(Ask("/shop/getDailyOffer").error(), Refusal::NotAvailable);

    now += Player::SecondsPerDay;
    const Rest::StateUser user = Ask("/shop/getDailyOffer").user();
    EXPECT_EQ(user.balance().silver(), 2600);
    EXPECT_EQ(user.dailyquestsmultiplier(), 2);
    EXPECT_EQ(user.dailyquests(0).state(), Rest::StateDailyQuest::NotCompleted);
}

TEST_F(GameServiceTest, TheBotsGrowNoBetterThanTheirBestLevel) {
    const auto play = [this](const std::string& character, const std::string& result) {
        Ask("/newbie/startMatch", Bytes<Rest::Game::StartMatch>("mapId: 1 charId: " + character));
        return Ask("/newbie/result", Bytes<Rest::Game::Result>("result { " + result + " }")).user();
    };
    service->WithAccount(User().id(), [](Player& player) { player.UnlockCharacter(101); });
    for (int level = 2; level <= 9; ++level) EXPECT_EQ(play("1", "win: true").botlevelsurvivor(), level);
    EXPECT_EQ(play("1", "win: true").botlevelsurvivor(), 9);
    for (const int level : {2, 3, 3}) EXPECT_EQ(play("101", "win: true").botlevelmaniac(), level);
    EXPECT_EQ(play("101", "win: false").botlevelmaniac(), 2);
}

TEST_F(GameServiceTest, GiftsAndWinsUnlockEveryItemExceptThoseForAds) {
    for (int day = 0; day < 60; ++day, now += Player::SecondsPerDay) {
        if (day % 30 == 0) Ask("/payment", Bytes<Rest::Payment>("productId: 'premium_month'"));
        TakeGifts();
        WinMatch(day % 2 == 0 ? 1 : 101);
    }
    const Rest::StateUser user = User();
    for (const auto& item : GameCore::Data::DevelopmentConfig::message().items()) {
        const bool isUnlocked = Messages::Find(user.itemlevels(), item.key());
        EXPECT_NE(isUnlocked, GameCore::Data::AdItems::Contains(item.key())) << item.key();
    }
}

TEST_F(GameServiceTest, GiftsAndRewardsFitIntoTheStock) {
    for (int day = 0; day < 30; ++day, now += Player::SecondsPerDay) {
        TakeGifts();
        WinMatch(1);
        ASSERT_LE(Stock().rbegin()->first, 12) << "on day " << day;
    }
    EXPECT_EQ(Stock().size(), 12u);
}

TEST_F(GameServiceTest, WhatDoesNotFitIntoTheStockWaitsForTheNextFreeCell) {
    service->WithAccount(User().id(), [](Player& player) {
        player.user.clear_itemssurvivor();
        for (int item = 1; item <= 13; ++item) Inventory::Add(player, item, 1);
        Inventory::Add(player, 15, 1);
    });
    UseUp(5);
    EXPECT_EQ(Stock()[5], 13);
    service->WithAccount(User().id(), [](Player& player) { Inventory::Add(player, 16, 1); });
    UseUp(7);
    EXPECT_EQ(Stock()[7], 15);
    UseUp(9);
    EXPECT_EQ(Stock()[9], 16);
}

TEST_F(GameServiceTest, AWorkbenchStartsNoKindThatTheStockWillHaveNoCellFor) {
    service->WithAccount(User().id(), [](Player& player) {
        player.user.clear_itemssurvivor();
        for (int item = 1; item <= 10; ++item) Inventory::Add(player, item, 1);
        for (int item = 11; item <= 13; ++item) Messages::Set(*player.user.mutable_itemlevels(), item, 1);
    });
    const auto build = [this](int bench, int item) {
        const std::string ids = "workbenchId: " + std::to_string(bench) + " itemId: " + std::to_string(item);
        return Ask("/user/workbench/buildItem", Bytes<Rest::User::Workshop::BuildItem>(ids)).error();
    };
    EXPECT_EQ(build(1, 11), 0);
    EXPECT_EQ(build(2, 12), 0);
    EXPECT_EQ(build(2, 13), Refusal::NotAvailable);
    EXPECT_EQ(build(2, 10), 0) << "a kind in the stock";
    EXPECT_EQ(build(2, 11), 0) << "a kind on the other workbench";
    EXPECT_EQ(build(102, 103), 0) << "the maniacs have their own stock";
    EXPECT_EQ(build(1, 13), 0);
}

TEST_F(GameServiceTest, GiftsAndRewardsLeaveACellForWhatAWorkbenchMakes) {
    service->WithAccount(User().id(), [](Player& player) {
        player.user.clear_itemssurvivor();
        for (int item = 1; item <= 12; ++item) Inventory::Add(player, item, 1);
    });
    for (int item = 1; item <= 12; ++item) {
        UseUp(item);
        const std::string ids = "workbenchId: 1 itemId: " + std::to_string(item);
        Ask("/user/workbench/buildItem", Bytes<Rest::User::Workshop::BuildItem>(ids));
        WinMatch(1);
        TakeGifts();
        now += Player::SecondsPerDay;
        Ask("/user/workbench/collectItem", Bytes<Rest::User::Workshop::CollectItem>("workbenchId: 1"));
        ASSERT_EQ(Stock()[item], item);
    }
}

TEST_F(GameServiceTest, TheStoryUnlocksEveryMapAndEveryCharacterThatIsNotForSale) {
    service->WithAccount(User().id(), [](Player& player) { player.user.set_isadmin(true); });
    while (User().storyquests_size() > 0) {
        const Rest::StateUser user = User();
        for (const auto& quest : user.storyquests()) {
            const std::string id = "id: " + std::to_string(quest.id());
            Ask("/admin/skipQuest", Bytes<Rest::Admin::SkipQuest>(id + " story: true"));
            Ask("/user/storyQuests/collectReward", Bytes<Rest::User::DailyQuests::CollectReward>(id));
        }
        ASSERT_EQ(Ask("/user/storyQuests/collectReward").error(), 0);
    }
    EXPECT_EQ(User().unlockedmaps(), GameCore::Data::Maps::Count);
    EXPECT_EQ(User().characters_size(), 7);
}

} // namespace
} // namespace Standin
