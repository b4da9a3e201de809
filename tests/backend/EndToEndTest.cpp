/*
 * Runs the real client against the local backend and compares what arrives in the profile and in
 * the stored account. PlayRound is the common script: it leaves to its caller how a call is made
 * and awaited, so the same round serves for a quiet network and for one with faults.
 * ExpectTheRoundsResults holds the numbers that this round must lead to, so a change in one
 * requires a change in the other. The remaining tests cover signing in, expired sessions, a full
 * disk and damaged answers.
 */
#include "backend/Installation.h"
#include "backend/RefuseWith.h"
#include "engine/core/Random.h"
#include "messages/Encoding.h"
#include "messages/serverProtocol.pb.h"
#include "standin/backend/FullDisk.h"

#include <gmock/gmock.h>
#include <set>

namespace GameCore {
namespace {

namespace Rest = Net::Rest;
using Fault = Engine::FaultyHttp::Fault;
using testing::ElementsAre;

// The 5 gold set here is the +5 for the match in ExpectTheRoundsResults.
Rest::Server::Game::Result::MatchResult EscapeResult() {
    Rest::Server::Game::Result::MatchResult result;
    result.set_win(true);
    result.set_gold(5);
    result.set_silver(500);
    result.set_bonuspercents(10);
    Messages::Add(*result.mutable_stats(), 5, 500);
    Messages::Add(*result.mutable_statscounter(), 5, 1);
    return result;
}

Rest::Payment PaymentFor(const std::string& product) {
    Rest::Payment payment;
    payment.set_productid(product);
    // The bill contains the product's name, so the round's two payments carry different bills.
    payment.set_bill("bill for " + product);
    return payment;
}

/// One round through each area of the meta-game. `perform` makes a call, and waits for its effect.
void PlayRound(Installation& game, const std::function<void(const std::function<void()>&)>& perform) {
    using enum Data::UpgradeOperation;
    using enum Data::UpgradeType;
    // The order matters, because later calls use what earlier ones brought: currency to spend, an
    // unlocked workbench, a started upgrade, a match to report.
    Rest::RestClient& client = game.client();
    Data::Profile& profile = game.profile();
    Rest::Server::Game::UseItem grenade;
    grenade.set_itemid(2);

    perform([&] { client.CallSaveName("Ada"); });
    perform([&] { client.CallPaymentProcess(PaymentFor("gold_100")); });
    perform([&] { client.CallBuySilver(1); });
    perform([&] { client.CallExchangeSilver(250, {}); });
    perform([&] { client.CallGetDailyOffer(); });
    perform([&] { client.CallUnlockWorkbench(Data::Role::Maniac); });
    perform([&] { client.CallBuildItem(1, 4); });
    perform([&] { client.CallUpgrades(Start, CharacterLevelUpgradeType, 1, {}); });
    perform([&] { client.CallUpgrades(Start, WorkbenchWeightUpgradeType, 2, {}); });
    perform([&] { client.CallUpgrades(SpeedUp, WorkbenchWeightUpgradeType, 2, {}); });
    // Lets 45 minutes pass for the character's upgrade, which is then completed normally. The
    // workbench's upgrade was already sped up above.
    game.now += 45 * 60;
    perform([&] { client.CallUpgrades(Complete, CharacterLevelUpgradeType, 1, {}); });
    perform([&] { client.CallCollectAllItems(Data::Role::Survivor); });
    perform([&] { client.CallSetItem(1, 1, 12); });
    // Moves the content of cell 1 to cell 9, where the results expect to find item 1.
    perform([&] {
        profile.RequestMoveItem(
            Data::Role::Survivor, &profile.InventorySurvivor().Get(1), &profile.InventorySurvivor().Get(9));
    });
    perform([&] { client.CallNewbieStartMatch(1, {{profile.UserId().value(), 1}}, {}); });
    perform([&] { client.CallNewbieUseItem(grenade); });
    perform([&] { client.CallNewbieMatchResult({EscapeResult()}, {}); });
    perform([&] { client.CallGetBonusReward({}); });
    perform([&] { client.CallCollectStoryQuestReward(1, {}); });
    perform([&] { client.CallCollectDailyQuestReward(6, {}); });
    perform([&] { client.CallGetDailyGift(Data::Role::Maniac); });
    perform([&] { client.CallPaymentProcess(PaymentFor("premium_month")); });
    perform([&] { client.CallCollectPremiumReward(); });
}

void PlayQuietRound(Installation& game) {
    game.SignIn();
    // Waits after each call, so that the next one already finds its effect in the profile.
    PlayRound(game, [&](const auto& call) {
        call();
        game.Settle();
    });
}

// The sums come to 464 gold and 5,820 silver. They are written as separate terms so that a
// difference points to the step which caused it.
void ExpectTheRoundsResults(Data::Profile& profile) {
    EXPECT_EQ(profile.UserName().value(), "Ada");
    // Bought, spent in the shop, workbench, speed-up, match, two levels, quest, premium.
    EXPECT_EQ(profile.Gold().value(), 100 + 150 - 23 - 100 - 4 + 5 + 4 + 2 + 330);
    // Bought, daily bonus, upgrades, match with the ad's bonus, two levels, quest.
    EXPECT_EQ(profile.Silver().value(), 2000 + 2250 + 200 - 300 + 825 + 545 + 300);
    EXPECT_EQ(profile.Level().value(), 3);
    EXPECT_EQ(profile.Characters().Get(1).Level().value(), 2);
    EXPECT_EQ(profile.Characters().Get(1).Rating().value(), 3);
    EXPECT_TRUE(profile.Characters().Get(1).Inventory().Get(1).Holds(12));
    EXPECT_TRUE(profile.InventorySurvivor().Get(9).Holds(1));
    EXPECT_EQ(profile.ItemsLinks().Get(4).Count().value(), 5 + 2);
    // The missing one is the grenade used in the match.
    EXPECT_EQ(profile.ItemsLinks().Get(2).Count().value(), 3 - 1);
    EXPECT_EQ(profile.SurvivorWorkbenches().Get(2).WeightLevel().value(), 2);
    EXPECT_TRUE(profile.ManiacWorkbenches().Get(103).Unlocked().value());
    EXPECT_FALSE(profile.ManiacWorkbenches().HasDailyGift().value());
    EXPECT_TRUE(profile.NewPremiumActive().value());
}

void ExpectNoTokenInTheLog(Installation& game) {
    // Takes the tokens that are valid at the end of the test and looks for both in each entry of
    // the log.
    const Rest::Credentials& credentials = game.client().credentials();
    for (const std::string& token : {credentials.authToken().value(), credentials.regToken().value()}) {
        for (const auto& entry : game.log.entries())
            EXPECT_THAT(entry.text, testing::Not(testing::HasSubstr(token)));
    }
}

TEST(EndToEnd, FirstStartRestartAndReset) {
    Installation game;
    game.SignIn();
    EXPECT_THAT(
        game.TakePaths(), ElementsAre("/api/v2/auth/getRegToken", "/api/v2/auth/create", "/api/v2/main"));
    const std::int64_t id = game.profile().UserId().value();

    // Starts the client anew on the same installation, so what it stored before is still there.
    game.Launch();
    std::size_t answerSize = 0;
    game.http.script = [&](const auto&) {
        // This fault damages nothing. Its callback merely notes the size of the answer.
        return Fault{true, [&](auto& response) { answerSize = response.body.size(); }};
    };
    game.SignIn();
    // The stored credentials make registration unnecessary, so a single request is left of the
    // three.
    EXPECT_THAT(game.TakePaths(), ElementsAre("/api/v2/main"));
    EXPECT_LT(answerSize, 2000u) << "the configuration comes from the cache";
    EXPECT_TRUE(Data::Config::Inst().loaded());
    EXPECT_EQ(game.profile().UserId().value(), id);

    game.client().CallAuthReset();
    game.Settle();
    game.Launch();
    game.SignIn();
    // After the reset, signing in has to create another account.
    EXPECT_NE(game.profile().UserId().value(), id);
}

TEST(EndToEnd, TheLocalBackendEchoesTheDomainProbe) {
    Installation game;
    // The space and the ampersand need escaping in a form. Unescaped, the value would end at the
    // ampersand.
    const auto response = game.http.Send(Engine::HttpRequest::PostForm(
        game.backend.url() + "/api/domain/checkPost", {{"testField", "a b&c"}}));
    // The answer has to be there at the first poll, as nothing here waits for it.
    ASSERT_TRUE(response->Poll());
    EXPECT_EQ(response->response().body, "a b&c");
}

TEST(EndToEnd, ARoundThroughTheMetaGameReachesTheProfileAndLogsNoToken) {
    Installation game;
    PlayQuietRound(game);
    ExpectTheRoundsResults(game.profile());
    ExpectNoTokenInTheLog(game);
}

TEST(EndToEnd, TheCallsOutsideTheRoundReachTheProfile) {
    using enum Data::UpgradeOperation;
    using enum Data::UpgradeType;
    Installation game;
    game.SignIn();
    // Prepares the account on the backend's side: admin rights for the admin calls, gold to
    // convert, and level 9, from which one step leads to 10.
    game.backend.game().WithAccount(1, [](Standin::Player& player) {
        player.user.set_isadmin(true);
        player.user.set_convertgold(1000);
        player.Character(1).set_level(9);
    });
    Rest::RestClient& client = game.client();
    Data::Profile& profile = game.profile();
    const auto& runner = profile.Characters().Get(1);
    auto& benches = profile.SurvivorWorkbenches();
    // These two only prepare the first checks. They are settled together with the first call
    // below.
    client.CallBuildItem(1, 1);
    client.CallUpgrades(Start, ItemLevelUpgradeType, 2, {});

    // Each call changes the cell to the value.
    const auto expectChange = [&](const Rest::Request& call, const auto& cell, auto value) {
        SCOPED_TRACE(call->call().uri);
        // The call has been made but not yet settled, so the old value must still be there. This
        // proves that the change comes from the answer and wasn't true beforehand.
        EXPECT_NE(cell.value(), value);
        game.Settle();
        EXPECT_EQ(cell.value(), value);
    };
    expectChange(
        client.CallUpgrades(SpeedUpAds, ItemLevelUpgradeType, 2, {}), profile.GetItemLevelCell(2), 2);
    expectChange(
        client.CallUpgrades(ForceComplete, ItemLevelUpgradeType, 4, {}), profile.GetItemLevelCell(4), 2);
    // 100 gold less the 2 spent before, plus the 1,000 set above, makes 1,098.
    expectChange(client.CallUserConvert(), profile.Gold(), 100 - 2 + 1000);
    expectChange(client.CallBuildItemForAds(1), benches.Get(1).ItemsCount(), 1);
    expectChange(client.CallCollectItem(1), profile.ItemsLinks().Get(1).Count(), 5 + 1);
    // From here on item 1 belongs to bench 2, which is why the skipped time below is checked
    // there.
    expectChange(client.CallWorkbenchMoveItem(1, 2), benches.Get(2).ItemId(), 1);
    expectChange(client.CallAdminSkipTime(1200), benches.Get(2).ItemsCount(), 2);
    expectChange(client.CallGetGoldenLockpick(), profile.GoldenLockpick(), true);
    expectChange(client.CallGetMassacrePotion(), profile.MassacrePotion(), true);
    expectChange(client.CallGetBonus(), profile.DailyBonuses().Get(1).IsUsed(), true);
    expectChange(client.CallBuyPremium(1), profile.PremiumActive(), true);
    expectChange(client.CallCompleteDailyQuestForAds(1), profile.DailyQuests().Get(1).Completed(), 1);
    expectChange(client.CallCompleteStoryQuestForAds(3), profile.StoryQuests().Get(3).Completed(), 1);
    expectChange(client.CallAdminSkipQuest(2, true), profile.StoryQuests().Get(2).Completed(), 1);
    expectChange(client.CallAdminLevelUp(1), runner.Level(), 10);
    expectChange(client.CallUnlockCharacterSlot(1), runner.Slots(), 4);
    expectChange(client.CallAdminUpgradeSkill(1), runner.SkillLevel(), 1);
    expectChange(client.CallAdminResetSkill(1), runner.SkillLevel(), 0);
    // Has to follow the level-up: it takes the character from 10 back to 1, whereas at level 1
    // there would be no change to see.
    expectChange(client.CallAdminResetLevel(1), runner.Level(), 1);
    expectChange(client.CallAdminRankUp(1), runner.Rating(), 2);
    expectChange(client.CallAdminRankDown(1), runner.Rating(), 1);
    expectChange(client.CallAdminAddCurrency(0, 0, 7, 0), profile.Exp(), 7);
    expectChange(client.CallAdminUseOffer(300), profile.NoAds(), true);
    // Comes after the collecting above, since it empties the stock that was checked there.
    expectChange(client.CallAdminClearInventory(), profile.ItemsLinks().Get(1).Count(), 0);
    expectChange(client.CallAdminUnlockAll(), profile.UnlockedMaps(), 3);
}

// Plays the same round once per kind of fault, hitting every call of it, and demands the same
// stored account as after a round without faults. A lost call would leave something out, and one
// that was carried out twice would show up as a surplus.
TEST(EndToEnd, NothingIsLostOrDoubledWhenEveryRequestMeetsAFault) {
    // The match makes these calls by itself, so that no player can repeat them.
    const std::set<std::string> automatic{"/newbie/useItem", "/newbie/result"};
    const struct {
        const char* name;
        Fault fault;
        int attempts;       // that fail in a row
        bool playerRetries; // the client reports a failure, and doesn't resend by itself
    } cases[] = {
        {"refusal", Fault::Refuse(), 3, false},
        {"delay", Fault::Delay(4), 1, false},
        {"hang", Fault::Hang(), 3, false},
        {"cut off", Fault::CutOff(), 3, false},
        {"502", Fault::Reply(502), 1, true},
        {"502 afterwards", Fault::LoseAnswer(502), 1, false},
        {"503", Fault::Reply(503), 1, false},
        {"504 afterwards", Fault::LoseAnswer(504), 1, false},
        {"500 afterwards", Fault::LoseAnswer(500), 1, false},
        {"empty body", Fault::LoseAnswer(200), 1, false},
        {"broken body", {true, [](auto& response) { response.body = "\xff"; }}, 1, false},
        {"expired session", RefuseWith(400), 1, false},
        {"inner code", RefuseWith(500), 1, true},
    };
    // The reference comes from a real round, so it needn't be updated when the format of the
    // account changes.
    const std::string expected = [] {
        Installation game;
        PlayQuietRound(game);
        return game.StoredAccount();
    }();

    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        Installation game;
        game.SignIn();
        int faultsLeft = 0;
        std::string path;
        game.http.script = [&](const auto& request) {
            // Keeps the path of the latest request, without the common start of the address, for
            // the comparison with the automatic calls.
            path = request.url.substr(game.client().settings().apiUrl().size());
            // With three attempts the first three requests are hit and the fourth goes through.
            // Below zero the counter has no effect, and it is set anew for each call.
            return faultsLeft-- > 0 ? each.fault : Fault{};
        };
        PlayRound(game, [&](const auto& call) {
            faultsLeft = each.attempts;
            call();
            // Gives the client time to resend by itself before the test decides whether the player
            // has to.
            game.Settle(30);
            // Any faults left over must not hit the repetition or the reload.
            faultsLeft = 0;
            // Stands for a player who tries again. It has to come before the reload, whose request
            // would overwrite the path.
            if (each.playerRetries && !automatic.contains(path)) call();
            // Loads the account again, so that the next step starts from what the backend really
            // holds.
            game.client().CallUserInfo();
            game.Settle();
        });
        // Compares the backend's side, where a doubled call would show even if the profile looked
        // right.
        EXPECT_EQ(game.StoredAccount(), expected);
        ExpectTheRoundsResults(game.profile());
        ExpectNoTokenInTheLog(game);
    }
}

// Three requests in a row fail, beginning with the first, second or third. If one has gone through
// before, numbers 2 to 4 fail and the fifth succeeds.
TEST(EndToEnd, SignInSurvivesALostConnectionAtEachOfItsRequests) {
    for (const Fault& fault : {Fault::Refuse(), Fault::Hang(), Fault::CutOff(), Fault::Reply(502)}) {
        for (int first = 0; first < 3; ++first) {
            Installation game;
            int number = 0;
            game.http.script = [&](const auto&) {
                return ++number > first && number <= first + 3 ? fault : Fault{};
            };
            game.client().CallAuthCreate();
            game.Settle(30);
            ASSERT_TRUE(Data::Profile::Inst().value()) << first;
            // A new backend gives its first account the id 1. If a repeated request had created
            // another account, the id would be higher.
            EXPECT_EQ(game.profile().UserId().value(), 1) << "no second account";
        }
    }
}

TEST(EndToEnd, AnExpiredSessionCostsNeitherTheAccountNorAMatchsRewards) {
    Installation game;
    game.SignIn();
    game.client().CallAuthSave("ann");
    game.client().CallNewbieStartMatch(1, {{game.profile().UserId().value(), 1}}, {});
    game.Settle();
    const int gold = game.profile().Gold().value();

    // Spoils the token on the client alone, while the match is still open on the backend. Both
    // calls below are made with it.
    game.client().credentials().authToken("expired");
    game.client().CallNewbieMatchResult({EscapeResult()}, {});
    game.client().CallUserInfo();
    game.Settle();
    EXPECT_EQ(game.profile().UserId().value(), 1);
    // More gold than before shows that the result was still credited once the session had been
    // renewed.
    EXPECT_GT(game.profile().Gold().value(), gold);
}

TEST(EndToEnd, AMatchsRewardsWaitUntilTheDiskHasRoom) {
    Installation game;
    game.SignIn();
    game.client().CallNewbieStartMatch(1, {{game.profile().UserId().value(), 1}}, {});
    game.Settle();
    // Discards what was recorded so far, so that the list checked below begins with the match's
    // result.
    game.ports.Take();

    // The optional allows the full disk to end in the middle of the test, when the script resets
    // it.
    std::optional<Standin::FullDisk> disk(std::in_place);
    int attempts = 0;
    game.http.script = [&](const auto&) {
        // The first two requests meet the full disk, and the third finds room. That is why exactly
        // two reports are expected below.
        if (++attempts == 3) disk.reset();
        return Fault{};
    };
    game.client().CallNewbieMatchResult({EscapeResult()}, {});
    game.Settle(8);
    EXPECT_THAT(game.ports.Take(), ElementsAre("full disk", "full disk"));
    EXPECT_EQ(game.profile().Characters().Get(1).Rating().value(), 1 + 2);
}

TEST(EndToEnd, RandomAndTruncatedAnswersLeaveTheClientWorking) {
    Installation game;
    game.SignIn();
    // The fixed seed damages the answers in the same way on every run.
    Engine::Random random(3);
    const auto damage = [&](Engine::HttpResponse& response) {
        const auto anywhere = [&] { return random.Next(static_cast<int>(response.body.size())); };
        // Overwrites up to three bytes, which may also hit the same place twice or leave a byte as
        // it was.
        for (int flips = random.Next(4); flips > 0; --flips)
            response.body[anywhere()] = static_cast<char>(random.Next(256));
        // One answer in three is also cut off at a random place, so it loses at least its last
        // byte.
        if (random.Next(3) == 0) response.body.resize(anywhere());
    };
    game.http.script = [&](const auto&) { return Fault{true, damage}; };
    for (int i = 0; i < 300; ++i) game.client().CallUserInfo();
    game.Settle();

    // With the faults gone, an ordinary purchase shows that the client still sends, reads and
    // applies answers.
    game.http.script = nullptr;
    game.client().CallBuySilver(1);
    game.Settle();
    EXPECT_EQ(game.profile().Silver().value(), 4000);
}

} // namespace
} // namespace GameCore
