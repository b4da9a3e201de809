/*
 * Checks that a dropped item survives a round trip through its create record, and when a survivor
 * may pick it up. The fixture takes the first drop of the level and two survivors who differ only
 * in how many items they carry. The pick-up tests set the drop's fields directly and then either
 * let time run or update the reactive graphs by hand.
 */
#include "simulation/objects/DropObject.h"

#include "engine/core/Make.h"
#include "messages/Entries.h"
#include "messages/events.pb.h"
#include "simulation/TestMatch.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/objects/DropStatus.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Testing {
namespace {

using Data::DropObject;
using Tools::Point;

constexpr Data::ItemSlot someItem{.item = 1, .count = 3, .level = 2};

struct DropTest : ::testing::Test {
    // Survivor 0 carries one item and has room for more; the four items of survivor 1 fill all its
    // slots.
    TestMatch match{{.survivors = {SurvivorRecord({someItem}), SurvivorRecord(std::vector(4, someItem))}}};
    DropObject& drop = *match.level().drops()[0];
};

TEST_F(DropTest, ACopyBuildsTheItemWithItsLevel) {
    const auto copy = Engine::Make<DropObject>();
    copy->Create(drop.Create());
    ASSERT_NE(copy->Item(), nullptr);
    EXPECT_EQ(copy->Item()->item.id, 1);
    EXPECT_EQ(copy->Item()->level, 2);
    EXPECT_EQ(copy->Item()->count().value(), 3);
    EXPECT_EQ(copy->CanBePickedBy(), Data::RoleFlags::Survivor);
}

TEST_F(DropTest, AnUnknownCodeGivesNoEntity) {
    for (const char* code : {"\xFF\xFF", "\x39\x30"}) {
        Events::GameInstanceCreateInfo record = drop.Create();
        const auto copy = Engine::Make<DropObject>();
        // The copy is filled from the good record first, so the bad code has to clear an entity
        // that is already there, not just fail to set one.
        copy->Create(record);
        Messages::Set(*record.mutable_data(), drop.entity.Index(), code);
        copy->Create(record);
        EXPECT_EQ(copy->entity.value(), nullptr);
    }
}

TEST_F(DropTest, IsReadyOnceItHasAppearedOnTheMap) {
    EXPECT_FALSE(drop.ReadyToBePicked->value());
    // The drop becomes ready two seconds after it is put on the map: not at 1.9, but at 2.1.
    drop.appearTime.value(2);
    drop.collected.value(false);
    match.Run(1.9f);
    EXPECT_FALSE(drop.ReadyToBePicked->value());
    match.Run(0.2f);
    EXPECT_TRUE(drop.ReadyToBePicked->value());
}

TEST_F(DropTest, AnItemCanBePickedFromNearbyWithAnEmptySlot) {
    const Point spot(21, 15);
    drop.position.value(spot);
    drop.collected.value(false);
    // Declared before the statuses that are built on it, so that it is destroyed after them.
    CellsGraph graph;
    const auto withRoom = drop.Item()->CreateDropStatus(match.survivor(0));
    const Data::ItemDropStatus withFullSlots(match.survivor(1), drop, graph);
    // Shares the survivor with full slots, so a different answer from the status above can only
    // come from the slot rule.
    const Data::NonItemDropStatus needingNoSlot(match.survivor(1), drop, graph);
    const auto approach = [&](float distance) {
        for (const int survivor : {0, 1}) match.Place(match.survivor(survivor), spot + Point(distance, 0));
        graph.Update();
        // The local graph serves the two statuses that were built with it. The one made by the
        // item was given no graph, so the survivor's own is updated as well.
        match.survivor(0).playerItems->UpdateGraph.Update();
    };

    approach(1.6f);
    EXPECT_FALSE(withRoom->CanBePicked().value());
    EXPECT_FALSE(needingNoSlot.InAvailableRange().value());
    // The range includes its limit: 1.5 is near enough, 1.6 was not.
    approach(1.5f);
    EXPECT_TRUE(withRoom->CanBePicked().value());
    EXPECT_FALSE(withFullSlots.CanBePicked().value());
    EXPECT_TRUE(needingNoSlot.CanBePicked().value());

    // A collected drop can't be picked, yet the range check ignores this and stays true.
    drop.collected.value(true);
    approach(1.5f);
    EXPECT_FALSE(needingNoSlot.CanBePicked().value());
    EXPECT_TRUE(needingNoSlot.InAvailableRange().value());
}

} // namespace
} // namespace GameCore::Testing
