#include "app/match/rewards/UIRewards.h"

#include "app/LayoutCheck.h"
#include "app/MatchFixture.h"
#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/UIRatingStars.h"
#include "app/common/kit/decorations/SparkEmitter.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "app/match/rewards/PlayerRewardFinishing.h"
#include "app/match/rewards/UIRewardsRangElement.h"
#include "app/match/scene/LevelController.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/Languages.h"
#include "engine/core/Preferences.h"
#include "engine/net/FaultyHttp.h"
#include "engine/scene/SoundJournal.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/localisation/Localisation.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/players/PlayerObject.h"
#include "standin/backend/Player.h"
#include "standin/sdk/Sdks.h"

#include <array>

namespace GameCore::UI {
namespace {

namespace MatchEffects = Common::Game::Effects;
using Common::Game::Stats::PlayerStat;
using Data::Profile;
using Reason = MatchOutcome::Reason;
using testing::Contains;
using testing::ElementsAre;

constexpr int Runner = 1, Butcher = 101;

class UIRewardsTest : public MatchFixture {
protected:
    /// The account is far from its next level, whose reward would add to the match's.
    void StartVeteran(const AccountChange& prepare = {}) {
        StartForMatches([&](Standin::Player& player) {
            player.user.set_level(20);
            player.Character(Runner).set_league(7);
            // Runs last, so a test's own values win: Rank(7, 2) or Rank(7, 1) sets the league
            // again after the default above.
            if (prepare) prepare(player);
        });
    }

    static void RunAway() {
        me().playerEffects->StartEffect<MatchEffects::EscapedEffect>(MatchEffects::Endless);
    }

    // Notes the balances after the match has been entered but before it ends, so that whatever the
    // account gains from here on is the match's reward. ExpectCountersToEqualTheAccountsChange
    // depends on these notes.
    void Escape() {
        EnterMatch();
        expBefore = Profile::Current().Exp().value();
        silverBefore = Profile::Current().Silver().value();
        goldBefore = Profile::Current().Gold().value();
        RunAway();
        WaitForTeardown();
        ui.Wait(5);
    }

    // A hidden counter counts as 0, so a currency that earned nothing still compares equal to an
    // unchanged balance. A shown counter must begin with a number, or std::stoi throws.
    int Shown(std::string_view counter) const {
        return ui.IsShown(counter) ? std::stoi(ui.Texts(counter).at(0)) : 0;
    }

    void ExpectCountersToEqualTheAccountsChange() {
        // Without this check a window that shows no counters would pass whenever the account had
        // not changed either, as 0 equals 0.
        EXPECT_GT(Shown("rewardTV"), 0);
        EXPECT_EQ(Shown("rewardTV"), Profile::Current().Exp().value() - expBefore);
        EXPECT_EQ(Shown("rewardSilverTV"), Profile::Current().Silver().value() - silverBefore);
        EXPECT_EQ(Shown("rewardGoldTV"), Profile::Current().Gold().value() - goldBefore);
    }

    // Waits first, because closing takes time, and then checks that the game is back at character
    // selection, that the action queue is unlocked and that the bar agrees with the profile.
    void ExpectClosedWithTheBarUpToDate() {
        ui.Wait(5);
        EXPECT_FALSE(ui.IsShown("Rewards"));
        EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
        EXPECT_FALSE(ActionQueueController::Inst().IsLocked());
        EXPECT_EQ(UIReferenceResources::Instance()->Gold(), Profile::Current().Gold().value());
        EXPECT_EQ(UIReferenceResources::Instance()->Silver(), Profile::Current().Silver().value());
    }

    /// Shows an outcome without playing for it; `change` is what the backend makes of it.
    void Show(const MatchOutcome& outcome, const AccountChange& change = {}) {
        // Hides what an earlier Show left, so one test can show several outcomes in turn.
        UIRewards::instance()->object()->active(false);
        // Must come before the account changes: the window compares the rank from before the match
        // with the one after it. With the order reversed, a move from league 7 to 8 would look
        // like no change.
        UIRewards::instance()->Prepare(outcome.charId);
        if (change) ChangeAccount(change);
        UIRewards::instance()->Init(outcome);
        ui.Wait(8);
    }

    // Captures both numbers by value, since the returned function runs after this call has ended.
    // It ranks the Runner, whichever character the outcome names.
    static AccountChange Rank(int league, int stars) {
        return [=](Standin::Player& player) {
            player.Character(Runner).set_league(league);
            player.Character(Runner).set_rating(stars);
        };
    }

    static void GivePremium(Standin::Player& player) { player.account.set_premiumend(player.now() + 3600); }

