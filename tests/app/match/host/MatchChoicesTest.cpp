/*
 * Checks what a match takes from the player's profile: the map, the gift and name of the local
 * player, the level of the bots and the rank bonus. Each test hands StartForMatches a function
 * that edits the backend's player, and then asks MatchChoices or GameHost for the outcome. The
 * potion test plays a match to its end instead, because the potion is used up only by a hit.
 */
#include "app/match/host/MatchChoices.h"

#include "app/MatchFixture.h"
#include "app/match/host/GameHost.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/scene/LevelController.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "simulation/match/PlayerData.h"
#include "simulation/players/PlayerObject.h"
#include "standin/backend/Player.h"

#include <set>

namespace GameCore {
namespace {

using MatchChoicesTest = MatchFixture;

TEST_F(MatchChoicesTest, PlaysEachUnlockedMapOnceAndThenAnyOfThem) {
    using enum Data::Maps::Map;
    StartForMatches([](Standin::Player& player) { player.user.set_unlockedmaps(2); });
    // With two maps unlocked the first two choices are fixed, so these calls have to come before
    // the free draws below.
    EXPECT_EQ(MatchChoices::ChooseMap(), Bunker);
    EXPECT_EQ(MatchChoices::ChooseMap(), Village);

    std::set<Data::Maps::Map> later;
    // With even chances, a hundred draws would miss one of the two maps only about twice in 2^100
    // runs. The set keeps its entries sorted, so the order of the draws does not matter.
    for (int i = 0; i < 100; ++i) later.insert(MatchChoices::ChooseMap());
    EXPECT_THAT(later, testing::ElementsAre(Bunker, Village));
}

TEST_F(MatchChoicesTest, TheLocalPlayerGetsItsSidesGiftAndAPresentableName) {
    StartForMatches([](Standin::Player& player) {
        player.user.set_goldenlockpick(true);
        // Without items of its own, the character can owe the one that is counted below only to
        // the gift.
        player.Character(1).clear_items();
    });
    const auto giftsOf = [](const Data::PlayerData& player) {
        return std::ranges::count_if(
            player.items, [](const auto& slot) { return slot.item == 14 || slot.item == 114; });
    };

    const auto survivor =
        MatchChoices::LocalPlayer({.token = {}, .username = "my_player_42", .characterId = 1});
    EXPECT_EQ(survivor->username, "Player");
    EXPECT_EQ(giftsOf(*survivor), 1);

    const auto hunter = MatchChoices::LocalPlayer({.token = {}, .username = "Player7", .characterId = 101});
    EXPECT_EQ(hunter->username, "Player7");
    // The profile still grants the gift, but character 101 plays on the other side and gets none.
    EXPECT_EQ(giftsOf(*hunter), 0);
}

TEST_F(MatchChoicesTest, TheManiacsPotionIsGoneAfterTheHitThatItMadeCritical) {
    StartForMatches([](Standin::Player& player) { player.user.set_massacrepotion(true); });
    EnterMatch({.role = Data::Role::Maniac});
    PlaceNear(mate(), me().GetPosition() + Tools::Point(1, 0));
    // No input is sent for the attack; standing one unit away from the mate is enough for the hit.
    ui.WaitUntil([this] { return mate().state.value() == Data::PlayerState::Stunned; });
    LevelController::instance()->Quit();
    WaitForTeardown();
    EXPECT_FALSE(Data::Profile::Current().MassacrePotion().value());
}

TEST_F(MatchChoicesTest, OpponentsHaveTheLevelOfThePlayersSide) {
    StartForMatches([](Standin::Player& player) {
        player.user.set_botlevelsurvivor(3);
        player.user.set_botlevelmaniac(8);
    });
    // The first argument selects the maniac's level, 8, and the second the survivor's, 3. With
    // neither, the answer is 5, which the profile above does not contain.
    EXPECT_EQ(MatchChoices::GetBotLevel(false, false), 5);
    EXPECT_EQ(MatchChoices::GetBotLevel(false, true), 3);
    EXPECT_EQ(MatchChoices::GetBotLevel(true, false), 8);

    Data::Profile::Current().IsDynamicBotLevel = false;
    Data::Profile::Current().OfflineBotLevelManiac = 2;
    EXPECT_EQ(MatchChoices::GetBotLevel(true, false), 2);
    // No offline level was set for the survivor here, and the answer is then 1.
    EXPECT_EQ(MatchChoices::GetBotLevel(false, true), 1);
}

TEST_F(MatchChoicesTest, TheRankBonusCountsThePlayersThreeHighestLeagues) {
    StartForMatches([](Standin::Player& player) {
        // The id counts along with the leagues, so characters 1 to 5 get 5, 1, 2, 4 and 3. The
        // three highest are spread over characters 1, 4 and 5, so adding up the first or the last
        // three would give another sum.
        for (int id = 1; const int league : {5, 1, 2, 4, 3}) {
            player.UnlockCharacter(id);
            player.Character(id++).set_league(league);
        }
    });
    const auto& leagues = Data::Config::Inst().Leagues;
    const std::int64_t userId = Data::Profile::Current().UserId().value();
    const GameHost host;
    EXPECT_EQ(host.GetRankBonus(userId), leagues[5].bonus + leagues[4].bonus + leagues[3].bonus);
    EXPECT_EQ(host.GetRankBonus(userId + 3), 0);
}

} // namespace
} // namespace GameCore
