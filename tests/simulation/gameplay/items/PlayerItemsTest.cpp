/*
 * Covers how a player's slots, the items in them and the shared group cooldowns stay in step.
 * Slots change by use, by direct assignment or by a received id, and in each case the item's
 * carrier and its selection for auto-casting have to follow. Cooldowns belong to groups, not
 * items, so they outlast an item that is used up. Replicate stands in for the network where a test
 * needs a server and a client side.
 */
#include "simulation/gameplay/items/PlayerItems.h"

#include "engine/core/Make.h"
#include "messages/events.pb.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/items/BaseItemAbility.h"
#include "simulation/gameplay/items/ItemFactory.h"
#include "simulation/gameplay/items/ItemMatch.h"
#include "simulation/gameplay/items/SurvivorItems.h"
#include "simulation/gameplay/items/UnlockItems.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game::Items {
namespace {

// Carries a value from one state to another through an update message. The receiver is given the
// sender's index first, so that both go by the same one although they were created apart.
void Replicate(Data::IGameInstanceState& from, Data::IGameInstanceState& to) {
    Events::GameInstanceUpdateInfo update;
    from.AddDataToInfo(update, true);
    to.SetIndex(from.Index());
    to.GetDataFromInfo(update, 0);
}

TEST(PlayerItems, TheLastUseEmptiesTheSlotAndTheGroupKeepsCoolingDown) {
    ItemMatch match({"Bandage", "MedKit", "Nippers", "Key"}, 1);
    const BaseItem& bandage = match.item(0);
    // Four items with one unit each fill the slots, so the empty slot found later must be the one
    // the bandage left.
    EXPECT_FALSE(match.items().HasEmptySlot());
    ASSERT_TRUE(match.Use(0));

    EXPECT_FALSE(match.items().HasItem(bandage));
    EXPECT_TRUE(match.items().HasEmptySlotCell()->value());
    EXPECT_EQ(match.items().GetEmptySlot(), match.items().slots()[0].get());
    EXPECT_EQ(bandage.carrier.value(), nullptr);
    // Without a carrier the bandage reads no cooldown, although its group is still cooling for the
    // player.
    EXPECT_EQ(bandage.GetCooldown().value(), 0);

    // MedKit shares the bandage's group, so it cools down without having been used. The value is a
    // fraction: a second after the use, more than 0.9 is left. Nippers, from another group, can be
    // used at once.
    EXPECT_GT(match.item(1).GetCooldown().value(), 0.9f);
    EXPECT_FALSE(match.Use(1));
    EXPECT_TRUE(match.Use(2));
    match.Run(bandage.values().cooldown);
    EXPECT_TRUE(match.Use(1));
}

TEST(PlayerItems, AnUnlimitedItemCoolsDownButIsNeitherConsumedNorReported) {
    ItemMatch match({"Bandage"}, 1, true);
    ASSERT_TRUE(match.Use());
    // One unit is all there was, so a consumed bandage would have emptied the slot.
    EXPECT_EQ(match.item().count().value(), 1);
    EXPECT_GT(match.item().GetCooldown().value(), 0);
    EXPECT_TRUE(match.host.usedItems.empty());
}

TEST(PlayerItems, FindsAnItemByItsExactClass) {
    ItemMatch match({"GoldenLockpick"});
    // The lookup compares exact classes, so a golden lockpick does not answer a search for a plain
    // one.
    EXPECT_EQ(match.items().GetItemOfType<GoldenLockpick>(), &match.item());
    EXPECT_EQ(match.items().GetItemOfType<Lockpick>(), nullptr);
}

TEST(PlayerItems, AReceivedIdThatNamesNoDropEmptiesTheSlot) {
    ItemMatch match({"Bandage"});
    BaseItem& bandage = match.item();
    PlayerItems::Slot& slot = *match.items().slots()[0];
    const auto receive = [&](std::int32_t id) {
        Data::GameInstanceState<std::int32_t> sent(id);
        Replicate(sent, dynamic_cast<Data::IGameInstanceState&>(slot));
    };
    // Three ways to name no drop: zero, a number that belongs to no object here, and the id of an
    // object that exists but is a player.
    for (const std::int32_t id : {0, 9999, static_cast<std::int32_t>(match.maniac().instanceId)}) {
        receive(id);
        EXPECT_EQ(slot.value(), nullptr) << id;
        EXPECT_EQ(bandage.carrier.value(), nullptr);
        // The real id brings the same object back and restores its carrier, so the next round
        // starts from a filled slot again.
        receive(bandage.instanceId());
        EXPECT_EQ(slot.value(), &bandage);
        EXPECT_EQ(bandage.carrier.value(), &match.me());
    }
}

TEST(PlayerItems, AnAutoCastItemIsToggledInsteadOfUsed) {
    struct AutoCastKit : HealItem {
        using HealItem::HealItem;
        bool AutoCast() const override { return true; }
    };
    ItemMatch match({"HealItem"});
    const auto kit = Engine::Make<AutoCastKit>(match.item().item);
    // The kit lands in slot 1, next to the ordinary item in slot 0. The end of the test relies on
    // that.
    match.items().AddItem(*kit, 1);
    const auto& source = kit->Ability()->ItemSource;

    for (const bool selected : {true, false, true}) {
        // The return value is the new selection rather than a success: three triggers in a row
        // give true, false, true.
        EXPECT_EQ(match.items().TriggerItem(kit.get()), selected);
        EXPECT_EQ(kit->SelectedAsAutoCastItem.value(), selected);
        EXPECT_EQ(source.value() == kit.get(), selected);
    }
    // The loop ends with the kit selected, so emptying its slot has a selection to clear, both on
    // the kit and in the ability's source.
    match.items().slots()[1]->value(nullptr);
    EXPECT_EQ(source.value(), nullptr);
    EXPECT_FALSE(kit->SelectedAsAutoCastItem.value());
}

TEST(PlayerItems, AnItemMaySetAConditionForItsCarrier) {
    struct PickyKit : HealItem {
        using HealItem::HealItem;
        bool OverridesCarrierValidation() const override { return true; }
        // Hands out the cell itself, so the ability follows later changes of accepts without
        // asking for a new validation.
        Validation CreateCarrierValidationInternal(PlayerObject&) const override { return Shared(accepts); }
        Cell<bool> accepts;
    };
    ItemMatch match({"HealItem"});
    const auto kit = Engine::Make<PickyKit>(match.item().item);
    match.items().AddItem(*kit, 1);
    match.items().SelectItemAsAutocast(*kit);
    for (const bool accepts : {false, true, false}) {
        kit->accepts.value(accepts);
        EXPECT_EQ(kit->Ability()->CanUseAbility()->value(), accepts);
    }
    // accepts is false at this point, so the ability can become usable again only if the kit's
    // condition is dropped together with the kit as its source.
    kit->Ability()->ItemSource.value(&match.item());
    EXPECT_TRUE(kit->Ability()->CanUseAbility()->value()) << "another item has no such condition";
    // The kit's handle is declared after the match and goes out of scope first, so the slot lets
    // go of the kit beforehand.
    match.items().slots()[1]->value(nullptr);
}

TEST(PlayerItems, OnlyAPlayerOnHisFeetCanPickDrops) {
    ItemMatch match({"HealItem"});
    const auto canPick = match.items().carrierCanPickDrop();
    EXPECT_TRUE(canPick->value());
    // A wounded player may still pick drops; the same cell turns false once he is stunned.
    match.Wound(match.me());
    EXPECT_TRUE(canPick->value());
    match.Stun(match.me());
    EXPECT_FALSE(canPick->value());
}

TEST(ItemFactory, TakesTheTypeFromAnObjectsRecord) {
    ItemMatch match({"Stone"});
    Events::GameInstanceCreateInfo info;
    // The subtype of the record holds the configured item id, not the id of an instance.
    info.set_instancesubtype(match.item().item.id);
    EXPECT_EQ(ItemFactory::CreateItem(info)->item.name, "Stone");
}

TEST(ItemGroupCooldowns, AClientCountsDownFromTheStartAndStopsWithTheServer) {
    constexpr auto group = ItemGroupTypes::Maniac_Mask;
    const auto server = Engine::Make<ItemGroupCooldowns>();
    const auto client = Engine::Make<ItemGroupCooldowns>();
    server->InitServer();
    client->InitClient();
    const auto part = client->GetGroupCooldownPartCell(group);

    // 8 seconds left at a part of 0.8 means a full length of 10. After 3 seconds on the client 5
    // are left, and the part is 0.5.
    server->SetCooldown(group, 8, 0.8f);
    Replicate(*server, *client);
    EXPECT_FLOAT_EQ(part->value(), 0.8f);
    client->Update(3);
    EXPECT_FLOAT_EQ(part->value(), 0.5f);

    // 9 seconds overshoot the remaining 8, and the cell must stop at 0. The client still has 5
    // seconds by its own count, so only the next replicated state can bring it to 0.
    server->Update(9);
    EXPECT_EQ(server->GetGroupCooldownCell(group)->value(), 0);
    Replicate(*server, *client);
    EXPECT_EQ(part->value(), 0);
}

} // namespace
} // namespace GameCore::Common::Game::Items