    // Filled by Escape. A test that enters the match by itself leaves them at 0 and so cannot
    // compare the counters with them.
    int expBefore = 0, silverBefore = 0, goldBefore = 0;
};

TEST_F(UIRewardsTest, TheCountersEqualTheAccountsChangeBeforeAndAfterTheAd) {
    StartVeteran();
    Escape();
    ExpectCountersToEqualTheAccountsChange();
    // The bar keeps the old silver while the window is open, although the profile already holds
    // the new amount; it catches up on closing.
    EXPECT_EQ(UIReferenceResources::Instance()->Silver(), silverBefore);
    const int plain = Shown("rewardTV");

    sdks().ads.play = [](Sdk::AdFormat, const auto& end) { end(Standin::AdOutcome::Skipped); };
    ui.Tap("btnWatchADS");
    ui.Wait(5);
    EXPECT_EQ(Shown("rewardTV"), plain);

    sdks().ads.play = [](Sdk::AdFormat, const auto& end) { end(Standin::AdOutcome::Watched); };
    ui.Tap("btnWatchADS");
    ui.Wait(5);
    EXPECT_GT(Shown("rewardTV"), plain);
    ExpectCountersToEqualTheAccountsChange();
    // Tap throws when the button cannot be tapped, which shows that a watched advert cannot be
    // used for a second bonus.
    EXPECT_THROW(ui.Tap("btnWatchADS"), std::runtime_error);

    ui.Tap("Rewards/btnClose");
    ExpectClosedWithTheBarUpToDate();
}

TEST_F(UIRewardsTest, PremiumRaisesTheCountersWithoutAnAd) {
    StartVeteran(GivePremium);
    Escape();
    EXPECT_TRUE(ui.IsShown("premiumTile"));
    EXPECT_FALSE(ui.IsShown("btnWatchADS"));
    ExpectCountersToEqualTheAccountsChange();
}

// Does not use Escape, whose five seconds of waiting would let the bonus appear. The first press
// comes as soon as the window is shown and the second 0.3 seconds later.
TEST_F(UIRewardsTest, TheBackKeyActsAsTheCloseButtonEvenBeforeThePremiumBonusShows) {
    StartVeteran(GivePremium);
    EnterMatch();
    RunAway();
    ui.WaitFor("Rewards");
    ui.PressBack();
    ui.Wait(0.3);
    ui.PressBack();
    ExpectClosedWithTheBarUpToDate();
}

TEST_F(UIRewardsTest, AppearThoughTheGameWasInTheBackgroundDuringTheAdvertBeforeThem) {
    StartVeteran();
    Standin::AdNetwork::EndAd endAd;
    // Keeps the callback instead of calling it, so the advert stays open until the test ends it by
    // hand below.
    sdks().ads.play = [&](Sdk::AdFormat, const auto& end) { endAd = end; };
    EnterMatch();
    LevelController::instance()->Quit();
    // The callback is empty until the advert has started; pausing or calling endAd earlier would
    // test nothing or fail.
    ui.WaitUntil([&] { return bool(endAd); });

    Engine::Stage::Current().Pause();
    ui.Wait(11);
    Engine::Stage::Current().Resume();
    // The advert ends only after the game has resumed, and the rewards must still appear and the
    // level be gone.
    endAd(Standin::AdOutcome::Watched);
    ui.Wait(5);
    EXPECT_FALSE(LevelController::instance());
    ui.Tap("Rewards/btnClose");
    ExpectClosedWithTheBarUpToDate();
}

TEST_F(UIRewardsTest, AMatchThatEndsWithoutThemLeavesTheBarUpToDate) {
    StartVeteran();
    EnterMatch();
    http().script = [](const Engine::HttpRequest& request) {
        // Holds back just the answer that carries the account, by 9; other requests pass without
        // delay. The wait of 11 below outlasts it.
        return Engine::FaultyHttp::Fault::Delay(request.url.ends_with("/user/info") ? 9 : 0);
    };
    LevelController::instance()->Quit();
    Engine::Stage::Current().Pause();
    ui.Wait(11);
    Engine::Stage::Current().Resume();
    http().script = nullptr;
    // The balances change once more after the match, so a bar that merely kept its old numbers
    // would fail the check that follows.
    ChangeAccount([](Standin::Player& player) { player.AddSilver(20), player.PayGold(20); });
    ExpectClosedWithTheBarUpToDate();
    DismissDialogs();
    ui.PressBack();
    ui.Tap("playSurvivorButton");
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
}

TEST_F(UIRewardsTest, TheLevelUpAndTheRateUsDialogWaitUntilTheRewardsAreClosed) {
    StartForMatches();
    ChangeAccount([](Standin::Player& player) {
        // One point short of the next level, so the experience of a single match is enough to
        // cross it.
        player.AddExperience(Data::Config::Inst().LevelExperience[1].experience - 1);
    });
    EnterMatch();
    Wound(me());
    RunAway();
    WaitForTeardown();
    ui.Wait(3);
    // The rewards are still open here, so the level-up dialog must not have appeared yet.
    EXPECT_FALSE(ui.IsShown("btnNext"));

    ui.PressBack();
    // Each level gained brings its own dialog. The count starts at 2, the first level that can be
    // reached from 1, and ends at the level the profile now holds.
    for (int level = 2; level <= Profile::Current().Level().value(); ++level) {
        ui.WaitFor("btnNext");
        ui.Wait(1);
        ui.Tap("btnNext");
        ui.Wait(1);
    }
    // The rating dialog comes last, after the final level-up has been dismissed.
    ui.WaitFor("sendBtn");
    ExpectClosedWithTheBarUpToDate();
}

TEST_F(UIRewardsTest, TheToastOfAQuestWaitsUntilTheyAreClosed) {
    // With one escape already counted, the one in this match makes two and completes the quest
    // whose toast reads "Escape 2 times".
    StartVeteran([](Standin::Player& player) { player.user.mutable_dailyquests(0)->set_progress(1); });
    Escape();
    CloseRewards();
    ui.WaitFor("Tiles/card");
    EXPECT_THAT(ui.Texts("Tiles"), Contains("Escape 2 times"));
}

TEST_F(UIRewardsTest, TitlesTellTheOutcome) {
    struct Case {
        int charId;
        Reason reason;
        int escaped;
        std::vector<std::string> texts;
    };
    // The survivor's own escape is taken off the count: 3 escaped reads as "two more", and 1
    // leaves the line out. A dead survivor is not among them, so 1 stays "one survivor". Someone
    // who left gets no such line, even with 2 escaped. The 65 seconds read as 1:05.
    const Case cases[] = {
        {Runner, Reason::Escaped, 3, {"You escaped", "and two more survivors got out", "1:05"}},
        {Runner, Reason::Escaped, 1, {"You escaped", "1:05"}},
        {Runner, Reason::Dead, 1, {"You died", "but one survivor got out", "1:05"}},
        {Runner, Reason::PlayerLeft, 2, {"You left", "1:05"}},
        {Butcher, Reason::NoAliveSurvivors, 0, {"No one escaped", "a flawless hunt", "1:05"}},
        {Butcher, Reason::PlayerLeft, 0, {"You left the hunt", "1:05"}}};
    StartVeteran();
    for (const auto& [charId, reason, escaped, texts] : cases) {
        const Data::Role role = Profile::Current().Characters().Get(charId).Role();
        Show({.charId = charId, .role = role, .reason = reason, .escaped = escaped, .seconds = 65});
        EXPECT_EQ(ui.Texts("Rewards/Headline"), texts);
    }
    EXPECT_EQ(Engine::Preferences::Current().GetInt("TutorialFinishGame"), 2);
    EXPECT_EQ(Engine::Preferences::Current().GetInt("tutorial"), 1);
}

TEST_F(UIRewardsTest, TheStarsCrossIntoTheNextLeagueInEitherDirection) {
    StartVeteran(Rank(7, 2));
    // Looks the stars up on every call, so that each check reads what the latest Show displays.
    const auto stars = [this] { return ui.Find("ratingTile/stars")->Get<UIRatingStars>()->CountStar(); };

    Show({.charId = Runner}, Rank(8, 1));
    EXPECT_THAT(ui.Texts("tiles"), ElementsAre("League 8"));
    EXPECT_EQ(stars(), 1);
    EXPECT_TRUE(ui.IsShown("sprMainWin/arrow"));

    const auto rank = ui.Find("ratingTile")->Get<UIRewardsRangElement>();
    const Data::League& before = Data::Config::Inst().Leagues[7];
    // The element still describes the rank from before the change: three points a league plus the
    // stars, 3 * 7 + 2 = 23. League 8 with one star would give 25. The thresholds below are those
    // of league 7 for the same reason.
    EXPECT_EQ(rank->GetRangPoint(), 3 * 7 + 2);
    EXPECT_THAT(
        (std::array{rank->GetMinExp(), rank->GetMaxExp(), rank->GetMax2Exp()}),
        ElementsAre(before.decExp, before.incExp, before.inc2Exp));

    Show({.charId = Runner}, Rank(7, 2));
    EXPECT_THAT(ui.Texts("tiles"), ElementsAre("League 7"));
    EXPECT_EQ(stars(), 2);
    EXPECT_TRUE(ui.IsShown("sprMainLose/arrow"));

    // No account change is passed, so the rank is the same before and after, and the sign of a
    // loss must be gone again.
    Show({.charId = Runner});
    EXPECT_EQ(stars(), 2);
    EXPECT_FALSE(ui.IsShown("sprMainLose"));
}

// A reward is divided among the players recently noted at an object by UpdateState; an object with
// nobody noted yields 0, as the maniac does at first and the mate does below.
TEST_F(UIRewardsTest, SurvivorsAtTheSameObjectShareItsReward) {
    using namespace PlayerRewardFinishing;
    EnterMatch();
    const Data::GameInstance& object = maniac();
    EXPECT_EQ(GetRewardValue(5, object), 0);
    UpdateState(me(), object);
    EXPECT_EQ(GetRewardValue(5, object), 5);
    EXPECT_EQ(GetRewardValue(5, mate()), 0);
    UpdateState(mate(), object);
    // Halves go to the even neighbour: 5 / 2 = 2.5 becomes 2, while 7 / 2 = 3.5 becomes 4.
    EXPECT_EQ(GetRewardValue(5, object), 2);
    EXPECT_EQ(GetRewardValue(7, object), 4);

    ui.Wait(0.4);
    // Renews only the first player's note. At the checks it is about 0.2 seconds old and still
    // holds, whereas the mate's is about 0.6 seconds old and has lapsed.
    UpdateState(me(), object);
    ui.Wait(0.2);
    EXPECT_TRUE(CheckState(me(), object));
    EXPECT_FALSE(CheckState(mate(), object));
}

TEST_F(UIRewardsTest, OnlyStatisticsThatEarnedSomethingGetATile) {
    StartVeteran();
    Show(
        {.charId = Runner,
         .stats = {
             {PlayerStat::SurvivorHeal, {0, 2}},
             {PlayerStat::SurvivorFree, {0, 0}},
             {PlayerStat::SurvivorRepair, {40, 0}},
             {PlayerStat::SurvivorNoWounds, {50, 0}}}});
    // Repairs come before healing although healing is listed first above. Healing keeps its tile
    // through its second value, 2, even though its first shows as 0; SurvivorFree has zero in both
    // and gets none.
    EXPECT_THAT(ui.Texts("tiles"), ElementsAre("40", "Repairs", "0", "Healing", "League 7"));
    EXPECT_TRUE(ui.IsShown("Stat0/experience"));
    EXPECT_FALSE(ui.IsShown("goldObj"));
    // Tiles are numbered from 0 in the order shown, so Stat1 is healing.
    ui.Tap("Stat1");
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts(), Contains("For healing wounds"));
}

TEST_F(UIRewardsTest, ATilesBubbleClosesWithThem) {
    StartVeteran();
    Show({.charId = Runner, .stats = {{PlayerStat::SurvivorRepair, {40, 0}}}});
    ui.Tap("Stat0");
    ui.Wait(0.5);
    EXPECT_TRUE(ui.IsShown("progressBubble"));
    ui.PressBack();
    ui.Wait(5);
    EXPECT_FALSE(ui.IsShown("progressBubble"));
}

TEST_F(UIRewardsTest, TheRatingAndPremiumTilesExplainTheirNumbers) {
    StartVeteran(GivePremium);
    const int percent = Data::Config::Inst().newPremium[1].expBonus;
    // The bonus in the bubble is 200 - 180 = 20, in line with 11 percent of 180, which is 19.8.
    // The premium adds its percentage to 200 experience and 100 silver, hence 2 * percent and
    // percent.
    Show({.charId = Runner, .basicExp = 180, .bonusPercents = 11, .exp = 200, .silver = 100}, Rank(7, 3));
    const std::pair<const char*, std::string> bubbles[] = {
        {"ratingTile", "You earned 180 experience and a bonus of 20. Stars: 2."},
        {"premiumTile", Engine::Format("Premium adds {0} experience and {1} silver.", 2 * percent, percent)}};
    for (const auto& [tile, text] : bubbles) {
        ui.Tap(tile);
        ui.Wait(0.5);
        EXPECT_THAT(ui.Texts(), Contains(text));
    }
}

TEST_F(UIRewardsTest, AManiacsMatchIsReportedAndAGoodOneAsksForARating) {
    StartVeteran();
    // The configured limit itself is not enough: the first hunt earns exactly the limit and brings
    // up no dialog, the second earns one more and does.
    const int enough = Data::Config::Inst().GetCommonProp(Data::CommonProp::ManiacExpToShowRateUs) + 1;
    MatchOutcome hunt{.charId = Butcher, .role = Data::Role::Maniac, .escaped = 1, .basicExp = enough - 1};
    Show(hunt);
    EXPECT_THAT(sdks().calls, Contains(testing::ContainsRegex("level_result.*lose.*character_?101")));
    // With one survivor escaped, three are reported as caught.
    EXPECT_THAT(sdks().calls, Contains(testing::ContainsRegex("effectiveness.*3_caught")));
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());

