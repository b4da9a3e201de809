/*
 * Drives the maniac's basic attack through a simulated match and checks the result, the survivor's
 * state and the ability's event history. Swing sets up the scene: it begins a match, starts
 * recording the maniac's results, then puts a survivor 2 away from the maniac and waits until Hit
 * is the current ability. The maniac is given no order to attack; the survivor's nearness sets it
 * off, so moving or changing either player after Swing affects a swing under way. Properties that
 * change the outcome have to be set before Swing, because it begins the match.
 */
#include "simulation/gameplay/abilities/hits/Hit.h"

#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/properties/PlayerStat.h"

namespace GameCore::Common::Game::Abilities {
namespace {

/// Cancels the first use in the tick in which it starts, as a bot does when it changes its mind.
Engine::Routine CancelFirstUse(PlayerObject* player) {
    // The coroutine looks once per scheduler update and ends after one cancel, so it leaves the
    // next use alone. It holds a plain pointer, so the player must live as long as the coroutine
    // runs.
    PlayerAbilities& abilities = *player->playerAbilities;
    while (!abilities.CurrentAbility.value()) co_yield player->level->scheduler.WaitUpdate();
    abilities.TryCancelCurrentAbility(true);
}

class HitTest : public AbilityScenario {
protected:
    using Results = std::vector<HitResultTypes>;
    using enum HitResultTypes;

    // With these three at zero, a swing that reaches its target is expected to give SuccessNormal.
    // Tests about criticals or dodging raise a single value again before they call Swing.
    HitTest() {
        SetProperty(CharacterPropertyEnum::critical, 0);
        SetProperty(CharacterPropertyEnum::critical_avoid, 0);
        SetProperty(CharacterPropertyEnum::dodge_chance, 0);
    }

    /// Brings a survivor into range, and returns when the maniac has begun to swing.
    void Swing() {
        // Some tests swing several times, and events of the previous round would spoil the
        // comparison with an exact history.
        history.clear();
        Begin(Role::Maniac);
        // Recording starts before the survivor comes near, so the first result can't be missed.
        // Each Swing points results at a new recording made for the player of the match just
        // begun.
        results = &Record(me().successAttack);
        match->Place(me(), Clearing);
        mate().playerMovement->Teleport(Clearing + Point(2, 0));
        ASSERT_TRUE(match->RunUntil([this] { return current() == My<Hit>(); }, 1));
    }

