#pragma once

#include "reactive/cells/DerivedCell.h"
#include "simulation/events/HitResultTypes.h"

#include <map>
#include <memory>
#include <typeindex>
#include <utility>
#include <vector>

namespace GameCore::Common::Game {

/// Which abilities are being used on which objects. A player who still walks to the target doesn't count, nor
/// do abilities that a player gains after this was made.
class LevelAbilities {
public:
    using AbilityCell = std::shared_ptr<ICell<Abilities::BaseAbility*>>;

    explicit LevelAbilities(const std::vector<GameInstance*>& objects);

    /// The ability that the caster uses on the target. Returns no cell if it has none for that target.
    AbilityCell GetAbility(const GameInstance& caster, const GameInstance& target) const;

    /// Whether anybody uses an ability of exactly this class on the object.
    std::shared_ptr<ICell<bool>>
    IsTargetOfAbility(std::type_index abilityClass, const GameInstance& instance);
    template <class Ability>
    std::shared_ptr<ICell<bool>> IsTargetOfAbility(const GameInstance& instance) {
        return IsTargetOfAbility(typeid(Ability), instance);
    }

    void Dispose();

    /// The outcome of each hit that is decided on this side, with its target.
    Stream<Abilities::BaseAbility*, GameInstance*, HitResultTypes> hitResultCheckStream;

private:
    using Id = std::int16_t;

    void AddCaster(PlayerObject& caster);

    std::map<std::pair<Id, Id>, DerivedCell<Abilities::BaseAbility*>> pairs; ///< by target, then caster
    std::map<std::pair<Id, std::type_index>, DerivedCell<bool>> targets;
};

} // namespace GameCore::Common::Game
