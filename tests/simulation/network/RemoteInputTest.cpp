/*
 * Hands inputs straight to the server's simulation, without packets or delay, and checks which are
 * applied, refused or ignored and which events go out in answer. Events wait in the update context
 * until a pass, so the tests call SentEvents to run one by hand and collect what it sends. The
 * last two tests use a bare TestMatch, one to stay in the countdown and one to do without an
 * update context.
 */
#include "simulation/events/PhotonMessage.h"
#include "simulation/network/NetworkScenario.h"
#include "simulation/objects/DropObject.h"

namespace GameCore::Testing {
namespace {

// A ping of 0 asks for no lead, so the player should land on the point itself.
Events::MoveInput MoveTo(Tools::Point point, std::uint32_t tickId, std::int32_t ping = 0) {
    Events::MoveInput input;
    input.set_tickid(tickId);
    input.set_x(point.SerializeX());
    input.set_y(point.SerializeY());
    input.set_ping(ping);
    return input;
}

// Serves use and cancel inputs alike, as both name an ability and a target. A null target stands
// for none, and the source is left for the caller to set.
template <class Input = Events::UseAbilityInput>
Input Naming(const Common::Game::Abilities::BaseAbility& ability, const Data::GameInstance* target) {
    Input input;
    input.set_abilityid(ability.ability.id);
    input.set_targetid(IdOf(target));
    return input;
}

class RemoteInputTest : public NetworkScenario {
protected:
    using Sent = std::vector<std::pair<std::int32_t, Events::GameEventType>>;