    // Null until Swing has run, so a test must not read it earlier.
    const Results* results = nullptr;
};

TEST_F(HitTest, WoundsAfterThePreparationAndStunsOneCooldownLater) {
    Swing();
    const auto& felt = Record(mate().attackedStream);
    // The wound falls between 0.4 and 0.7 after the swing begins: at 0.4 the survivor is still
    // Normal, and 0.3 later it is Wounded.
    match->Run(0.4f);
    EXPECT_EQ(mate().state.value(), PlayerState::Normal);

    match->Run(0.3f);
    EXPECT_EQ(mate().state.value(), PlayerState::Wounded);
    EXPECT_EQ(felt, Results{SuccessNormal});
    EXPECT_EQ(history, (Names{"Hit started", "Hit done", "Hit ended"}));
    EXPECT_NEAR(me().recovery.value(), My<Hit>()->PropertyPower(), 0.25f);

    // At 0.4 + 0.3 + 1.7 = 2.4 the maniac is still idle, and at 3.4 the second hit has turned the
    // wound into a stun.
    match->Run(1.7f);
    EXPECT_FALSE(current());
    match->Run(1);
    EXPECT_EQ(mate().state.value(), PlayerState::Stunned);

    match->Run(5); // a stunned survivor is no target
    // Two hits are counted, the wound and the stun. A further hit during the last 5 would make it
    // three.
    EXPECT_EQ(CountOf(PlayerStat::ManiacHit), 2);
}

TEST_F(HitTest, ACriticalHitStunsAtOnceUnlessItIsAvoided) {
    SetProperty(CharacterPropertyEnum::critical, 1.2f);
    Swing();
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(*results, Results{SuccessCritical});
    EXPECT_EQ(mate().state.value(), PlayerState::Stunned);
    // A critical hit goes from started to ended without "Hit done", unlike the normal hit in the
    // test above.
    EXPECT_EQ(history, (Names{"Hit started", "Hit ended"}));
    EXPECT_EQ(CountOf(PlayerStat::ManiacHit), 1);
    EXPECT_EQ(CountOf(PlayerStat::ManiacCriticalHit), 1);

    // The critical value of 1.2 set above still holds, so the normal result comes from the
    // avoidance of 1.3 outweighing it.
    SetProperty(CharacterPropertyEnum::critical_avoid, 1.3f);
    Swing();
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(*results, Results{SuccessNormal});
}

TEST_F(HitTest, ANimbleSurvivorDodgesButNeverTwiceInARow) {
    SetProperty(CharacterPropertyEnum::dodge_chance, 0.5f);
    Swing();
    const auto& felt = Record(mate().attackedStream);
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(mate().state.value(), PlayerState::Normal);

    // The run covers two more swings by the maniac's own doing. Both must land, which shows that
    // the dodge isn't repeated.
    match->Run(6);
    EXPECT_EQ(*results, (Results{MissDodge, SuccessNormal, SuccessNormal}));
    // A dodge is reported to the survivor as well, whereas a miss by range leaves the survivor's
    // stream empty.
    EXPECT_EQ(felt, *results);
}

TEST_F(HitTest, MissesWhenSomethingComesBetween) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"ran off",
         [this] {
             // Two moves are needed, since one jump from 2 to 2.7 is still hit, as
             // StillReachesASurvivorWhoWasInRangeOneSampleAgo shows. After the second move the
             // previous position is out of reach too.
             match->Place(mate(), Clearing + Point(2.7f, 0));
             mate().playerMovement->Teleport(Clearing + Point(2.8f, 0));
         }},
        {"vanished", [this] { mate().playerEffects->StartEffect<Effects::InvisibilityEffect>(5); }},
        {"is drinking a potion", [this] { mate().playerProperties->expectingInvisibility = true; }},
        {"threw a grenade", [this] { me().expectingBeStunned.value(true); }},
    };
    for (const auto& [name, happen] : cases) {
        SCOPED_TRACE(name);
        Swing();
        const auto& felt = Record(mate().attackedStream);
        happen();
        ASSERT_TRUE(RunUntilIdle());
        EXPECT_EQ(*results, Results{MissRange});
        EXPECT_TRUE(felt.empty());
        EXPECT_EQ(mate().state.value(), PlayerState::Normal);
    }
}

TEST_F(HitTest, StillReachesASurvivorWhoWasInRangeOneSampleAgo) {
    Swing();
    mate().playerMovement->Teleport(Clearing + Point(2.7f, 0));
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(*results, Results{SuccessNormal});
}

TEST_F(HitTest, AStunInterruptsTheSwing) {
    Swing();
    me().playerEffects->StartEffect<Effects::GrenadeStunEffect>(4);
    // The stun lasts 4, so at 3.5 no result may have arrived. At 5 the maniac has swung again by
    // itself and wounded the survivor.
    match->Run(3.5f);
    EXPECT_FALSE(current());
    EXPECT_TRUE(results->empty());

    match->Run(1.5f);
    EXPECT_EQ(*results, Results{SuccessNormal});
}

TEST_F(HitTest, IsTriggeredAgainIfItWasCancelledAtOnce) {
    Begin(Role::Maniac);
    const auto& swings = Record(me().attackStream);
    match->Place(me(), Clearing);
    // The canceller must be waiting before the survivor comes into range, or it could miss the
    // tick in which the first use starts.
    match->level().scheduler.StartCoroutine(CancelFirstUse(&me()));
    match->Place(mate(), Clearing + Point(2, 0));
    match->Run(1);
    EXPECT_EQ(swings, std::vector<GameInstance*>{&mate()});
}

TEST_F(HitTest, AHitThatWasNotDoneCancelsNothingLater) {
    SetProperty(CharacterPropertyEnum::critical, 1);
    Swing();
    ASSERT_TRUE(RunUntilIdle());
    // A critical hit ends without being done, and recording begins once it is over. Running 1 past
    // AUTO_CANCEL_TIME would reveal a timeout left behind by that swing.
    const auto& cancels = Record(My<Hit>()->cancelStream);
    match->Run(BaseAbility::AUTO_CANCEL_TIME + 1);
    EXPECT_TRUE(cancels.empty());
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
