/*
 * Checks that messages and infos come back from their pools after use, when the pools themselves
 * are replaced, and how an event's arguments pass through an info. The tests share one global
 * WrappersConfig, so its pools carry over from one test to the next.
 */
#include "simulation/network/wrappers/WrappersConfig.h"

#include "simulation/events/GameEvents.h"

#include <gtest/gtest.h>

namespace GameCore::Multiplayer::Wrappers {
namespace {

TEST(Wrappers, ADespawnedMessageAndItsInfosAreReusedWithTheirValuesButWithoutMasks) {
    WrappersConfig& config = WrappersConfig::Inst();
    config.BindOffline();
    const auto message = config.UpdateMessagePool->Get();
    const auto update = config.UpdateInfoPool->Get(typeid(int)),
               nested = config.UpdateInfoPool->Get(typeid(int));
    const auto event = config.EventInfoPool->Get(typeid(EmotionEvent));
    // Set to something other than zero, so that the reset is visible below.
    update->InstanceId = update->Mask = nested->Mask = event->Mask = 3;
    update->Set(1, nested);
    message->AddUpdate(update);
    message->AddEvent(event);
    message->ClearAndDespawn();

    EXPECT_EQ(config.UpdateMessagePool->Get(), message);
    message->ForEachUpdate([](auto&) { ADD_FAILURE() << "an update was kept"; });
    // Infos are pooled by type, so a request for another type must not return this one.
    EXPECT_NE(config.UpdateInfoPool->Get(typeid(float)), update);
    EXPECT_EQ(config.UpdateInfoPool->Get(typeid(int)), update);
    EXPECT_EQ(config.EventInfoPool->Get(typeid(EmotionEvent)), event);
    // The combined bits are zero only if all four fields were reset.
    EXPECT_EQ(update->InstanceId | update->Mask | nested->Mask | event->Mask, 0);
    EXPECT_TRUE(update->Get(1));
}

TEST(Wrappers, OnlyGoingOfflineReplacesThePoolsAndTheirInfosMayOutliveThem) {
    WrappersConfig& config = WrappersConfig::Inst();
    // Weak, so that the test itself doesn't keep the pool alive.
    const std::weak_ptr pool = config.EventInfoPool;
    const auto info = config.EventInfoPool->Get(typeid(EmotionEvent));
    // Neither repeating the offline state nor going online replaces the pool; the step back to
    // offline does.
    config.Online(false);
    config.Online(true);
    EXPECT_FALSE(pool.expired());
    config.Online(false);
    EXPECT_TRUE(pool.expired());
    // The pool is gone by now, and giving the info back must still work.
    info->Despawn();
}

TEST(Wrappers, CarryTheArgumentsOfAnEvent) {
    const auto info = WrappersConfig::Inst().EventInfoPool->Get(typeid(EndAbilityEvent));
    EndAbilityEvent sent, received;
    sent.targetId.value(-7);
    sent.targetId.AddDataToInfo(*info);
    // The info holds only a target id, so reading the ability id from it must leave this 5
    // untouched.
    received.abilityId.value(5);
    received.abilityId.GetDataFromInfo(*info);
    received.targetId.GetDataFromInfo(*info);
    EXPECT_EQ(received.abilityId.value(), 5);
    EXPECT_EQ(received.targetId.value(), -7);
}

} // namespace
} // namespace GameCore::Multiplayer::Wrappers