    hunt.basicExp = enough;
    Show(hunt);
    EXPECT_TRUE(ui.IsShown("sendBtn"));
}

TEST_F(UIRewardsTest, ItsParticlesCanBeStopped) {
    StartVeteran(Rank(7, 2));
    Show({.charId = Runner}, Rank(8, 1));
    const auto particles = ui.Find("winAnimation/particles")->Get<Varnick::Tools::SparkEmitter>();
    // The emitter has to be running first; otherwise a rate of 0 after the reset would prove
    // nothing.
    ui.WaitUntil([&] { return particles->rate > 0; });
    UIRewards::instance()->ResetParticles();
    EXPECT_EQ(particles->rate, 0);
}

TEST_F(UIRewardsTest, AControlCanLeadToTheCharactersWithoutClosingThem) {
    StartVeteran();
    Show({.charId = Runner});
    Engine::SoundJournal sounds;
    // Unlike the close button, this changes the state and plays the click but leaves the window
    // open.
    UIRewards::BackButtonAction();
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
    EXPECT_THAT(sounds.Take(), Contains("menu_click"));
    EXPECT_TRUE(ui.IsShown("Rewards"));
}

TEST_F(UIRewardsTest, OnlyADrawnIconIsTinted) {
    StartVeteran(Rank(7, 1));
    const auto tint = [this] { return ui.Find("Stat0/sprIcon")->Get<Engine::Image>()->color; };
    Show({.charId = Runner, .stats = {{PlayerStat::SurvivorOpenGate, {40, 0}}}});
    EXPECT_NE(tint(), Engine::Color::White);
    Show({.charId = Runner, .stats = {{PlayerStat::SurvivorRepair, {40, 0}}}});
    EXPECT_EQ(tint(), Engine::Color::White);
}

