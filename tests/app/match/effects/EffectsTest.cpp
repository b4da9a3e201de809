/*
 * Enters real matches and checks that thrown items, player effects and generators are seen and
 * heard as the simulation demands. The tests act on the simulation side, by sending to
 * throwStream, starting effects or setting a progress, and then look for the outcome in the
 * level's container, among the parts of a player's view or in the recorded sounds. EnterMatch has
 * to come first, because container() reads the level controller's instance. Flights and particles
 * need time, so many checks follow a wait or a run of frames.
 */
#include "app/common/prefabs/PrefabCollection.h"
#include "app/common/prefabs/PrefabObject.h"
#include "app/match/effects/FlyingObject.h"
#include "app/match/hud/UIMap.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/ViewFixture.h"
#include "config/Config.h"
#include "engine/scene/particles/ParticleSystem.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/Widget.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/Level.h"

namespace GameCore {
namespace {

using Tools::Point;
using namespace Common::Game::Effects;

class EffectsTest : public ViewFixture {
protected:
    static Engine::SceneObject& container() { return *LevelController::instance()->container; }

    // False when the player has no such part, and also when the part is there but its particles
    // have stopped. A check for the removal of the part itself therefore needs PartOf.
    static bool Emits(const Data::PlayerObject& player, std::string_view id) {
        const auto effect = PartOf(player, id);
        return effect && effect->Find<Engine::ParticleSystem>()->emission;
    }
    // An item counts as landed once the container holds no FlyingObject at all, so with several in
    // the air this waits for the last one.
    void AwaitImpact() {
        ui.WaitUntil([] { return !container().Find<FlyingObject>(); }, 2);
    }
};

TEST_F(EffectsTest, EveryItemAndEveryLookHasATemplate) {
    EnterMatch();
    for (const auto& [id, item] : Data::Config::Inst().Items)
        EXPECT_TRUE(UI::PrefabObject::InstantiatePrefab(item.name, &container())) << item.name;
    for (std::uint8_t look = 0; look < 8; ++look) {
        const auto tag = Data::ViewTypeExt::ToViewTag(Data::ViewTypeExt::ToViewType(look));
        EXPECT_TRUE(UI::PrefabObject::InstantiatePrefab(tag, &container())) << tag;
    }
}

TEST_F(EffectsTest, ThrownItemsReachTheirTargetAndLeaveNothingBehind) {
    EnterMatch();
    PlaceNear(maniac(), me().GetPosition() + Point(5, 0));
    // Counted after the maniac is in place and before the first throw, so that the comparison at
    // the end finds anything that the four throws left in the container.
    const std::size_t objects = container().children().size();
    const std::pair<std::string, std::string> cases[] = {
        {"ThrowingKnife", "knife"}, {"Stone", "stone"}, {"Spear", "spear"}, {"HolyWater", "holywater"}};
    for (const auto& [item, tag] : cases) {
        maniac().throwStream.Send({.model = item, .from = &maniac(), .to = &me()});
        // The expected 1 in all four rounds holds only if the sounds of the earlier throws no
        // longer count.
        EXPECT_EQ(TimesHeard("game_item_throw"), 1);
        // Has to come before the impact: the flying object carries the name of its model and can
        // be found only while it is in the air.
        EXPECT_FLOAT_EQ(container().FindNamed(item)->transform().localScale().x, 0.56f);
        AwaitImpact();
        EXPECT_EQ(TimesHeard("game_item_" + tag + "_hit"), 1) << item;
        EXPECT_TRUE(PartOf(me(), "Blood"));
    }
    // The blood outlasts the impact, so it gets three seconds to go before the leftovers are
    // counted.
    Run(3);
    EXPECT_FALSE(PartOf(me(), "Blood"));
    EXPECT_EQ(container().children().size(), objects);
}

TEST_F(EffectsTest, AnItemCanPoisonItsTarget) {
    EnterMatch();
    PlaceNear(maniac(), me().GetPosition() + Point(5, 0));
    // An item that exists only for this test. Its id is the name that the throw below sends as the
    // model, so it has to be in the collection before that.
    const auto venom = Engine::Template::Parse("<ItemAnimateController damageType='Poison' "
                                               "with='PrefabObject' id='Venom'/>")
                           .Instantiate();
    UI::PrefabCollection::Instance()->AddPrefabs(*venom);
    maniac().throwStream.Send({.model = "Venom", .from = &maniac(), .to = &me()});
    AwaitImpact();
    EXPECT_TRUE(PartOf(me(), "Poison"));
    EXPECT_FALSE(PartOf(me(), "Blood"));
}

TEST_F(EffectsTest, EveryThrownItemIsHeardAsItLeavesTheHand) {
    EnterMatch();
    const std::pair<std::string, std::string> cases[] = {
        {"SmallGrenade", "smallgrenade"},
        {"Grenade", "grenade"},
        {"MidGrenade", "midgrenade"},
        {"HeavyGrenade", "heavygrenade"},
        {"Flashlight", "flashlight"},
        {"HolyWater", "holywater"},
        {"Stone", "stone"},
        {"ThrowingKnife", "knife"},
        {"Spear", "spear"}};
    for (const auto& [item, tag] : cases) {
        me().throwStream.Send({.model = item, .from = &me(), .to = &maniac()});
        // Asked right after Send without a frame in between, so the throw has to be handled within
        // the call. The loop does not wait for impacts either, and several items may be in the air
        // at once.
        EXPECT_EQ(TimesHeard("game_item_" + tag + "_hit_start"), 1) << item;
    }
}

TEST_F(EffectsTest, AnItemCanBeThrownAtAnObject) {
    EnterMatch();
    Data::Generator& target = *level().generators().front();
    Place(me(), target.anchors().front());
    // Drops what was heard while entering and placing, so that the count below covers this throw
    // alone.
    sounds.Take();
    me().throwStream.Send({.model = "Grenade", .explosion = true, .from = &me(), .to = &target});
    AwaitImpact();
    const auto impact = container().FindNamed("effect_Explode");
    ASSERT_TRUE(impact);
    // The explosion has a scene position, which is turned back into a map point before it is
    // measured against the target.
    EXPECT_LT(target.Distance(Point::FromScene(impact->transform().position())), 0.5f);
    EXPECT_EQ(TimesHeard("game_item_grenade_hit"), 1) << "only as it leaves the hand";
}

TEST_F(EffectsTest, AGrenadeFlashesByItsDistance) {
    EnterMatch();
    PlaceNear(maniac(), me().GetPosition() + Point(7.5f, 0));
    me().throwStream.Send({.model = "Grenade", .explosion = true, .from = &me(), .to = &maniac()});
    AwaitImpact();
    EXPECT_TRUE(container().FindNamed("effect_Explode"));

    const Engine::Widget& flash = *UI::UIMap::inst()->flashbang;
    // The flash gets 0.2 seconds to pass an alpha of 0.2. Half a second later it has to be exactly
    // 0, with its object gone.
    ui.WaitUntil([&] { return flash.alpha() > 0.2f; }, 0.2);
    Run(0.5f);
    EXPECT_EQ(flash.alpha(), 0);
    EXPECT_FALSE(container().FindNamed("Flashbang"));
}

TEST_F(EffectsTest, AGrenadeFliesTheSameArcAtAnyFrameRate) {
    EnterMatch();
    PlaceNear(maniac(), me().GetPosition() + Point(7.5f, 0));
    // An arc that advanced by a fixed step per frame would rise to different heights at these
    // three rates.
    for (const int rate : {30, 60, 165}) {
        ui.frameSeconds = 1. / rate;
        me().throwStream.Send({.model = "Grenade", .explosion = true, .from = &me(), .to = &maniac()});
        // The item is in the container as soon as Send returns, and its height before the first
        // frame serves as zero for the arc.
        const float hand = container().Find<FlyingObject>()->transform().position().y;
        float top = 0;
        // Samples the height once per frame until the item is gone. The true peak can fall between
        // two samples, above all at 30 frames per second, and the tolerance of 0.1 below leaves
        // room for that.
        while (const auto grenade = container().Find<FlyingObject>()) {
            top = std::max(top, grenade->transform().position().y - hand);
            ui.Frame();
        }
        EXPECT_NEAR(top, 0.8f, 0.1f) << rate;
    }
}

TEST_F(EffectsTest, CharactersGlowBurnAndSmokeWhileTheCauseLasts) {
    EnterMatch();
    me().playerEffects->StartEffect<EnergyDrinkEffect>(1);
    maniac().playerEffects->StartEffect<HolyWaterEffect>(1);
    mate().teleportProgress.value(0.1f);
    ui.Frame();
    EXPECT_EQ(TimesHeard("game_item_drink_use"), 1);
    EXPECT_TRUE(Emits(me(), "HighEnergyEffect"));
    EXPECT_TRUE(Emits(maniac(), "effect_HolyWaterFireMain"));
    EXPECT_GT(sounds.CountLoops("game_item_holywater_hit_fireloop"), 0);
    // The number of plays is not fixed, so only the form of the line is matched.
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Info),
        testing::ContainsRegex("HOLY_WATER_FIRE_SOUND_PLAY times:[0-9]+\n"));
    EXPECT_THAT(log.texts(Engine::LogLevel::Warning), testing::HasSubstr("DUR TIMER = 8\n"));
    EXPECT_TRUE(Emits(mate(), "DarkCloudPlayerTeleportation"));

