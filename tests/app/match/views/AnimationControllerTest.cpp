/*
 * Checks that a figure's clips, attached parts and sounds follow what happens to its player in the
 * simulation. The tests start effects, send events on the player's streams or trigger abilities,
 * and then ask for the current clip, the visible parts and the sounds heard. TimesHeard counts
 * what has been heard since the sounds were last taken, so the order of the checks matters. Some
 * changes show at once, while others need a frame or the end of a clip.
 */
#include "app/match/views/AnimationController.h"

#include "app/match/views/ViewFixture.h"
#include "app/match/views/ViewsController.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"

namespace GameCore {
namespace {

using Multiplayer::HitResultTypes;
using namespace Common::Game::Effects;

using AnimationControllerTest = ViewFixture;

TEST_F(AnimationControllerTest, ASurvivorShowsWoundsFallsAndDies) {
    EnterMatch();
    EXPECT_EQ(ClipOf(me()), "Idle");
    EXPECT_FALSE(PartOf(me(), "wounds"));

    me().playerEffects->StartEffect<WoundedEffect>(Endless);
    ui.Frame();
    EXPECT_EQ(TimesHeard("game_player_status_change"), 1);
    EXPECT_EQ(ClipOf(me()), "Idle") << "a wound begins with a rush of adrenaline";
    EXPECT_TRUE(PartOf(me(), "wounds"));

    // The limp begins when the adrenaline ends. The wound itself has been announced before, so the
    // change of clip must stay silent.
    me().playerEffects->CancelEffect<AdrenalineEffect>();
    ui.Frame();
    EXPECT_EQ(ClipOf(me()), "Hurt");
    EXPECT_EQ(TimesHeard("game_player_status_change"), 0);

    Stun(me());
    EXPECT_EQ(ClipOf(me()), "Fall");
    EXPECT_EQ(TimesHeard("jack_stun"), 1);
    // The fall is played once and then passes into lying on the ground.
    Run(1);
    EXPECT_EQ(ClipOf(me()), "Down");

    me().playerEffects->StartEffect<DeadEffect>(Endless);
    ui.Frame();
    EXPECT_EQ(ClipOf(me()), "Death");
    EXPECT_EQ(TimesHeard("_smite"), 1);
}

TEST_F(AnimationControllerTest, ACriticalHitAndACagingThatKillsAreAnnouncedOnce) {
    EnterMatch();
    // Drops the sounds of the match's opening, which would be counted otherwise.
    sounds.Take();
    Stun(me());
    Run(1);
    EXPECT_EQ(TimesHeard("game_player_status_change"), 1);

    me().wasStunned = true;
    me().deathProgress.value(0.7f);
    // A full teleport progress puts the player into the cage, and the values above make this
    // caging fatal. Being caged and dying are two changes at the same moment, but they may sound
    // only once.
    me().teleportProgress.value(1);
    Run(0.1f);
    EXPECT_TRUE(me().isDead->value());
    EXPECT_EQ(TimesHeard("game_player_status_change"), 1);
}

TEST_F(AnimationControllerTest, ClipsCanDependOnThePreviousStateAndOnASurvivorsActions) {
    EnterMatch();
    const auto valueOf = [](const Data::PlayerObject& player, std::string_view parameter) {
        return ModelOf(player).animator->GetFloat(parameter);
    };
    me().playerEffects->StartEffect<WoundedEffect>(Endless);
    EXPECT_EQ(valueOf(me(), "previousState"), 0);
    me().playerEffects->CancelEffect<AdrenalineEffect>();
    // The state goes from 0 through 1 to 2, and the animator gets the one before along with the
    // new one. It is read without a frame, so both must be set as the state changes.
    EXPECT_EQ(valueOf(me(), "previousState"), 1);
    EXPECT_EQ(valueOf(me(), "state"), 2);

    // Both players send the same action, but only the survivor's animator may become busy. The
    // mark must still be there after 0.3 seconds and gone after 0.7.
    for (auto* const player : {&me(), &maniac()}) player->specialActionStream.Send("Throw");
    Run(0.3f);
    EXPECT_TRUE(valueOf(me(), "busy"));
    EXPECT_FALSE(valueOf(maniac(), "busy"));
    Run(0.4f);
    EXPECT_FALSE(valueOf(me(), "busy"));
}

TEST_F(AnimationControllerTest, AFigureCanBeMadeToDie) {
    EnterMatch();
    // This reaches the figure directly, without a death in the simulation.
    ViewOf(me()).viewsController->PlayDeadAnim();
    EXPECT_EQ(ClipOf(me()), "Death");
}

TEST_F(AnimationControllerTest, AHealerKneelsAndThePatientIsHeardUntilItEnds) {
    EnterMatch();
    mate().playerEffects->StartEffect<WoundedEffect>(Endless);
    PlaceNear(mate(), me().GetPosition() + Tools::Point(0.7f, 0));
    auto* const heal = me().playerAbilities->GetAbility<Common::Game::Abilities::Heal>();
    heal->Trigger(&mate());
    Run(1);
    EXPECT_EQ(ClipOf(me()), "Heal");
    // The sound of healing is a loop, so the test asks whether it is running and not how often it
    // has begun.
    EXPECT_GT(sounds.CountLoops("game_heal"), 0);

    heal->Cancel(true);
    // The figure needs a moment to get up, while the loop must not outlast the healing.
    Run(0.3f);
    EXPECT_EQ(ClipOf(me()), "Idle");
    EXPECT_EQ(sounds.CountLoops("game_heal"), 0);
}

TEST_F(AnimationControllerTest, TheManiacSwingsAndShowsTheOutcome) {
    EnterMatch({.role = Data::Role::Maniac});
    struct Case {
        HitResultTypes result;
        const char* sound;
        const char* clip;
    };
    for (const auto& [result, sound, clip] : {
             Case{HitResultTypes::SuccessNormal, "maniac_hit", "Gloat"},
             Case{HitResultTypes::SuccessCritical, "maniac_critical_hit", "Gloat"},
             Case{HitResultTypes::MissRange, "game_hit_player_miss", "Stumble"},
             Case{HitResultTypes::MissDodge, "game_hit_player_dodge", "Stumble"},
         }) {
        // An attack comes in two events: the first starts one of three swings, and the second
        // brings the result that picks the clip after it. The swing is therefore checked before
        // the result is sent.
        me().attackStream.Send(&mate());
        EXPECT_THAT(std::string(ClipOf(me())), testing::MatchesRegex("Attack0[123]"));
        me().successAttack.Send(result);
        ui.Frame();
        EXPECT_EQ(TimesHeard(sound), 1) << sound;
        EXPECT_EQ(ClipOf(me()), clip);
    }

    // An attack without a target has a clip of its own.
    me().attackStream.Send(nullptr);
    EXPECT_EQ(ClipOf(me()), "Slam");
    // A survivor has no swing, so the same event must leave its figure as it was.
    mate().attackStream.Send(&me());
    EXPECT_EQ(ClipOf(mate()), "Idle");
    me().specialActionStream.Send("Evil Lift");
    EXPECT_EQ(TimesHeard("game_teleport_start"), 1);

    mate().playerEffects->StartEffect<WoundedEffect>(Endless);
    EXPECT_EQ(TimesHeard("menu_click"), 1) << "good news for the maniac";

    me().playerEffects->StartEffect<GrenadeStunEffect>(0.5f);
    ui.Frame();
    EXPECT_EQ(ClipOf(me()), "Dazed");
    EXPECT_TRUE(PartOf(me(), "stars"));
    // The stun lasts 0.5 seconds, and the rest of the time is for the way back to standing.
    Run(0.7f);
    EXPECT_EQ(ClipOf(me()), "Idle");
    EXPECT_FALSE(PartOf(me(), "stars"));
}

} // namespace
} // namespace GameCore
