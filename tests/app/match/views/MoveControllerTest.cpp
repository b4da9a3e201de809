/*
 * Checks how a character's figure follows its simulated player: walking, turning, colliding,
 * vanishing and changing its model. The simulation is set first, frames run, and then the
 * transform, capsule, visibility or sounds of the figure are read. Map angles and scene angles
 * differ, and positions are converted through Point. The last tests cover the warning of the
 * maniac and the list of values for testers.
 */
#include "app/match/views/MoveController.h"

#include "app/common/testers/UIDebugListInfo.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/scene/TransparentObject.h"
#include "app/match/scene/input/CharacterControllerMovementValidator.h"
#include "app/match/views/ViewFixture.h"
#include "app/match/views/ViewsController.h"
#include "engine/core/math/Mathf.h"
#include "engine/scene/physics/CapsuleController.h"
#include "engine/scene/rendering/Light.h"
#include "engine/widgets/TextLabel.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"

namespace GameCore {
namespace {

using Tools::Point;
using namespace Common::Game::Effects;

class MoveControllerTest : public ViewFixture {
protected:
    // One entry for each label in the list, so an empty result means that nothing is shown to the
    // player.
    static std::vector<std::string> DebugLines() {
        std::vector<std::string> lines;
        for (const auto& label : UIDebugListInfo::Instance()->object()->FindAll<Engine::TextLabel>())
            lines.emplace_back(label->text());
        return lines;
    }
};

TEST_F(MoveControllerTest, AStepCanBeTriedWithoutTakingIt) {
    EnterMatch();
    const Engine::Transform& place = ViewOf(me()).transform();
    const Engine::Vector3 start = place.position();
    // The trial comes first and must leave the figure at its start, although it returns the same
    // way as the real step. Both are measured from that one start.
    for (const bool apply : {false, true}) {
        const Point allowed =
            CharacterControllerMovementValidator::ValidateMovement(me(), {0.1f, 0}, 0.02f, apply);
        EXPECT_NEAR(allowed.x, 0.1f, 0.01f);
        EXPECT_NEAR(place.position().x - start.x, apply ? 0.1f : 0, 0.01f);
    }
}

TEST_F(MoveControllerTest, AllModelsOfTwoCharactersCanPassThroughEachOther) {
    EnterMatch();
    ViewsController& mine = *ViewOf(me()).viewsController;
    ViewsController& theirs = *ViewOf(maniac()).viewsController;
    // Puts the other figure on a layer that blocks, so that there is a collision to be ignored
    // later.
    theirs.SetPhysicalLayer(Engine::Layers::Number("Obstacles"));
    const auto capsule = mine.CurrentView()->capsule;
    EXPECT_EQ(mine.FindView(mine.CurrentView()->model), mine.CurrentView());
    EXPECT_FALSE(mine.FindView(theirs.CurrentView()->model));

    // Sets the other capsule 0.8 units ahead and tries to move 0.4 towards it. Ending up more than
    // 0.3 further means that it did not block. The own capsule is put back, so the trial can be
    // repeated from the same place.
    const auto passes = [&] {
        const Engine::Vector3 before = capsule->transform().position();
        theirs.CurrentView()->capsule->transform().position(before + Engine::Vector3{0.8f, 0, 0});
        capsule->Move({0.4f, 0, 0});
        const float way = capsule->transform().position().x - before.x;
        capsule->transform().position(before);
        return way > 0.3f;
    };
    // Shows that the two do collide at first. Without this, the second result would prove nothing.
    EXPECT_FALSE(passes());
    mine.IgnoreCollision(theirs);
    EXPECT_TRUE(passes());
}

TEST_F(MoveControllerTest, TurnsTheShortWayAndSnapsBackWhenItDrifts) {
    EnterMatch();
    Engine::Transform& place = ViewOf(mate()).transform();
    place.localEulerAngles({0, 350, 0});
    // An angle of -80 on the map is 10 in the scene. From 350 the short way is 20 degrees forward
    // across 0, so after one frame the turn must be positive and still below 20.
    mate().playerMovement->SetRotation(-80);
    ui.Frame();
    const float turned = Engine::Mathf::DeltaAngle(350, place.localEulerAngles().y);
    EXPECT_GT(turned, 0);
    EXPECT_LT(turned, 20);
    Run(1);
    EXPECT_NEAR(place.localEulerAngles().y, 10, 0.1);

    // The limit lies between the two: a drift of 0.45 is left as it is, and one of 0.55 puts the
    // figure back onto its player.
    for (const auto& [drift, left] : {std::pair{0.45f, 0.45f}, {0.55f, 0.f}}) {
        place.position((mate().GetPosition() + Point(drift, 0)).ToScene());
        ui.Frame();
        EXPECT_NEAR(mate().Distance(Point::FromScene(place.position())), left, 0.02);
    }
}

TEST_F(MoveControllerTest, StandsInsideItsCageAndVanishesAfterAnEscape) {
    EnterMatch();
    Stun(mate());
    // A player on the ground must not stand in the way of others.
    EXPECT_FALSE(ViewOf(mate()).viewsController->CurrentView()->capsule->enabled());
    LockUp(mate());
    Run(1);
    EXPECT_EQ(ClipOf(mate()), "Caged");
    EXPECT_LT(mate().Distance(ViewOf(mate()).viewsController->Position()), 0.05f);

    mate(1).playerEffects->StartEffect<EscapedEffect>(Endless);
    // The escaped figure is still there after 2.8 seconds and gone after 3.2, so it can be seen
    // leaving.
    Run(2.8f);
    EXPECT_TRUE(ModelOf(mate(1)).active());
    Run(0.4f);
    EXPECT_FALSE(ModelOf(mate(1)).active());
}

TEST_F(MoveControllerTest, InvisibleAlliesStayFaintAndTheManiacVanishesWithHisLight) {
    EnterMatch();
    for (auto* player : {&me(), &mate(), &maniac()})
        player->playerEffects->StartEffect<InvisibilityEffect>(2);
    // The effect lasts 2 seconds, so it is looked at halfway. The later wait reaches 3 seconds,
    // when it has ended and the figures have faded in again.
    Run(1);
    for (const auto* ally : {&me(), &mate()}) {
        EXPECT_TRUE(PartOf(*ally, "body"));
        EXPECT_NEAR(ViewOf(*ally).transparentObject->currentAlpha(), 0.2, 0.01);
    }
    EXPECT_FALSE(PartOf(maniac(), "body"));
    // The light would give away where the invisible maniac stands, so it has to go with the body.
    EXPECT_FALSE(ViewOf(maniac()).object()->Find<Engine::Light>());

    Run(2);
    EXPECT_TRUE(ViewOf(maniac()).object()->Find<Engine::Light>());
    EXPECT_NEAR(ViewOf(maniac()).transparentObject->currentAlpha(), 1, 0.01);
}

TEST_F(MoveControllerTest, TheMaskSwapsTheModelAndOnlyTheWornOneIsHeard) {
    EnterMatch({.role = Data::Role::Maniac});
    auto& mask = *me().playerEffects->GetEffect<AncientMaskEffect>();
    mask.Start(1);
    ui.Frame();
    EXPECT_EQ(TimesHeard("game_item_mask_use"), 1);
    EXPECT_NE(mask.charaId.value(), me().playerData()->characterId);
    EXPECT_EQ(
        ViewOf(me()).viewsController->CurrentView()->ViewType,
        Data::ViewTypeExt::ToCharacterViewType(mask.charaId.value()));
    // The former model must not keep a working controller, or the hit below would be heard from
    // both.
    EXPECT_EQ(ViewOf(me()).object()->FindAll<AnimationController>().size(), 1u);
    me().damageStream.Send(Data::DamageType::Blood);
    EXPECT_EQ(TimesHeard("maniac_take_damage"), 1);

    // The mask was started for one second, and the maniac's own model must be back after it.
    Run(1.2f);
    EXPECT_EQ(ModelOf(me()).object()->name(), "char_Butcher");
}

TEST_F(MoveControllerTest, WarnsOfTheManiacOnceForEachApproach) {
    EnterMatch();
    // A place far enough away to end the approach, to which the maniac is sent back between the
    // trials.
    const Point lair = maniac().GetPosition();
    PlaceNear(maniac(), me().GetPosition() + Point(4, 0));
    EXPECT_EQ(TimesHeard("_detected"), 1);
    Run(7);
    Place(maniac(), lair);
    ui.frameSeconds = 1. / 165;
    Run(5);
    PlaceNear(maniac(), me().GetPosition() + Point(4, 0));
    // The maniac has been away for 5 seconds, which is too short for a new warning. After 6.2
    // seconds there is one again. The frame rates of 165 and 15 show that the pause is counted in
    // seconds and not in frames.
    EXPECT_EQ(TimesHeard("_detected"), 0);

    Place(maniac(), lair);
    ui.frameSeconds = 1. / 15;
    Run(6.2f);
    maniac().playerEffects->StartEffect<InvisibilityEffect>(1);
    PlaceNear(maniac(), me().GetPosition() + Point(4, 0));
    // An invisible maniac gives no warning on arrival. It is made up for as soon as he can be
    // seen, though he has not come any closer.
    EXPECT_EQ(TimesHeard("_detected"), 0);
    Run(1);
    EXPECT_EQ(TimesHeard("_detected"), 1);
    EXPECT_THAT(DebugLines(), testing::IsEmpty());
}

TEST_F(MoveControllerTest, TestersSeeThePropertiesUntilTheMatchEnds) {
    // Must be set before the match is entered. In the test above, which leaves the environment
    // alone, the list stays empty.
    settings.environment = Net::Rest::Environment::Local;
    EnterMatch({.role = Data::Role::Maniac});
    const auto lines = DebugLines();
    ASSERT_EQ(lines.size(), 10u);
    EXPECT_THAT(lines[0], testing::StartsWith("СКОР: 4."));
    // Four numbers, each followed by a slash. The pattern also admits signs and exponents, so it
    // does not depend on the values.
    EXPECT_THAT(lines[4], testing::MatchesRegex("КРИТ: ([-0-9.E]+/){4}"));

    MultiplayerCarrier::instance()->Disconnect();
    WaitForTeardown();
    EXPECT_THAT(DebugLines(), testing::IsEmpty());
}

} // namespace
} // namespace GameCore
