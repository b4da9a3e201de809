/*
 * Follows a match from its start to its rewards. Start stores the character, the time and the
 * potion in the account's open match, and Finish removes that record and turns the client's report
 * into gold, experience, silver, items, stars and quest progress. Most of these steps build on the
 * experience worked out from the report, before or after the premium bonus. GrantCurrencies also
 * stores what an ad would add, which TakeAdBonus pays out later. ChangeRank moves a character
 * through the leagues and can be called on its own.
 */
#include "standin/backend/rules/Matches.h"

#include "config/AdItems.h"
#include "engine/core/math/Numbers.h"
#include "standin/backend/rules/Inventory.h"
#include "standin/backend/rules/Quests.h"

#include <algorithm>

namespace Standin::Matches {
namespace {

using MatchReport = Rest::Game::Result::MatchResult;
using Quests::Daily;
using Quests::Story;

constexpr int StarsPerLeague = 3;
/// A match is started before its map is loaded, which doesn't count for a time trial.
constexpr int LoadingSeconds = 30;
constexpr int ManiacCriticalHit = 109; // in the report's statistics

/// Up to here each level of bots is harder to beat than the one before.
constexpr int HighestManiacBot = 9, HighestSurvivorBot = 3;

/// The statistics that quests count, by their numbers in the report.
struct CountedStat {
    // The daily type stays Default where a stat has only a story quest, and 103 has it the other
    // way round. Where both are set, one count advances both lists.
    int stat;
    Story::StoryQuestType story;
    Daily::DailyQuestType daily = Daily::Default;
};
constexpr CountedStat CountedStats[] = {
    {1, Story::GameHeal},
    {2, Story::GameFree},
    {3, Story::GameRepair},
    {5, Story::GameEscape, Daily::Escape},
    {6, Story::GameHelpEscape, Daily::HelpEscape},
    {8, Story::GameEscapeNoDamage},
    {9, Story::GameFreeSelf},
    {101, Story::GameHit},
    {103, Story::Default, Daily::Kill},
    {104, Story::GameBreakDoors},
    {106, Story::GameFlawlessVictory},
    {108, Story::GameDestroyGenerator},
    {ManiacCriticalHit, Story::GameCriticalHit}};

/// The victories over the whole other side. A survivor's own escape also counts as a win.
constexpr std::pair<int, Story::StoryQuestType> TimeTrials[] = {
    {7, Story::GameEscapeAllTimeTrial}, {106, Story::GameKillAllTimeTrial}};

// A stat that the report leaves out counts as 0.
int CountOf(const MatchReport& report, int stat) {
    const auto* const count = Messages::Find(report.statscounter(), stat);
    return count ? count->value() : 0;
}

/// The client gives a maniac the potion in the first empty slot. It reports no use of it: the first critical
/// hit consumes it.
bool CarriesMassacrePotion(const Player& player, const Rest::StateCharacter& character) {
    return player.user.massacrepotion() && IsManiacId(character.id()) &&
        character.items_size() < character.slots();
}

/// In single precision, as the rewards screen shows it.
int Scaled(int amount, float factor) {
    // Negative amounts count as 0, so a report can't take anything away here.
    return Engine::Truncate(factor * static_cast<float>(std::max(amount, 0)));
}

// Turns a bonus into a factor: 50 gives 1.5, and 0 gives 1, which leaves the amount as it is.
float Percent(int percent) { return static_cast<float>(percent) / 100 + 1; }

// With decexp 100, incexp 200 and inc2exp 300, an experience of 99 gives -1, 150 gives 0, 250
// gives 1 and 300 gives 2. Quitting costs a star whatever was earned.
int StarsFor(Player& player, int charId, int experience, bool quit) {
    const auto& league = Lookup(player.config.leagues(), player.Character(charId).league());
    if (quit || experience < league.decexp()) return -1;
    return (experience >= league.incexp()) + (experience >= league.inc2exp());
}

/// Returns the experience with that of the premium.
int GrantCurrencies(Player& player, const MatchReport& report, int experience, int silver) {
    // Pays no more than what is left of the day's gold: with 5 left, a report of 8 pays 5 and
    // leaves 0. The remainder must not be negative, or std::clamp has no valid range.
    const int gold = std::clamp(report.gold(), 0, player.user.dailygoldavailable());
    player.user.set_dailygoldavailable(player.user.dailygoldavailable() - gold);
    player.AddGold(gold);

    // Premium and the ad's bonus don't add up.
    const float premiumFactor = Percent(player.premium() ? player.premium()->expbonus() : 0);
    const int gained = Scaled(experience, premiumFactor);
    player.AddExperience(gained);
    player.AddSilver(Scaled(silver, premiumFactor));
    const float adFactor = Percent(player.Setting(CommonProp::RewardBonusForAds));
    // Stores only the surplus, as the base is already paid: for 200 experience and a setting of
    // 50, that is 300 - 200 = 100. A later match overwrites a bonus that wasn't taken.
    player.account.mutable_adbonus()->set_exp(Scaled(experience, adFactor) - experience);
    player.account.mutable_adbonus()->set_silver(Scaled(silver, adFactor) - silver);
    player.user.set_doublerewardavailable(!player.premium());
    return gained;
}

void GrantItems(Player& player, const MatchReport& report, int charId) {
    if (report.quit()) return;
    // A win is worth one piece and premium adds its own, all of the one item drawn. A loss without
    // premium gives 0, for which Add does nothing.
    const int count = report.win() + (player.premium() ? player.premium()->matchrewardsbonus() : 0);
    const auto drawn = Inventory::DrawItems(player, IsManiacId(charId), player.account.matchesstarted(), 1);
    Inventory::Add(player, drawn.front(), count);
}

void AdvanceQuests(
    Player& player, const MatchReport& report, const Account::OpenMatch& match, int experience) {
    for (const CountedStat& counted : CountedStats) {
        const int count = CountOf(report, counted.stat);
        // The character goes along as the subject, for story quests that name one.
        Quests::Advance(player, counted.story, count, match.charid());
        Quests::Advance(player, counted.daily, count);
    }
    Quests::Advance(player, Daily::Exp, experience);
    // This goal must be reached within one match, while the daily quest above adds up over
    // several.
    Quests::CompleteIf(player, Story::GameExpInMatch, [&](int goal) { return experience >= goal; });
    // A match that began 200 seconds ago counts as 170.
    const std::int64_t seconds = player.now() - match.startedat() - LoadingSeconds;
    for (const auto& [stat, trial] : TimeTrials) {
        // Being fast isn't enough: the report must also show the victory that the trial is about.
        if (CountOf(report, stat) > 0)
            Quests::CompleteIf(player, trial, [&](int limit) { return seconds <= limit; });
    }
}

/// The opponents follow the player's wins and losses.
void AdaptBots(Player& player, int charId, bool won) {
    // One step per match, kept between 1 and the highest level: a loss at 1 stays at 1.
    const auto adapted = [won](int level, int highest) {
        return std::clamp(level + (won ? 1 : -1), 1, highest);
    };
    // The level is stored under the player's role but describes the opponents, so a maniac's is
    // capped at the 3 of survivor bots.
    if (IsManiacId(charId))
        player.user.set_botlevelmaniac(adapted(player.user.botlevelmaniac(), HighestSurvivorBot));
    else
        player.user.set_botlevelsurvivor(adapted(player.user.botlevelsurvivor(), HighestManiacBot));
}

} // namespace

std::int64_t Start(Player& player, const Rest::Game::StartMatch& request) {
    Require(
        request.mapid() >= 1 && request.mapid() <= player.user.unlockedmaps(),
        Refusal::Locked,
        "The map is locked");
    // Reuses the record of a match that was never finished, so each field that Finish reads is set
    // anew.
    Account::OpenMatch& match = *player.account.mutable_match();
    match.set_charid(player.Character(request.charid()).id());
    match.set_startedat(player.now());
    // Settled at the start, so a change of equipment during the match doesn't affect whether the
    // potion is consumed.
    match.set_hasmassacrepotion(CarriesMassacrePotion(player, player.Character(request.charid())));
    // The counter serves as the match's id and also as the occasion for which GrantItems draws.
    player.account.set_matchesstarted(player.account.matchesstarted() + 1);
    return player.account.matchesstarted();
}

void UseItem(Player& player, const Rest::Server::Game::UseItem& request) {
    // The golden lockpick is a flag, used up before any in stock. Once it is cleared, the item is
    // spent like others and refused if there is none.
    if (request.itemid() == GameCore::Data::AdItems::GoldenLockpick && player.user.goldenlockpick())
        player.user.set_goldenlockpick(false);
    else
        Inventory::Spend(player, request.itemid());
    Quests::Advance(player, Daily::Items, 1);
    Quests::Advance(player, Story::GameUseItems, 1, request.itemid());
}

void Finish(Player& player, const Rest::Game::Result& request) {
    Require(player.account.has_match(), Refusal::NotAvailable, "No match is running");
    // This must be a copy, since the record is cleared next. Clearing it makes a second report for
    // the same match fail the check above.
    const Account::OpenMatch match = player.account.match();
    player.account.clear_match();

    const MatchReport& report = request.result();
    if (match.hasmassacrepotion() && CountOf(report, ManiacCriticalHit) > 0)
        player.user.set_massacrepotion(false);
    std::int64_t earned = 0;
    for (const auto& stat : report.stats()) earned += stat.value();
    // A bonus of 25 gives 1.25. The limit of 1000 caps the factor at 11.
    const float rankFactor = 1 + static_cast<float>(std::clamp(report.bonuspercents(), 0, 1000)) * 0.01f;
    // The sum is 64 bits wide and limited before the cast. Even 1,000,000 times 11 fits an int.
    const int experience =
        Scaled(static_cast<int>(std::clamp<std::int64_t>(earned, 0, 1'000'000)), rankFactor);
    // Stars are judged by the experience without premium, and by the league held before ChangeRank
    // moves the character.
    const int stars = StarsFor(player, match.charid(), experience, report.quit());

    const int gained = GrantCurrencies(player, report, experience, Scaled(report.silver(), rankFactor));
    GrantItems(player, report, match.charid());
    ChangeRank(player, match.charid(), stars);
    // A lost star doesn't set the quest back, since progress there never falls.
    Quests::Advance(player, Daily::Rating, stars);
    AdvanceQuests(player, report, match, gained);
    AdaptBots(player, match.charid(), report.win());
}

void TakeAdBonus(Player& player) {
    Require(player.user.doublerewardavailable(), Refusal::NotAvailable, "No bonus is due");
    // Clearing the flag makes the bonus payable once, although the stored amounts remain.
    player.user.set_doublerewardavailable(false);
    player.AddExperience(player.account.adbonus().exp());
    player.AddSilver(player.account.adbonus().silver());
}

void ChangeRank(Player& player, int charId, int stars) {
    Rest::StateCharacter& character = player.Character(charId);
    int league = character.league(), rating = character.rating() + stars;
    // A league is left only with more than three stars: 3 + 2 = 5 becomes 2 in the next league,
    // while exactly 3 stays. Without a next league the clamp below holds the rating at 3.
    for (; rating > StarsPerLeague && Messages::Find(player.config.leagues(), league + 1); ++league)
        rating -= StarsPerLeague;
    // Going down works in reverse: 0 - 1 = -1 becomes 2 in the league below. In league 1 the
    // rating stops at 0.
    for (; rating < 0 && league > 1; --league) rating += StarsPerLeague;
    character.set_league(league);
    character.set_rating(std::clamp(rating, 0, StarsPerLeague));
}

} // namespace Standin::Matches
