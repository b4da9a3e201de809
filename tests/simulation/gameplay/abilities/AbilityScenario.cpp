/*
 * Prepares a match for ability tests and logs how the local player uses abilities. Items and
 * properties must be put into the setup before Begin, which builds the match from it and attaches
 * the listeners.
 */
#include "simulation/gameplay/abilities/AbilityScenario.h"

#include "config/DevelopmentConfig.h"
#include "simulation/properties/PlayerStats.h"

namespace GameCore::Common::Game::Abilities {

void AbilityScenario::Begin(Data::Role local) {
    setup.local = local;
    // The old match must be gone before the new one is built, as only one may exist; assignment
    // alone would construct the new one first.
    match.reset();
    match = std::make_unique<Testing::TestMatch>(setup);

    const auto note = [this](std::string event) {
        // The event text is captured by value because the listener outlives this call.
        return [this, event](const auto& use) { history.push_back(std::get<0>(use)->ToString() + event); };
    };
    abilities().AbilityTriggered.Listen(note(" started")).AddTo(connections);
    abilities().AbilityDone.Listen(note(" done")).AddTo(connections);
    abilities().AbilityCanceled.Listen(note(" cancelled")).AddTo(connections);
    abilities().AbilityProcessEnded.Listen(note(" ended")).AddTo(connections);
}

void AbilityScenario::Give(Data::PlayerData& record, std::string_view itemName, int count) {
    for (const auto& entry : Data::DevelopmentConfig::message().items()) {
        // A name that matches no item adds nothing, without an error.
        if (entry.value().name() == itemName)
            record.items.push_back({.item = entry.key(), .count = count, .level = 1});
    }
}

void AbilityScenario::StandAt(PlayerObject& player, const GameInstance& object) const {
    match->Place(player, object.GetAnchor(player));
}

bool AbilityScenario::RunUntilIdle() const {
    // Returns true at once, without a tick, when no ability is in use.
    return match->RunUntil([this] { return !current(); });
}

int AbilityScenario::CountOf(Stats::PlayerStat stat) const { return (*me().playerStats)[stat].count; }

} // namespace GameCore::Common::Game::Abilities
