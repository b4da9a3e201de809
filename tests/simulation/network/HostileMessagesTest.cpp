/*
 * Sends forged inputs to a host, and spoilt updates and start messages to clients, and checks that
 * the ends carry on. Forger builds its messages from real ids, abilities and positions of a level
 * and then damages some of them, because pure noise would hardly get beyond the parser. One test
 * compares the other players before and after each batch of inputs, and another spoils both
 * directions for 2000 ticks. The last two alter the message that starts a client, which may refuse
 * it with a std::runtime_error and no other exception.
 */
#include "engine/core/Log.h"
#include "engine/core/Pick.h"
#include "engine/core/Random.h"
#include "messages/Encoding.h"
#include "messages/Entries.h"
#include "messages/serverProtocol.pb.h"
#include "simulation/events/GameEvents.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/network/NetworkScenario.h"
#include "simulation/objects/DropObject.h"

#include <limits>
#include <tuple>

namespace GameCore::Testing {
namespace {

using namespace Multiplayer::PhotonMessage;

/// Makes messages that are wrong, but near enough to right ones to get past the parser.
class Forger {
public:
    explicit Forger(const Data::Level& match) : level(match) {}

    bool OneIn(int cases) { return random.Next(cases) == 0; }

    // Changes a few bytes in place and never the length; empty input comes back as it is. About
    // half of the new bytes are below 32, which suits the small tags and lengths of the protobuf
    // format, so more of the results can still be parsed.
    std::string Mutated(std::string bytes) {
        for (int changes = random.Next(1, 4); changes > 0 && !bytes.empty(); --changes) {
            Engine::Pick(random, bytes) = static_cast<char>(random.Next(OneIn(2) ? 256 : 32));
        }
        return bytes;
    }

    void SendInputs(ServerHost& server, const Data::PlayerObject& sender) {
        const auto send = [&](std::uint8_t code, const google::protobuf::Message& input) {
            const std::string bytes = Messages::Encode(input);
            // Goes out under the sender's own actor number, so an effect on somebody else could
            // only come from the content. About one message in four is damaged after encoding.
            server.Receive(sender.playerData()->actorNr, code, OneIn(4) ? Mutated(bytes) : bytes);
        };
        if (OneIn(10)) send(PLAYER_MOVE_INPUT, MoveNearSomething(sender));
        for (int i = 0; i < 5; ++i) send(PLAYER_USE_ABILITY_INPUT, AnyUse(sender));
        // A use under a code drawn at random, so that other handlers have to parse it too.
        if (OneIn(3)) send(static_cast<std::uint8_t>(random.Next(100, 110)), AnyUse(sender));
    }

    // Changes the fields of a message that is already parsed, so the result can still be read as
    // an update, with wrong ids and values inside.
    void Spoil(Events::UpdateStateMessage& update) {
        for (auto& record : *update.mutable_updatedobjects()) {
            if (OneIn(20)) record.set_instanceid(AnyId());
            for (auto& state : *record.mutable_data()) {
                if (OneIn(10)) state.set_value(Mutated(state.value()));
            }
        }
        for (int i = 0; i < 5; ++i) *update.add_events() = AnyEvent();
    }

private:
    std::int16_t AnyId() { return OneIn(10) ? 0 : Engine::Pick(random, level.instances())->instanceId; }

    Events::MoveInput MoveNearSomething(const Data::PlayerObject& sender) {
        const Tools::Point point = Engine::Pick(random, level.instances())->GetAnchor(sender);
        Events::MoveInput input;
        // One above the last number handled, so that the move passes for a new one.
        input.set_tickid(sender.lastHandledInput.value() + 1);
        input.set_x(OneIn(20) ? std::numeric_limits<std::int32_t>::min() : point.SerializeX());
        input.set_y(point.SerializeY());
        // Reaches beyond the range of 16 bits, -32768 to 32767, on both sides.
        input.set_direction(random.Next(-70000, 70000));
        input.set_ping(OneIn(20) ? -1 : 1);
        return input;
    }

    Events::UseAbilityInput AnyUse(const Data::PlayerObject& user) {
        const std::vector abilities(user.playerAbilities->begin(), user.playerAbilities->end());
        const auto& ability = *Engine::Pick(random, abilities);
        Events::UseAbilityInput input;
        input.set_abilityid(ability.ability.id);
        // About three in four uses name a target that the ability itself offers, so that some of
        // them get as far as being carried out.
        input.set_targetid(OneIn(4) ? AnyId() : Engine::Pick(random, ability.GetTargets())->instanceId);
        if (!OneIn(2))
            input.set_sourceid(OneIn(4) ? AnyId() : Engine::Pick(random, level.drops())->instanceId);
        return input;
    }

    // The arguments of a use, under any type of event.
    Events::GameEventInfo AnyEvent() {
        const Data::PlayerObject& player = *Engine::Pick(random, level.players());
        const Events::UseAbilityInput use = AnyUse(player);
        Multiplayer::UseAbilityEvent event;
        event.instanceId = OneIn(5) ? AnyId() : player.instanceId;
        event.abilityId.value(OneIn(5) ? AnyId() : static_cast<std::int16_t>(use.abilityid()));
        event.targetId.value(static_cast<std::int16_t>(use.targetid()));
        // A use without a source reads as 0 here.
        event.sourceId.value(static_cast<std::int16_t>(use.sourceid()));
        event.reconnect.value(OneIn(2));
        Events::GameEventInfo info = event.Serialize();
        if (OneIn(2)) info.set_eventtype(static_cast<Events::GameEventType>(random.Next(12)));
        if (OneIn(20)) info.mutable_data(0)->clear_value();
        return info;
    }

