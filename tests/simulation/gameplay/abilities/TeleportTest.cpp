/*
 * Checks how a teleport locks a stunned survivor in a cage once the teleport time is over. Each
 * test sets the scene with BeginBesideStunned, uses the ability on the mate, and runs the match to
 * a moment just before or after a deadline. The first test follows the undisturbed course, the
 * others try to cancel it or begin it again.
 */
#include "simulation/gameplay/abilities/hits/Teleport.h"

#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/properties/PlayerStat.h"

namespace GameCore::Common::Game::Abilities {
namespace {

class TeleportTest : public AbilityScenario {
protected:
    void BeginBesideStunned(float teleportTime) {
        SetProperty(CharacterPropertyEnum::teleport_time, teleportTime);
        Begin(Role::Maniac);
        match->Place(me(), Clearing);
        match->Place(mate(), Clearing + Point(2.8f, 0)); // beyond the reach of a hit
        // The refusal before the stun shows that it is the stun, and not the distance, that makes
        // the mate a target.
        EXPECT_FALSE(Can<Teleport>(mate()));
        match->Stun(mate());
    }
};

TEST_F(TeleportTest, CagesAStunnedSurvivorAfterTheTeleportTime) {
    BeginBesideStunned(2);
    const auto& animations = Record(me().specialActionStream);
    Use<Teleport>(mate());

    match->Run(1);
    EXPECT_NEAR(mate().teleportProgress.value(), 0.5f, 0.05f);
    EXPECT_NEAR(me().recovery.value(), 2, 0.15f);

    match->Run(1.3f);
    EXPECT_TRUE(mate().LockedInCage.value());
    EXPECT_EQ(animations, Names{"Evil Lift"});
    EXPECT_EQ(CountOf(PlayerStat::ManiacCatch), 1);
    EXPECT_EQ(history, (Names{"Teleport started", "Teleport done", "Teleport ended"}));
}

TEST_F(TeleportTest, IsNotCancelledHoweverLongItTakes) {
    BeginBesideStunned(12);
    Use<Teleport>(mate());
    match->Run(11.5f);
    // At 11.5 of 12 seconds the player's own cancel must have no effect; the next second passes
    // the deadline.
    abilities().TryCancelCurrentAbilityFromJoystick();
    EXPECT_EQ(current(), My<Teleport>());
    match->Run(1);
    EXPECT_EQ(mate().state.value(), PlayerState::Locked);
}

TEST_F(TeleportTest, TheSurvivorIsCagedEvenIfTheManiacIsInterrupted) {
    BeginBesideStunned(2);
    Use<Teleport>(mate());
    match->Run(1);
    abilities().TryCancelCurrentAbility(true);
    EXPECT_FALSE(current());

    match->Run(1.3f);
    EXPECT_EQ(mate().state.value(), PlayerState::Locked);
    // The cage still closes at 2.3 seconds, but an interrupted maniac gets no credit for the
    // catch.
    EXPECT_EQ(CountOf(PlayerStat::ManiacCatch), 0);
}

TEST_F(TeleportTest, AnInterruptedOneThatIsBegunAgainIsNoFaster) {
    BeginBesideStunned(8);
    Use<Teleport>(mate());
    match->Run(2);
    abilities().TryCancelCurrentAbility(true);
    Use<Teleport>(mate());
    match->Run(4);
    // The progress is kept and grows at the old rate: (2 + 4) / 8 = 0.75. Starting from zero would
    // give 0.5, and two teleports adding up would have finished.
    EXPECT_NEAR(mate().teleportProgress.value(), 0.75f, 0.02f);
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