TEST_F(UIRewardsTest, FitsEveryScreen) {
    MatchOutcome victory{
        .charId = Runner, .win = true, .reason = Reason::Escaped, .escaped = 3, .seconds = 462};
    for (int stat = 1; stat <= 7; ++stat) {
        // Fills statistics 1 to 7 and 101 to 107 alike, so the hunt copied from this outcome has
        // just as many entries. Statistic 7, for example, holds 420 and 107 holds 315.
        victory.stats[PlayerStat{stat}] = {stat * 60, 1};
        victory.stats[PlayerStat{stat + 100}] = {stat * 45, 1};
    }
    victory.bonusPercents = 2, victory.exp = 1080, victory.silver = 540, victory.gold = 7;
    MatchOutcome hunt = victory;
    hunt.charId = Butcher, hunt.role = Data::Role::Maniac, hunt.reason = Reason::NoAliveSurvivors,
    hunt.escaped = 1;

    StartVeteran(Rank(7, 1));
    for (const auto& [language, code] : Engine::Languages) {
        Engine::Localisation::language(language);
        Show({.charId = Runner, .reason = Reason::Dead}, Rank(7, 0));
        ExpectGoodLayoutAtEveryAspect(ui, "rewards-loss");
        Show(hunt, [](Standin::Player& player) {
            // The victory at the end of the previous language's round granted premium, so it is
            // taken away again here. No daily gold left brings up the limit label.
            player.account.set_premiumend(0);
            player.user.set_doublerewardavailable(true);
            player.user.set_dailygoldavailable(0);
        });
        EXPECT_TRUE(ui.IsShown("labelDayGoldLimit"));
        ExpectGoodLayoutAtEveryAspect(ui, "rewards-hunt");
        Show(victory, [](Standin::Player& player) {
            // The loss above set the stars to 0, so this outcome shows a rise of three in every
            // round.
            Rank(7, 3)(player);
            GivePremium(player);
            player.user.set_dailygoldavailable(5);
        });
        ExpectGoodLayoutAtEveryAspect(ui, "rewards-victory");
    }
}

} // namespace
} // namespace GameCore::UI