    /// Runs a pass, and returns the receiver and type of each event in it.
    Sent SentEvents() {
        Sent sent;
        // Local to the call, so the listener is gone before the list it writes to.
        ConnectionCollector listening;
        const auto note = [&](const Events::UpdateStateMessage& update, std::int32_t actorNr) {
            for (const auto& event : update.events()) sent.emplace_back(actorNr, event.eventtype());
        };
        net.server.context.SendUpdateStream.Listen(note).AddTo(listening);
        // Sends whatever has been queued since the last pass, so a second call right after returns
        // only what is new.
        net.server.RunPass();
        return sent;
    }
    // The lists are compared in order, the survivor's events before the maniac's.
    static Sent ToBoth(Events::GameEventType type) { return {{SurvivorActor, type}, {ManiacActor, type}}; }
};

TEST_F(RemoteInputTest, MovesAheadByHalfThePingAndIgnoresOlderInputs) {
    simulation.GameMoveInput(SurvivorActor, MoveTo({20, 15}, 700, 200));
    // Half of 200 ms is 0.1 s, so the player stands a tenth of its speed beyond the point.
    EXPECT_NEAR(hosted.GetPosition().x, 20 + hosted.speed.value() * 0.1f, 0.001);
    // The same point with a newer tick id: the player is put exactly on it, with no lead despite
    // the ping.
    simulation.GameMoveInput(SurvivorActor, MoveTo({20, 15}, 701, 200));
    EXPECT_EQ(hosted.GetPosition(), Point(20, 15));

    hosted.IdleTime = 9;
    // Tick 699 is older than 701, so neither the position nor the ping of 50 is taken over, yet
    // the input still ends the idle time.
    simulation.GameMoveInput(SurvivorActor, MoveTo({25, 15}, 699, 50));
    EXPECT_EQ(hosted.IdleTime, 0);
    // No player has the actor number 77, so nobody moves, although the tick id is the newest.
    simulation.GameMoveInput(77, MoveTo({25, 15}, 800));
    EXPECT_EQ(hosted.GetPosition(), Point(20, 15));
    EXPECT_EQ(hosted.RTT.value(), 200u);
}

TEST_F(RemoteInputTest, RefusesAnItemThatIsAnothersOrOfAnotherAbility) {
    PlayerObject& mate = net.match.survivor(1);
    const BaseAbility& drink = *ItemOf(hosted, 0).Ability();
    // Puts the player within reach of the generator, so that the repair case can fail on its
    // source alone.
    net.Walk(net.survivor, generator.anchors().front());
    const struct {
        const char* name;
        const BaseAbility& ability;
        const Data::GameInstance* target;
        const Data::GameInstance* source;
    } cases[] = {
        {"a mate's drink", drink, &hosted, ItemOf(mate, 0).dropObject},
        {"a grenade as a drink", drink, &hosted, ItemOf(hosted, 1).dropObject},
        {"a mate's drink with a repair", RepairOf(hosted), &generator, ItemOf(mate, 0).dropObject},
        {"a generator as a drink", drink, &hosted, &generator},
        {"no source", drink, &hosted, nullptr}};
    for (const auto& [name, ability, target, source] : cases) {
        auto input = Naming(ability, target);
        input.set_sourceid(IdOf(source));
        simulation.GameUseAbilityInput(SurvivorActor, input);
        // The refusal goes to the sender alone; the maniac hears nothing.
        EXPECT_EQ(SentEvents(), Sent({{SurvivorActor, Events::AbilityStartFailed}})) << name;
    }
    // No refused use may have consumed an item, neither the mate's drink nor the player's own
    // grenade.
    EXPECT_EQ(ItemOf(mate, 0).count().value(), 2);
    EXPECT_EQ(ItemOf(hosted, 1).count().value(), 2);
}

// Unlike a wrong item, a wrong or absent target brings not even a failure event.
TEST_F(RemoteInputTest, DoesNotAnswerAUseOnAWrongTarget) {
    simulation.GameUseAbilityInput(SurvivorActor, Naming(RepairOf(hosted), &net.maniac.hosted));
    simulation.GameUseAbilityInput(SurvivorActor, Naming(RepairOf(hosted), nullptr));
    EXPECT_EQ(SentEvents(), Sent());
}

TEST_F(RemoteInputTest, CancelsOnlyTheUseThatIsNamed) {
    StartRepairing();
    // Names the right ability but no target. Both clients are told of an end, while the repair on
    // the server goes on until the generator is named as well.
    simulation.GameCancelAbilityInput(
        SurvivorActor, Naming<Events::CancelAbilityInput>(RepairOf(hosted), nullptr));
    EXPECT_EQ(SentEvents(), ToBoth(Events::AbilityEnded));
    EXPECT_TRUE(CurrentOf(hosted));
    simulation.GameCancelAbilityInput(
        SurvivorActor, Naming<Events::CancelAbilityInput>(RepairOf(hosted), &generator));
    EXPECT_FALSE(CurrentOf(hosted));
}

TEST_F(RemoteInputTest, AnyMoveInputCancelsARepairThatThePlayerHasWalkedAwayFrom) {
    StartRepairing();
    const Point start = hosted.playerAbilities->AbilityStartPoint;
    // The limit lies between 0.74 and 0.76 from the point where the repair began. The shorter
    // distance comes first, because the repair must still be running for the second.
    for (const auto& [distance, goesOn] : {std::pair{0.74f, true}, {0.76f, false}}) {
        hosted.position.value(start + Point(distance, 0));
        // Moving the player away doesn't end the repair by itself; the next input does, even one
        // whose position is ignored.
        ASSERT_TRUE(CurrentOf(hosted));
        simulation.GameMoveInput(SurvivorActor, MoveTo(start, 1)); // too old to move the player
        EXPECT_EQ(CurrentOf(hosted) != nullptr, goesOn) << distance;
    }
}

TEST_F(RemoteInputTest, LetsOnlyAPlayerOutOfPlayWatchAnother) {
    Events::InspectPlayerInput input;
    input.set_targetid(net.match.survivor(2).instanceId);
    simulation.GameInpectPlayerInput(SurvivorActor, input);
    // Refused while the player is still in play. The same input is accepted once the player is
    // locked up.
    EXPECT_FALSE(hosted.inspectingPlayer.value());

    net.match.LockUp(hosted);
    simulation.GameInpectPlayerInput(SurvivorActor, input);
    EXPECT_EQ(hosted.inspectingPlayer.value(), &net.match.survivor(2));
    // A target that isn't a player ends the watching instead of leaving the old choice in place.
    input.set_targetid(generator.instanceId);
    simulation.GameInpectPlayerInput(SurvivorActor, input);
    EXPECT_FALSE(hosted.inspectingPlayer.value());
}

TEST_F(RemoteInputTest, QueuesAnEmotionOnceForEachHumanAndNeverForABot) {
    simulation.GameEmotionInput(SurvivorActor, {});
    net.match.survivor(1).Bot.value(false); // it would now be sent what was queued for it
    EXPECT_EQ(SentEvents(), ToBoth(Events::Emotion));
    // The pass before has emptied the queues, so the emotion isn't sent again.
    EXPECT_EQ(SentEvents(), Sent());
}

TEST(RemoteInput, IsIgnoredDuringTheCountdown) {
    // With the countdown kept and no tick run, the input arrives before play has begun.
    const TestMatch match({.local = std::nullopt, .skipCountdown = false});
    const Tools::Point spawn = match.survivor().GetPosition();
    match.simulation().GameMoveInput(1, MoveTo({20, 15}, 1));
    EXPECT_EQ(match.survivor().GetPosition(), spawn);
}

TEST(RemoteInput, NeedsNoUpdateContextAndARejoinStillSendsItsStartMessage) {
    // It is the constructor of ServerHost that installs the update context, and none is made here.
    const TestMatch match;
    const auto& repair = *match.me().playerAbilities->GetAbility<Common::Game::Abilities::Repair>();
    match.simulation().GameUseAbilityInput(1, Naming(repair, match.level().generators().front()));
    match.simulation().GameCancelAbilityInput(1, {});
    match.simulation().GameEmotionInput(1, {});
    match.simulation().ForceUpdate(1);
    match.game().TryRejoin(1);
    // The list must match exactly: the inputs and the forced update send nothing, and the rejoin
    // sends one start message.
    EXPECT_THAT(match.host.eventCodes, testing::ElementsAre(Multiplayer::PhotonMessage::GAME_START));
}

} // namespace
} // namespace GameCore::Testing
