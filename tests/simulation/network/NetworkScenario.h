/*
 * Fixture for tests that act on the server of a running NetworkMatch and look at the result on
 * either end. The helpers take a player as their argument, so they work on the server's player and
 * on a client's copy alike, which are separate objects.
 */
#pragma once

#include "messages/events.pb.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/items/BaseItemAbility.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/match/GameCore.h"
#include "simulation/match/Simulation.h"
#include "simulation/network/NetworkMatch.h"
#include "simulation/network/UpdateStatesContext.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"

#include <gmock/gmock.h>

namespace GameCore::Testing {

/// A match without bots at a round trip of 100 ms. Every survivor has two energy drinks and two grenades.
class NetworkScenario : public testing::Test {
protected:
    using PlayerObject = Data::PlayerObject;
    using BaseAbility = Common::Game::Abilities::BaseAbility;
    using Repair = Common::Game::Abilities::Repair;
    using Point = Tools::Point;

    static constexpr std::int32_t SurvivorActor = 1, ManiacActor = 5;

    // Null while the player uses no ability.
    static BaseAbility* CurrentOf(const PlayerObject& player) {
        return player.playerAbilities->CurrentAbility.value();
    }
    static Repair& RepairOf(const PlayerObject& player) {
        return *player.playerAbilities->GetAbility<Repair>();
    }
    // The slot must hold an item, since the result is dereferenced. With the setup below, slot 0
    // has the drinks and slot 1 the grenades.
    static Common::Game::Items::BaseItem& ItemOf(const PlayerObject& player, std::size_t slot) {
        return *player.playerItems->slots().at(slot)->value();
    }

    /// Taps the button on the survivor's client, and waits until all three ends show the repair.
    void StartRepairing() {
        net.Walk(net.survivor, generator.anchors().front());
        // Both arguments come from the client's own level; the server learns of the tap only
        // through the forwarded input.
        net.survivor.me().playerMovement->Input(RepairOf(net.survivor.me()), net.survivor.CopyOf(generator));
        net.Run(0.5f);
        // A failed assertion leaves just this helper, and the calling test goes on.
        ASSERT_EQ(CurrentOf(hosted), &RepairOf(hosted));
    }

    // Must stay the first member, because the references below are bound to parts of it. The
    // connections come last and so are dropped before the match.
    NetworkMatch net{{.survivors = {4, SurvivorRecord({{4, 2, 1}, {2, 2, 1}})}}, 100};
    GameSimulation::Core::Simulation& simulation = net.match.simulation();
    PlayerObject& hosted = net.survivor.hosted;
    Data::Generator& generator = *net.match.level().generators().front();
    ConnectionCollector connections;
};

} // namespace GameCore::Testing
