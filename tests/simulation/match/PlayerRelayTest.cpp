/*
 * Checks what a player's relay hands on and when: an emotion reaches the local listeners at once,
 * while moves, ability uses and requests to watch a player wait until SendInput passes them to a
 * callback. The callback here only notes what it gets, so that the order, numbering and
 * reliability of the messages can be compared as text.
 */
#include "simulation/match/PlayerRelay.h"

#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/network/NetworkMatch.h"
#include "simulation/players/PlayerObject.h"

#include <gmock/gmock.h>
#include <google/protobuf/message.h>

namespace GameCore::Common::Game {
namespace {

TEST(PlayerRelay, ShowsEmotionsAtOnceAndCallsAConnectionBadFrom300Milliseconds) {
    const Testing::TestMatch match;
    Multiplayer::PlayerRelay& relay = *match.me().playerRelay;
    std::int32_t shown = 0;
    match.me().emotionStream.Listen([&](std::int32_t emotion) { shown = emotion; }).AddTo(match.me().tails);
    relay.AddEmotionInput(3);
    EXPECT_EQ(shown, 3);

    relay.RTT.value(299);
    EXPECT_FALSE(relay.badConnection->value());
    relay.RTT.value(300);
    EXPECT_TRUE(relay.badConnection->value());
}

TEST(PlayerRelay, SendsTheMoveAndThenTheLatestOfEachOtherInputOnce) {
    Testing::NetworkMatch net;
    PlayerObject& me = net.survivor.me();
    std::vector<std::string> sent;
    const auto note = [&](std::uint8_t code, const auto& input, std::int32_t, bool reliable) {
        sent.push_back(std::to_string(code) + (reliable ? " reliable " : " ") + input.ShortDebugString());
    };
    net.survivor.hosted.playerRelay->SendInput(note); // runs only on the client

    auto* const ability = me.playerAbilities->GetAbilityById(1000);
    // Coordinates go out in hundredths cut to 16 bits: 400 becomes 40000, which wraps to 40000 -
    // 65536 = -25536, and -1.234 becomes -123.
    me.playerMovement->SetPosition({400, -1.234f});
    me.playerMovement->SetRotation(-90);
    me.playerAbilities->AbilityCanceledByPlayer.Send(ability, &me);
    me.playerAbilities->AbilityStartedWaitingForServerApproval.Send(ability, &me, &me);
    // Replaces the use before it, which is still unsent: one use goes out, and without a source,
    // since this one has none.
    me.playerAbilities->AbilityStartedWaitingForServerApproval.Send(
        ability, &net.survivor.CopyOf(net.maniac.hosted), nullptr);
    me.playerRelay->AddInspectPlayerInput(nullptr);
    me.playerRelay->SendInput(note);
    // The first call used up the other inputs, so this one sends just a move, with the tick id
    // raised from 11 to 12.
    me.playerRelay->SendInput(note);
    EXPECT_THAT(
        sent,
        testing::ElementsAre(
            "102 tickId: 11 lastUpdateId: 10 x: -25536 y: -123 direction: -90",
            "103 reliable id: 11 abilityId: 1000 targetId: 5",
            "104 reliable id: 11 abilityId: 1000 targetId: 1",
            "106 reliable id: 11",
            testing::StartsWith("102 tickId: 12 ")));
}

TEST(PlayerRelay, KeepsWhatHappensWhileItIsStopped) {
    Testing::NetworkMatch net;
    PlayerObject& me = net.survivor.me();
    std::vector<int> codes;
    const auto note = [&](std::uint8_t code, const auto&...) { codes.push_back(code); };
    me.playerRelay->Stop();
    me.playerRelay->AddInspectPlayerInput(nullptr);
    // A stopped relay sends not even the move, but keeps the request, which follows the move once
    // the relay runs again.
    me.playerRelay->SendInput(note);
    EXPECT_THAT(codes, testing::IsEmpty());
    me.playerRelay->Start();
    me.playerRelay->SendInput(note);
    EXPECT_THAT(codes, testing::ElementsAre(102, 106));

    // Moves the local position 5 units off, so that Reset has something to bring back.
    me.playerMovement->SetPosition(me.GetPosition() + Point(5, 0));
    me.playerRelay->Reset();
    EXPECT_EQ(me.playerMovement->localPosition().value(), me.GetPosition());
}

} // namespace
} // namespace GameCore::Common::Game
