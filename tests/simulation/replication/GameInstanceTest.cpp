/*
 * Checks that a replicated object can be rebuilt elsewhere from its records. Create() yields a
 * full start record, the factory turns that into an empty object of the right kind, and
 * Create(record) fills it. Later changes travel through Serialize() and Deserialize(), or through
 * CollectUpdate() for one viewer. The remaining tests cover the fixed keys of the player's states,
 * what outlives Destroy(), and the anchors and footprint read from a spawn point.
 */
#include "simulation/replication/GameInstance.h"

#include "engine/core/Make.h"
#include "messages/events.pb.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/replication/GameInstanceFactory.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(GameInstance, TheFactoryRebuildsEveryObjectFromItsStartRecord) {
    Testing::TestMatch match;
    match.level().generators()[0]->repairProgress.value(1);
    for (GameInstance* original : match.level().instances()) {
        const Events::GameInstanceCreateInfo record = original->Create();
        const auto copy = GameInstanceFactory::Create(record);
        // The level is itself among the instances, but the factory makes no object for it. The
        // loop has to move on here, since copy is null and would be dereferenced below.
        if (original == &match.level()) {
            EXPECT_EQ(copy, nullptr);
            continue;
        }
        copy->Create(record);
        EXPECT_EQ(copy->ToString(), original->ToString());
        EXPECT_EQ(copy->uniqueId, original->uniqueId);
        EXPECT_EQ(copy->GetState(), original->GetState());
        if (!original->IsPlayer()) {
            EXPECT_EQ(copy->Create().DebugString(), record.DebugString());
        }
        EXPECT_TRUE(copy->isRemote());
    }
}

// Records address a state by its index, so both ends must agree on these numbers. A new or renamed
// state that shifts one of them breaks this test.
TEST(GameInstance, APlayersStatesHaveTheirReleasedKeys) {
    const auto player = Engine::Make<PlayerObject>();
    EXPECT_EQ(player->playerDataState.Index(), 0);
    EXPECT_EQ(player->position.Index(), 1);
    EXPECT_EQ(player->playerEffects->Index(), 9);
    EXPECT_EQ(player->rotation.Index(), 15);
    EXPECT_EQ(player->RTT.Index(), 16);
    EXPECT_EQ(player->TickId.Index(), 21);
}

TEST(GameInstance, AnUpdateRecordCarriesOnlyWhatHasChanged) {
    const auto door = Engine::Make<Door>();
    const auto copy = Engine::Make<Door>();
    door->instanceId = 12;
    door->Create();
    // Set after Create(), so the update holds this one entry. The copy was never given an id and
    // is still called Door-12, so the id travels in the record as well.
    door->opener.value(3);

    const Events::GameInstanceUpdateInfo record = door->Serialize();
    EXPECT_EQ(record.data_size(), 1);
    copy->Deserialize(record, 0);
    EXPECT_EQ(copy->ToString(), "Door-12");
    EXPECT_TRUE(copy->opened->value());
}

TEST(GameInstance, ADestroyedOneKeepsItsStatesButNoLongerTicks) {
    Testing::TestMatch match;
    Gate& gate = *match.level().gates()[0];
    gate.openProgress.value(1);
    gate.Destroy();
    match.Run(1);
    // The progress of 1 was set before Destroy(), and the timer still stands at 3 after the run,
    // so no tick has counted it down.
    EXPECT_EQ(gate.openTimer.value(), 3);
    EXPECT_EQ(gate.GetState(), 1);

    int shownAtOnce = 0;
    ConnectionCollector connections;
    gate.openProgress.forceUpdate.Listen([&] { ++shownAtOnce; }).AddTo(connections);
    gate.ForceUpdateCurrentState();
    EXPECT_EQ(shownAtOnce, 1);
}

TEST(GameInstance, AViewerWhoIsUpToDateGetsNoMessage) {
    const auto door = Engine::Make<Door>();
    door->instanceId = 12;
    const auto collect = [&](std::int64_t pass) {
        std::optional<Events::UpdateStateMessage> message;
        const auto range = Tools::StateDeliveryDistances::SmallRange;
        door->CollectUpdate(message, {1, false, range, Tools::StateUpdateFrequency::MediumFrequency, pass});
        return message;
    };
    // The first pass has to send, as viewer 1 has had nothing yet. The second differs only in its
    // pass number and leaves the optional empty.
    EXPECT_EQ(collect(1).value().updatedobjects(0).instanceid(), 12);
    EXPECT_FALSE(collect(2));
}

TEST(GameInstance, TakesItsFootprintAndAnchorsFromItsSpawnPoint) {
    const auto player = Engine::Make<PlayerObject>();
    const auto door = Engine::Make<Door>();
    door->spawnPoint = std::make_shared<SpawnData>();
    door->spawnPoint->position = {9, 9};
    EXPECT_FALSE(door->Rect());
    EXPECT_EQ(door->GetAnchor(*player), Point(9, 9));
    EXPECT_TRUE(door->IsPositionNearAnyAnchor({9, 10}, 1));

    door->spawnPoint->anchorsRaw = {5, 5, 3, 4, 4, 3};
    // The raw numbers are pairs: (5, 5), (3, 4) and (4, 3). Once there are anchors they replace
    // the position, so (9, 10) is no longer near although it is 1 away from (9, 9).
    door->spawnPoint->hasRect = true;
    door->spawnPoint->rectRaw = {0, 0, 2, 0, 2, 3, 0, 3};
    EXPECT_EQ(door->GetAnchor(*player), Point(3, 4)); // the first of the two nearest
    EXPECT_FALSE(door->IsPositionNearAnyAnchor({9, 10}, 1));
    EXPECT_TRUE(door->IsPositionNearAnyAnchor({5, 6}, 1));
    // The raw corners reach from y 0 to 3, but the footprint lies between 0 and -3, so the edge
    // nearest to (1, -5) is at y = -3.
    EXPECT_EQ(door->Rect()->GetNearestEdgePoint({1, -5}), Point(1, -3));
}

} // namespace
} // namespace GameCore::Data
