/*
 * Fills the reward grid in the order in which its tiles appear. One running step number goes
 * through the whole filling, from the statistics to the premium tile, so a tile that is left out
 * leaves no gap. The rank change comes from the rank element, which reads the profile twice:
 * `Prepare` has to run before the match's result arrives there, and `Fill` after it.
 */
#include "app/match/rewards/RewardTiles.h"

#include "app/common/text/FormatTerm.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/rewards/MatchOutcome.h"
#include "app/match/rewards/UIRewardsRangElement.h"
#include "app/match/rewards/UIRewards_Element.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

namespace {

using Common::Game::Stats::PlayerStat;

struct StatTile {
    PlayerStat stat;
    int icon;
    const char* term;
};

constexpr StatTile ManiacTiles[] = {
    {PlayerStat::ManiacHit, 2, "PlayerStat_ManiacHit"},
    {PlayerStat::ManiacCatch, 3, "PlayerStat_ManiacCatch"},
    {PlayerStat::ManiacKill, 1, "PlayerStat_ManiacKill"},
    {PlayerStat::ManiacDoor, 13, "PlayerStat_ManiacDoor"},
    {PlayerStat::ManiacGenerator, 14, "PlayerStat_ManiacGenerator"},
    {PlayerStat::ManiacGate, 19, "PlayerStat_ManiacGate"},
    {PlayerStat::ManiacWin, 8, "PlayerStat_ManiacWin"}};

// Has to be as long as the maniac's table: `AddStats` picks one of them in a conditional
// expression, which yields an array to loop over only if both have the same type.
constexpr StatTile SurvivorTiles[] = {
    {PlayerStat::SurvivorRepair, 7, "PlayerStat_SurvivorRepair"},
    {PlayerStat::SurvivorHeal, 6, "PlayerStat_SurvivorHeal"},
    {PlayerStat::SurvivorFree, 9, "PlayerStat_SurvivorFree"},
    {PlayerStat::SurvivorOpenGate, 17, "PlayerStat_SurvivorOpenGate"},
    {PlayerStat::SurvivorEscapeOther, 10, "PlayerStat_SurvivorEscapeOther"},
    {PlayerStat::SurvivorEscape, 8, "PlayerStat_SurvivorEscape"},
    {PlayerStat::SurvivorWin, 18, "PlayerStat_SurvivorWin"}};

// Needs the new rank in `rang`, so `AddRating` calls `Init` on it first. The rank bonus is the
// difference of two totals: 120 experience with a basic 100 gives 20, and selects the text with a
// bonus.
std::string RankMessage(const MatchOutcome& outcome, const UIRewardsRangElement& rang) {
    if (rang.staysInTopLeague()) return UII2Localize::GetLocalization("Rewards_message_maxRating");
    const int bonusExp = outcome.exp - outcome.basicExp;
    const auto plain =
        outcome.isManiac() ? "Rewards_message_maniacNoBonus" : "Rewards_message_survivorNoBonus";
    const auto boosted = outcome.isManiac() ? "Rewards_message_maniacBonus" : "Rewards_message_survivorBonus";
    return FormatTerm(bonusExp < 1 ? plain : boosted, rang.GetRankDelta(), outcome.basicExp, bonusExp);
}

} // namespace

// clang-format off
const Engine::FieldTable RewardTiles::fields = Engine::Describe<RewardTiles>("RewardTiles")
    .Field("statTiles", &RewardTiles::statTiles)
    .Field("rankBonusTile", &RewardTiles::rankBonusTile)
    .Field("ratingTile", &RewardTiles::ratingTile)
    .Field("premiumTile", &RewardTiles::premiumTile)
    .Field("rang", &RewardTiles::rang);
// clang-format on

void RewardTiles::Prepare(int charId) { rang->Prepare(charId); }

void RewardTiles::Fill(const MatchOutcome& outcome, std::optional<int> premiumBonus) {
    for (const auto& tile : object()->FindAll<UIRewards_Element>()) tile->SetNull();

    int step = AddStats(outcome);
    // After three statistics, the rank bonus takes step 3, the rating 4 and the premium 5. Without
    // a rank bonus, the rating takes 3 and the premium 4.
    if (outcome.bonusPercents >= 1 && outcome.canBeRaised())
        rankBonusTile->InitRankBonus(step++, outcome.bonusPercents, outcome.role);
    AddRating(outcome, step++);
    if (premiumBonus) {
        // Multiplied before the integer division, which drops the fraction: 25 percent of 150 is
        // 37.
        premiumTile->InitPremium(
            step, *premiumBonus, outcome.exp * *premiumBonus / 100, outcome.silver * *premiumBonus / 100);
    }
}

float RewardTiles::premiumDelay() const { return premiumTile->TimeAnimation(); }

int RewardTiles::AddStats(const MatchOutcome& outcome) {
    int step = 0;
    for (const StatTile& tile : outcome.isManiac() ? ManiacTiles : SurvivorTiles) {
        const auto found = outcome.stats.find(tile.stat);
        if (found == outcome.stats.end()) continue;
        const auto [exp, gold] = found->second;
        if (exp <= 0 && gold <= 0) continue;
        // The step is also the index, so skipped statistics leave no hole. `at` throws if the
        // scene has fewer tiles than statistics that earned something.
        statTiles.at(static_cast<std::size_t>(step))->Init(tile.icon, exp, gold, tile.term, step);
        ++step;
    }
    return step;
}

void RewardTiles::AddRating(const MatchOutcome& outcome, int step) {
    rang->Init(outcome.charId);
    ratingTile->InitRating(step, outcome.role, RankMessage(outcome, *rang));
    rang->Play(UIRewards_Element::DelayOf(step + 1));
}

} // namespace GameCore::UI
