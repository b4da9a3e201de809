#pragma once

#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>
#include <memory>

namespace GameCore::Common::Game::Abilities {

/// A match in which a test uses abilities as the local player does, and as the host does for the others.
class AbilityScenario : public testing::Test {
protected:
    using Role = Data::Role;
    using PlayerStat = Stats::PlayerStat;
    using Names = std::vector<std::string>;

    /// A spot of the standard arena with nothing in reach.
    static constexpr Point Clearing{31, 15};

    void Begin(Data::Role local);
    void Give(Data::PlayerData& record, std::string_view itemName, int count = 1);
    void SetProperty(CharacterPropertyEnum property, float value) {
        setup.tuning.properties[property] = value;
    }

    PlayerObject& me() const { return match->me(); }
    PlayerObject& mate() const { return match->survivor(1); }
    PlayerObject& maniac() const { return match->maniac(); }
    Generator& generator() const { return *match->level().generators().at(2); }
    PlayerAbilities& abilities() const { return *me().playerAbilities; }
    BaseAbility* current() const { return abilities().CurrentAbility.value(); }
    Items::BaseItem* firstItem() const { return me().playerItems->slots().at(0)->value(); }

    template <class Ability>
    static Ability* Of(const PlayerObject& player) {
        return player.playerAbilities->GetAbility<Ability>();
    }
    template <class Ability>
    Ability* My() const {
        return Of<Ability>(me());
    }
    template <class Ability>
    IAbilityTargetStatus& StatusOf(const GameInstance& target) const {
        return *My<Ability>()->GetAbilityTargetStatus(&target);
    }
    template <class Ability>
    bool Can(const GameInstance& target) const {
        return StatusOf<Ability>(target).CanTrigger()->value();
    }
    /// Taps the ability's button, without the walk that the movement would add.
    template <class Ability>
    void Use(GameInstance& target) const {
        abilities().StartMovingToUsePosition(My<Ability>(), &target);
    }

    void StandAt(PlayerObject& player, const GameInstance& object) const;
    [[nodiscard]] bool RunUntilIdle() const;
    int CountOf(Stats::PlayerStat stat) const;

    /// Returns a list that grows with what the stream sends.
    template <class T>
    const std::vector<T>& Record(const IStream<T>& stream) {
        const auto sent = std::make_shared<std::vector<T>>();
        stream.Listen([sent](const T& value) { sent->push_back(value); }).AddTo(connections);
        return *sent;
    }

    Testing::MatchSetup setup;
    std::unique_ptr<Testing::TestMatch> match;
    /// What the local player's ability set has reported, such as "Repair done".
    Names history;
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game::Abilities
