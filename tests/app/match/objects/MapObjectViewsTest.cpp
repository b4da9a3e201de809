/*
 * Checks that doors, gates, generators, cages and thrown items look, sound and block the way as
 * the simulation says. Tests change an object of the level, or place a player beside it, run the
 * match for a while and then inspect the view registered under the same unique id. Sounds are
 * collected in a journal that is emptied whenever it is read, so each check covers the time since
 * the previous one. Free passage is tested both on the pathfinding grid and with a player's
 * capsule.
 */
#include "app/MatchFixture.h"
#include "app/match/effects/GeneratorEffectsController.h"
#include "app/match/objects/CageController.h"
#include "app/match/objects/DoorController.h"
#include "app/match/objects/GateController.h"
#include "app/match/objects/GeneratorController.h"
#include "app/match/objects/ItemAnimateController.h"
#include "app/match/scene/ScenePaths.h"
#include "app/match/scene/TransparentObject.h"
#include "app/match/views/MoveController.h"
#include "app/match/views/ViewsController.h"
#include "engine/pathfinding/GridPathfinder.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/SoundJournal.h"
#include "engine/scene/Stage.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/physics/CapsuleController.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/hits/BreakDoor.h"
#include "simulation/gameplay/abilities/hits/BreakGate.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>

namespace GameCore {
namespace {

using testing::Contains;
using testing::Not;
using testing::StartsWith;
using Tools::Point;

class MapObjectViewsTest : public MatchFixture {
protected:
    MapObjectViewsTest() {
        EnterMatch();
        // Throws away the sounds of entering, which would otherwise be counted in the first check.
        sounds.Take();
    }

    // Compares only the beginning of the name, so variants of a sound with different endings all
    // match.
    static auto Plays(const char* sound) { return Contains(StartsWith(sound)); }
    // The grid returns the closest free point, so a point is walkable when that is practically the
    // point itself.
    static bool IsWalkable(Point point) {
        return ScenePaths::Pathfinder().Nearest(point.ToScene()).Distance(point.ToScene()) < 0.01f;
    }
    /// Pushes the player's capsule from the gate's anchor toward its exit.
    static bool Passes(const Data::PlayerObject& player, const Data::Gate& gate) {
        // Moves the physical capsule and not the player, so the simulation takes no part. The old
        // position is put back, which allows several calls in one test.
        const auto capsule = ViewOf(player).viewsController->CurrentView()->capsule;
        const Engine::Vector3 before = capsule->transform().position(),
                              exit = gate.exit()->GetPosition().ToScene();
        capsule->transform().position(gate.anchors().front().ToScene());
        // The whole way is one move, which a collider in between cuts short.
        capsule->Move(exit - capsule->transform().position());
        const bool hasArrived = capsule->transform().position().Distance(exit) < 0.1f;
        capsule->transform().position(before);
        return hasArrived;
    }

