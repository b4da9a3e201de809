#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <memory>
#include <vector>

namespace GameCore::Data {

/// The players who work on one object with one property, the strongest first. Each further one counts less.
///
/// A player gets its weight when it joins. The others keep theirs until the property of any of them changes.
class AbilityActors {
public:
    struct Actor {
        PlayerObject* Player;
        float Power;                                 ///< the weight of its work
        std::shared_ptr<ICell<float>> PropertyPower; ///< its value of the property
        Subscription PropertyPowerListener;
    };

    explicit AbilityActors(CharacterPropertyEnum ranking) : Property(ranking) {}

    const CharacterPropertyEnum Property;

    static float GetPower(std::ptrdiff_t position);
    /// The work that one action with this property takes.
    static std::int32_t Cost(CharacterPropertyEnum property);

    std::size_t Count() const { return actors.size(); }
    const Actor& operator[](std::size_t position) const { return actors.at(position); }
    auto begin() const { return actors.begin(); }
    auto end() const { return actors.end(); }
    /// Returns -1 for a player who isn't in the list.
    int GetIndex(const PlayerObject& player) const;
    bool Contains(const PlayerObject& player) const { return GetIndex(player) >= 0; }

    void AddActor(PlayerObject& player);
    void RemoveActor(const PlayerObject& player);
    void ClearActors() { actors.clear(); }
    void Dispose();

    /// Adds the work of `delta` seconds to the progress, and each share to its player's statistic. If that
    /// completes it, the statistic counts once for each player of `credited`.
    void Work(
        GameInstanceStateProgress& progress,
        float delta,
        Common::Game::Stats::PlayerStat stat,
        const AbilityActors& credited);
    void Work(GameInstanceStateProgress& progress, float delta, Common::Game::Stats::PlayerStat stat) {
        Work(progress, delta, stat, *this);
    }

private:
    void Sort();

    std::vector<Actor> actors;
    ConnectionCollector connections;
};

} // namespace GameCore::Data
