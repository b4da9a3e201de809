/*
 * Keeps a record of count, experience and gold per statistic for one player and turns them into
 * match rewards. Init creates the records and has to come first, because the recording methods
 * look them up through FindRecordable and drop what has no record or doesn't happen on the server
 * side. Experience also feeds a running total, which Update copies to the replicated expSync.
 * EndGame records the final results, which that total leaves out, while the gold and silver
 * getters sum the records themselves.
 */
#include "simulation/properties/PlayerStats.h"

#include "config/Config.h"
#include "engine/core/Contains.h"
#include "engine/core/math/Numbers.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/ExpVisualizer.h"
#include "simulation/world/Level.h"
#include "tools/serialization/ReflectionUtil.h"

#include <algorithm>
#include <stdexcept>

namespace GameCore::Common::Game::Stats {

using enum PlayerStat;

namespace {

constexpr float TimeBetweenUpdates = 1;
constexpr float EscapeTogetherDistance = 10;

/// Whether its experience is left out of the total that is shown during the match.
bool IsSilent(PlayerStat stat) {
    // These are the statistics that EndGame passes to SetFinalStat, so setting them leaves the
    // running total unchanged.
    return stat == ManiacKill || stat == ManiacWin || stat == SurvivorEscape || stat == SurvivorEscapeOther ||
        stat == SurvivorWin;
}

CharacterPropertyEnum ExpBonusOf(PlayerStat stat) {
    switch (stat) {
    case SurvivorHeal:
        return CharacterPropertyEnum::exp_bonus_heal;
    case SurvivorFree:
        return CharacterPropertyEnum::exp_bonus_free;
    case SurvivorRepair:
        return CharacterPropertyEnum::exp_bonus_repair;
    case SurvivorEscape:
        return CharacterPropertyEnum::exp_bonus_escape_self;
    case SurvivorEscapeOther:
        return CharacterPropertyEnum::exp_bonus_escape_other;
    default:
        return CharacterPropertyEnum::NoProperty;
    }
}

/// A statistic that isn't configured earns nothing.
const Data::StatExp& RewardsOf(PlayerStat stat) {
    // Static, because the function returns a reference to it.
    static const Data::StatExp nothing;
    const Data::StatExp* const rewards = Data::Config::Inst().StatsExp.Find(stat);
    return rewards ? *rewards : nothing;
}

float GoldFor(PlayerStat stat, float units) {
    // Units are cut to a whole number before the lookup: 2.7 units are looked up as 2.
    return static_cast<float>(RewardsOf(stat).GetGold(Engine::Truncate(units)));
}

bool EscapesWith(const PlayerObject& mate, const PlayerObject& escaped) {
    return mate.isActive->value() && !mate.stunned.value() &&
        mate.Distance(escaped) <= EscapeTogetherDistance;
}

} // namespace

PlayerStats::PlayerStats(PlayerObject& owner) : player(&owner) {}
// Defined here because the header only declares ExpVisualizer, and unique_ptr needs the complete
// type to delete it.
PlayerStats::~PlayerStats() = default;

std::vector<Data::IGameInstanceState*> PlayerStats::GatherStates() {
    // Only expSync is in the table, so the single records and their counts aren't replicated
    // through it.
    static const Tools::StateFields<IGameInstanceState, PlayerStats> fields{
        {"expSync", Tools::GameInstanceStatePhase::Normal, &PlayerStats::expSync}};
    return Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

void PlayerStats::Init() {
    // Configured statistics are created whatever the player's role. The two calls below make sure
    // of two more for the role, and Create skips those that already exist.
    for (const auto& [id, rewards] : Data::Config::Inst().StatsExp) Create(static_cast<PlayerStat>(id));
    Create(player->IsManiac() ? ManiacBreakGenerator : SurvivorNoWounds);
    Create(player->IsManiac() ? ManiacCriticalHit : SurvivorFreeSelf);

    Level& level = *player->level;
    if (player->isLocal) {
        expVisualizer = std::make_unique<ExpVisualizer>(expSync, level.timer.tickStream, player->expStream);
    }
    // Drawn once, so that repeated calls of GetSilverReward agree. Until then the factor is 0.
    silverMultiplier = level.random.GetRandomFromRange(0.9f, 1.1f);
}

void PlayerStats::Create(PlayerStat stat) {
    if (!Engine::Contains(stats, stat, &Entry::first)) stats.emplace_back(stat, Stat());
}

void PlayerStats::Update(float delta) {
    timeSincePublished += delta;
    if (timeSincePublished < TimeBetweenUpdates) return;
    // Subtracting keeps the remainder, so the pace doesn't drift: at 1.02 seconds it publishes and
    // carries 0.02 over.
    timeSincePublished -= TimeBetweenUpdates;
    expSync.value(Engine::Truncate(exp));
}

void PlayerStats::AddStat(PlayerStat stat, float units) {
    Stat* const record = FindRecordable(stat);
    if (!record) return;
    // Worked out before the record changes, since the cap depends on what it has earned so far.
    const float gain = ExpGain(stat, units, record->exp);
    record->exp += gain;
    record->gold += GoldFor(stat, units);
    if (!IsSilent(stat)) exp += gain;
}

void PlayerStats::AddStatCount(PlayerStat stat, float units) {
    if (Stat* const record = FindRecordable(stat)) record->count += Engine::Truncate(units);
}

// Clearing the record first gives AddStat the whole cap again. The count stays as it is, and so
// does the experience that the record had already added to the running total.
void PlayerStats::SetStat(PlayerStat stat, float units) {
    Stat* const record = FindRecordable(stat);
    if (!record) return;
    record->exp = record->gold = 0;
    AddStat(stat, units);
}

// The pointer leads into the vector, so it must not be kept across a call of Create, which may
// reallocate.
Stat* PlayerStats::FindRecordable(PlayerStat stat) {
    if (stat == None || !player->isServer()) return nullptr;
    const auto found = std::ranges::find(stats, stat, &Entry::first);
    if (found != stats.end()) return &found->second;
    player->Log("[WARNING] no stat with key " + ToText(stat));
    return nullptr;
}

float PlayerStats::ExpMultiplier(PlayerStat stat) const {
    const CharacterPropertyEnum bonus = ExpBonusOf(stat);
    const float own = bonus == CharacterPropertyEnum::NoProperty ? 1 : player->GetProperty(bonus)->value();
    return player->GetProperty(CharacterPropertyEnum::exp)->value() * own;
}

// The limit is in units and caps what the record earns over the match. With 100 experience, a
// limit of 3 and a multiplier of 1.5 the cap is 450, so a record at 400 gets 50 for another unit
// instead of 150. A limit of 0 makes the cap 0, which means uncapped. The lower bound of 0 matters
// when the multiplier has dropped and the record is already above its new cap.
float PlayerStats::ExpGain(PlayerStat stat, float units, float earned) const {
    const Data::StatExp& rewards = RewardsOf(stat);
    const float multiplier = ExpMultiplier(stat);
    const float gain = static_cast<float>(rewards.experience) * units * multiplier;
    const float cap = multiplier * static_cast<float>(rewards.experience * rewards.limit);
    return cap > 0 ? std::max(0.0f, std::min(gain, cap - earned)) : gain;
}

void PlayerStats::EndGame(bool win) { player->IsManiac() ? EndManiacGame(win) : EndSurvivorGame(); }

void PlayerStats::EndManiacGame(bool win) {
    SetFinalStat(ManiacKill, player->level->deadSurvivors()->value());
    if (win) SetFinalStat(ManiacWin, 1);
}

void PlayerStats::EndSurvivorGame() {
    const bool escaped = player->isEscaped->value();
    if (escaped) SetFinalStat(SurvivorEscape, 1);
    // Adds to the count alone, without experience or gold.
    if (escaped && !player->EverWasInjured) AddStatCount(SurvivorNoWounds, 1);

    const auto& team = player->level->survivors();
    // A mate counts once escaped. If this player escaped, a mate who is active, not stunned and at
    // most 10 away counts as well.
    const auto matesOut = std::ranges::count_if(team, [&](const PlayerObject* mate) {
        return mate != player && (mate->isEscaped->value() || (escaped && EscapesWith(*mate, *player)));
    });
    SetFinalStat(SurvivorEscapeOther, static_cast<std::int32_t>(matesOut));
    // The 1 is the player: in a team of four, three mates must be out. A lone survivor wins by
    // escaping.
    if (escaped && matesOut + 1 == std::ssize(team)) SetFinalStat(SurvivorWin, 1);
}

// Experience and gold are replaced but the count is added to, so a second call for the same
// statistic would raise the count again.
void PlayerStats::SetFinalStat(PlayerStat stat, std::int32_t units) {
    SetStat(stat, static_cast<float>(units));
    AddStatCount(stat, static_cast<float>(units));
}

std::int32_t PlayerStats::GetGoldReward() const {
    // The sum is truncated once, after adding, so fractions from several records can still make up
    // a whole coin.
    return std::min(Engine::Truncate(Total(&Stat::gold)), player->playerData()->goldLimit);
}

std::int32_t PlayerStats::GetSilverReward() const {
    // Sums the records, so it includes the silent statistics that expSync lacks. A total of 1000
    // gives roughly 900 to 1100.
    return Engine::Truncate(Total(&Stat::exp) * silverMultiplier);
}

float PlayerStats::Total(float Stat::*reward) const {
    float sum = 0;
    for (const auto& [stat, record] : stats) sum += record.*reward;
    return sum;
}

const Stat& PlayerStats::operator[](PlayerStat stat) const {
    const auto found = std::ranges::find(stats, stat, &Entry::first);
    if (found == stats.end()) throw std::out_of_range("The player has no statistic " + ToText(stat));
    return found->second;
}

void PlayerStats::Dispose() {
    // The visualizer was built on expSync, so it goes before the base class disposes.
    expVisualizer = nullptr;
    GameInstanceStateComplex::Dispose();
}

} // namespace GameCore::Common::Game::Stats