    Engine::SoundJournal sounds;
};

TEST_F(MapObjectViewsTest, ADoorSwingsAwayFromItsOpenerAndClosesBehindThem) {
    const Data::Door& door = *level().doors().front();
    const auto leaf = DoorController::doors.at(door.uniqueId)->object()->Find<Engine::Collider>();
    const Point start = me().GetPosition();
    // Zero while the door is shut, as the leaf's centre then lies on the door's position.
    const auto leafOffset = [&] { return Point::FromScene(leaf->bounds().center) - door.GetPosition(); };

    // Opens the door from each of its sides in turn, so the direction has to follow the opener.
    for (const Point anchor : door.anchors()) {
        Place(me(), anchor);
        Run(0.6f);
        // A negative product means that the leaf is on the side opposite the opener. With the
        // anchor at (0, 1) and the leaf at (0, -0.8) from the door it is -0.8.
        EXPECT_LT(Point::Dot(leafOffset(), anchor - door.GetPosition()), -0.5f);
        EXPECT_THAT(sounds.Take(), Plays("door_metal_open"));

        Place(me(), start);
        Run(0.3f);
        EXPECT_LT(leafOffset().Length(), 0.01f);
        EXPECT_THAT(sounds.Take(), Plays("door_metal_close"));
    }
}

TEST_F(MapObjectViewsTest, ABrokenDoorFliesAwayFromTheManiacAndBlocksNobody) {
    Data::Door& door = *level().doors().front();
    const auto view = DoorController::doors.at(door.uniqueId);
    Place(maniac(), door.anchors().front());

    // A weak blow makes a sound but leaves the door in its place.
    door.Hit(0.1f, maniac());
    Run(0.5f);
    EXPECT_THAT(sounds.Take(), Plays("door_metal_hit"));
    EXPECT_EQ(Point::FromScene(view->transform().position()), door.GetPosition());

    door.Hit(100, maniac());
    Run(2);
    EXPECT_THAT(sounds.Take(), testing::AllOf(Plays("door_metal_out"), Plays("door_metal_crash")));
    // The maniac has not moved, so a greater distance than to the doorway means that the door flew
    // away from him.
    EXPECT_GT(
        maniac().Distance(Point::FromScene(view->transform().position())), maniac().Distance(door) + 0.5f);
    const auto leaf = view->object()->Find<Engine::Collider>();
    // The fallen leaf still collides with something, but on a layer of its own.
    EXPECT_EQ(leaf->layer(), Engine::Layers::Number("BrokenDoors"));
    EXPECT_TRUE(leaf->enabled());

    // The check for rest and the fading are started by hand here, after the door has had two
    // seconds to fall.
    Engine::Start(view, view->CheckVelocity());
    view->TweenAlpha();
    Run(3);
    EXPECT_FALSE(leaf->enabled()) << "it lies still";
    EXPECT_LT(view->object()->Get<TransparentObject>()->currentAlpha(), 0.1f);
}

TEST_F(MapObjectViewsTest, ABlowAtADoorOrAGateIsShownOnce) {
    using namespace Common::Game::Abilities;
    Data::Door& door = *level().doors().front();
    Data::Gate& gate = *level().gates().front();
    gate.openProgress.value(0.9f);
    // Empties the journal just before the blow and cancels the ability after it, so the sounds
    // returned belong to this blow alone and the next ability starts from idle.
    const auto strike = [&](BaseAbility& ability, Data::MapObject& target) {
        Place(maniac(), target.anchors().front());
        sounds.Take();
        ability.Trigger(&target);
        Run(1);
        ability.Cancel(true);
        return sounds.Take();
    };
    const auto& abilities = *maniac().playerAbilities;
    // Exactly one sound: the blow and the view's reaction to the damage must not both play it.
    EXPECT_THAT(strike(*abilities.GetAbility<BreakDoor>(), door), Plays("door_metal_hit").Times(1));
    EXPECT_THAT(strike(*abilities.GetAbility<BreakGate>(), gate), Plays("door_metal_hit").Times(1));
}

TEST_F(MapObjectViewsTest, AnOpenedGateLetsOnlySurvivorsPassOnceItHasSwungOpen) {
    Data::Gate& gate = *level().gates().front();
    const auto view = GateController::gates.at(gate.uniqueId);
    EXPECT_FALSE(IsWalkable(gate.GetPosition()));

    gate.openProgress.value(1);
    Run(2.3f);
    EXPECT_THAT(sounds.Take(), Plays("game_gate_open_bigdoor"));
    EXPECT_EQ(view->animator->currentState(), "Open");
    EXPECT_FLOAT_EQ(view->animator->GetFloat("speed"), 10.f / 3);
    // The grid opens before the passage does: paths may already lead through the gate while the
    // capsule is still stopped.
    EXPECT_TRUE(IsWalkable(gate.GetPosition()));
    EXPECT_FALSE(Passes(me(), gate));

    Run(0.2f);
    // 2.5 seconds after the gate was opened the way is clear, which it was not at 2.3.
    EXPECT_TRUE(Passes(me(), gate));
    EXPECT_FALSE(Passes(maniac(), gate));
}

TEST_F(MapObjectViewsTest, OnlyChosenGeneratorsAreShownAndARepairedOneRuns) {
    const auto isShown = [](const auto& entry) { return entry.second->object()->active(); };
    // The level registers a view for every generator, but those not chosen are inactive.
    EXPECT_EQ(std::ranges::count_if(GeneratorController::generators, isShown), 7);

    Data::Generator& generator = *level().generators().front();
    const auto view = GeneratorController::generators.at(generator.uniqueId);
    EXPECT_TRUE(view->object()->Find<GeneratorEffectsController>());
    Place(me(), generator.anchors().front());
    generator.Explode(true);
    EXPECT_THAT(sounds.Take(), Plays("game_repair_generator_explosion"));
    // The explosion leaves an effect attached to the generator's object.
    EXPECT_FALSE(view->GetSceneObject()->children().empty());
    // Found while inactive objects are included, and kept, because the lamp is switched off in the
    // first round below.
    const auto amberLamp = view->object()->Find<GeneratorEffectsController>()->object()->FindNamed(
        "lamp", Engine::Inactive::Include);

    // Goes both ways, so the view has to follow the value back as well and not only react to the
    // first repair.
    for (const bool repaired : {true, false}) {
        generator.repairProgress.value(repaired ? 1 : 0);
        generator.repaired.value(repaired);
        Run(0.5f);
        EXPECT_EQ(sounds.CountLoops("game_generator_work"), repaired ? 1 : 0);
        EXPECT_EQ(view->fogParticle->active(), repaired);
        EXPECT_EQ(amberLamp->active(), !repaired);
        EXPECT_EQ(view->animator->enabled(), repaired);
    }
}

TEST_F(MapObjectViewsTest, ACageShutsOnItsPrisonerAndOpensWhenTheyAreFreed) {
    LockUp(me());
    Run(1);
    // LockUp does not say which cage it took, so the one that is locked is searched for.
    Data::Cage& cage = **std::ranges::find_if(level().cages(), [](auto* c) { return c->locked.value(); });
    const auto view = CageController::cages.at(cage.uniqueId);
    EXPECT_THAT(
        sounds.Take(), testing::AllOf(Plays("game_cage_close"), Plays("game_player_caught_cage_man")));
    EXPECT_TRUE(view->collider->enabled());
    EXPECT_EQ(view->TR->factor, 0);

    cage.freeProgress.value(1);
    Run(1);
    // The closing sound was taken out of the journal above, so hearing it here would mean that the
    // cage shut again.
    EXPECT_THAT(sounds.Take(), testing::AllOf(Plays("game_cage_open"), Not(Plays("game_cage_close"))));
    EXPECT_FALSE(view->collider->enabled());
    EXPECT_EQ(view->TR->factor, 1);
    // Even an open cage stays an obstacle for pathfinding; only its collider is gone.
    EXPECT_FALSE(IsWalkable(cage.GetPosition()));
}

TEST_F(MapObjectViewsTest, AThrownItemCreatesEachEffectOnceAndIsDestroyedInTime) {
    const auto item = Engine::Template::Parse("<ItemAnimateController FlyingEffectId='effect_Dust' "
                                              "HitEffectId='none' with='TimerDelite' timeToDestroy='0.5'/>")
                          .Instantiate()
                          ->Get<ItemAnimateController>();
    const auto effect = item->InitFlyingAnimation();
    ASSERT_TRUE(effect);
    // A second call hands back the existing effect and does not create another.
    EXPECT_EQ(item->InitFlyingAnimation(), effect);
    // The template names no effect for the hit, so the handle is empty.
    EXPECT_FALSE(item->InitHitAnimation());

    // The lifetime is half a second: the item still exists at 0.4 and is gone at 0.6. The handle
    // turns empty when its object is destroyed.
    Run(0.4f);
    EXPECT_TRUE(item);
    Run(0.2f);
    EXPECT_FALSE(item);
}

} // namespace
} // namespace GameCore
