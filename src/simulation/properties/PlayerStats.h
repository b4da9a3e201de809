#pragma once

#include "simulation/properties/PlayerStat.h"
#include "simulation/replication/GameInstanceState.h"
#include "simulation/replication/GameInstanceStateComplex.h"

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

namespace GameCore::Data {
class PlayerObject;
}

namespace GameCore::Common::Game::Stats {

class ExpVisualizer;

struct Stat {
    std::int32_t count = 0;
    float exp = 0;
    float gold = 0;
};

/// What one player has achieved in the match, and the rewards for it. Only the authoritative side records.
class PlayerStats final : public Data::GameInstanceStateComplex {
public:
    explicit PlayerStats(Data::PlayerObject& owner);
    ~PlayerStats() override;

    /// Creates the statistics. Called once the level is ready.
    void Init();
    /// Publishes the experience total once per second.
    void Update(float delta);

    /// Adds experience and gold. A step of progress is a fraction of a unit.
    void AddStat(PlayerStat stat, float units);
    void AddStatCount(PlayerStat stat, float units);
    /// Replaces experience and gold.
    void SetStat(PlayerStat stat, float units);
    /// Records the statistics that are only known at the player's end of the match.
    void EndGame(bool win);

    std::int32_t GetGoldReward() const;
    std::int32_t GetSilverReward() const;

    /// Throws for a statistic that the player doesn't have.
    const Stat& operator[](PlayerStat stat) const;
    auto begin() const { return stats.begin(); }
    auto end() const { return stats.end(); }

    void Dispose() override;

    Data::GameInstanceState<std::int32_t> expSync; ///< without the end-of-game statistics

private:
    using Entry = std::pair<PlayerStat, Stat>;

    std::vector<Data::IGameInstanceState*> GatherStates() override;

    void Create(PlayerStat stat);
    Stat* FindRecordable(PlayerStat stat);
    float ExpMultiplier(PlayerStat stat) const;
    float ExpGain(PlayerStat stat, float units, float earned) const;
    float Total(float Stat::*reward) const;
    void SetFinalStat(PlayerStat stat, std::int32_t units);
    void EndManiacGame(bool win);
    void EndSurvivorGame();

    Data::PlayerObject* player;
    std::vector<Entry> stats;
    std::unique_ptr<ExpVisualizer> expVisualizer; ///< only the local player has one
    float exp = 0;
    float timeSincePublished = 0;
    float silverMultiplier = 0;
};

} // namespace GameCore::Common::Game::Stats