    const Data::Level& level;
    // A fixed seed, so a failure comes back with the same messages.
    Engine::Random random{22};
};

MatchSetup WellEquipped(bool botsOn) {
    return {
        .survivors =
            {SurvivorRecord({{2, 9, 1}, {3, 9, 1}, {4, 1, 1}, {5, 9, 1}}),
             SurvivorRecord({{2, 9, 1}, {4, 9, 1}}),
             SurvivorRecord({{7, 9, 1}, {8, 9, 1}}),
             SurvivorRecord({{5, 9, 1}})},
        .maniac = ManiacRecord({{101, 9, 1}, {102, 9, 1}, {103, 2, 1}, {106, 9, 1}}),
        .botsOn = botsOn};
}

/// All that a player's own inputs decide.
auto DoingsOf(const Data::PlayerObject& player) {
    std::vector<int> stock;
    for (const auto* item : player.playerItems->items()) stock.push_back(item->count().value());
    return std::tuple(
        stock,
        ToText(player.GetPosition()),
        player.lastHandledInput.value(),
        player.playerAbilities->CurrentAbility.value(),
        player.inspectingPlayer.value());
}

TEST(HostileMessages, InputsNeverActForAnotherPlayer) {
    for (const Data::Role role : {Data::Role::Survivor, Data::Role::Maniac}) {
        NetworkMatch net(WellEquipped(false));
        const Data::PlayerObject& sender = (role == Data::Role::Maniac ? net.maniac : net.survivor).hosted;
        const auto doingsOfOthers = [&] {
            std::vector<decltype(DoingsOf(sender))> all;
            for (const auto* player : sender.level->players()) {
                if (player != &sender) all.push_back(DoingsOf(*player));
            }
            return all;
        };
        Forger forger(*sender.level);
        for (int tick = 0; tick < 1500; ++tick) {
            // The snapshots enclose only the receipt of the inputs. The tick comes after, since it
            // may rightly change other players.
            const auto before = doingsOfOthers();
            forger.SendInputs(net.server, sender);
            ASSERT_EQ(doingsOfOthers(), before) << tick;
            net.match.Tick();
        }
        // Without this the test would also pass if the host refused everything.
        EXPECT_THAT(net.match.host.usedItems, testing::Not(testing::IsEmpty()))
            << "no forged use got through";
    }
}

TEST(HostileMessages, ForgedInputsAndSpoiltUpdatesBreakNoEnd) {
    const Engine::LogCapture log;
    NetworkMatch net(WellEquipped(true), 100);
    Forger forger(net.match.level());
    for (int tick = 0; tick < 2000; ++tick) {
        for (NetworkMatch::Client* client : net.clients) {
            forger.SendInputs(net.server, client->hosted);
            for (NetworkMatch::Packet& packet : client->toClient) {
                // Takes each queued packet for an update, and spoils it again in every tick that
                // it stays in the queue.
                auto update = Messages::Parse<Events::UpdateStateMessage>(packet.bytes);
                forger.Spoil(update);
                packet.bytes = Messages::Encode(update);
            }
        }
        ASSERT_NO_THROW(net.Tick()) << tick;
    }
    // Complaints about a state or an event are expected; another entry would mean that the fault
    // spread further.
    for (const auto& entry : log.entries()) {
        ASSERT_THAT(entry.text, testing::ContainsRegex("Replicated state|Event"))
            << "only a message may be at fault";
    }
}

TEST(HostileMessages, AStartMessageWithAPlayerWithoutARecordIsRefusedBeforeItsItemsAreRead) {
    constexpr std::int32_t key = 13; // looks at its carrier's abilities
    const TestMatch match({.survivors = {SurvivorRecord({{key, 1, 1}})}});
    Events::StartGameMessage start = match.level().SerializeAll();
    for (auto& object : *start.mutable_createdobjects()) {
        if (object.instanceid() == match.me().instanceId) {
            // Replaces only the entry of the record, found by its index; the player's items stay
            // in the message.
            Messages::Set(*object.mutable_data(), match.me().playerDataState.Index(), "");
        }
    }
    // A user of this match, so that the refusal can't be for an unknown user.
    Follower follower(match.me().playerData()->userId);
    EXPECT_THROW(follower.Receive(GAME_START, Messages::Encode(start)), std::runtime_error);
}

TEST(HostileMessages, AMutatedStartMessageIsRefusedOrPlayable) {
    const Engine::LogCapture log;
    TestMatch match(WellEquipped(false));
    const std::string start = Messages::Encode(match.level().SerializeAll());
    Forger forger(match.level());
    int started = 0;
    for (int attempt = 0; attempt < 150; ++attempt) {
        Follower follower(match.me().playerData()->userId);
        try {
            follower.Receive(GAME_START, forger.Mutated(start));
        } catch (const std::runtime_error&) {
            // A refusal is a right outcome; another type of exception fails the test.
            continue;
        }
        ++started;
        match.Tick();
        follower.Tick();
    }
    // Both outcomes have to occur: at least 11 starts and at least one refusal in 150 attempts.
    EXPECT_GT(started, 10);
    EXPECT_LT(started, 150);
}

} // namespace
} // namespace GameCore::Testing