    // Outlasts the two effects, which were started with 1. The teleport progress still stands at
    // 0.1, yet its cloud has to stop as well, because the value no longer changes.
    Run(1.3f);
    EXPECT_FALSE(Emits(me(), "HighEnergyEffect"));
    EXPECT_FALSE(Emits(maniac(), "effect_HolyWaterFireMain"));
    EXPECT_EQ(sounds.CountLoops("game_item_holywater_hit_fireloop"), 0);
    EXPECT_FALSE(Emits(mate(), "DarkCloudPlayerTeleportation"));

    // Back at 0 the part itself goes, not just its emission, and the next value above 0 brings it
    // back. Both happen without a frame in between.
    mate().teleportProgress.value(0);
    EXPECT_FALSE(PartOf(mate(), "DarkCloudPlayerTeleportation"));
    mate().teleportProgress.value(0.1f);
    EXPECT_TRUE(Emits(mate(), "DarkCloudPlayerTeleportation"));
}

TEST_F(EffectsTest, GeneratorsSparkUntilTheyAreRepaired) {
    EnterMatch();
    sounds.Take();
    Run(2.3f);
    EXPECT_GE(TimesHeard("game_generator_sparks"), 7);

    for (Data::Generator* generator : level().generators()) generator->ForceRepair();
    // Lets sparks that are already under way run out and then drops their sounds, so that the
    // second stretch of 2.3 seconds has to stay silent from its start.
    Run(0.3f);
    sounds.Take();
    Run(2.3f);
    EXPECT_EQ(TimesHeard("game_generator_sparks"), 0);
}

} // namespace
} // namespace GameCore
