/*
 * Checks that scenes load, activate and unload over several frames, using a scene list and three
 * small XML scenes in temporary resources. Scenes::Load returns an operation, and Frame() has to
 * run before the scene's root exists or a fault in its file is logged. The probes in the scenes
 * append their callbacks to one record, which Taken() reads, so the order of events is compared as
 * text.
 */
#include "engine/scene/Scenes.h"

#include "engine/core/TemporaryResources.h"
#include "engine/scene/Probe.h"
#include "engine/scene/templates/FieldTable.h"

#include <gmock/gmock.h>
#include <stdexcept>

namespace Engine {
namespace {

class ScenesTest : public StageFixture {
protected:
    ScenesTest() {
        // The order of these lines gives the numbers that Load and Unload take: 0 is Main, 1 is
        // Map, 2 is Broken, and 3 is already past the end.
        resources.Write("scenes.txt", "Main\nMap\nBroken\n");
        resources.Write("scenes/Main.xml", "<Object/>");
        resources.Write("scenes/Broken.xml", "<Object><Probe/><Nonsense/></Object>");
        resources.Write("scenes/Map.xml", R"(
            <Object>
              <Probe name="a"><Probe name="b"/></Probe> <Probe name="hidden" active="false"/> <Probe name="c"/>
            </Object>)");
    }

    Handle<SceneObject> LoadMap() {
        Scenes::Load("Map");
        Frame();
        return Scenes::Root("Map");
    }

    TemporaryResources resources;
    FieldTable probes{{"Probe", [this](SceneObject& object) { return AddProbe(&object); }}};
};

TEST_F(ScenesTest, WaitsForActivationThenCreatesEverythingBeforeAnythingStarts) {
    Scenes::Load(0);
    const auto loading = Scenes::Load(1);
    loading->allowActivation = false;
    Frame();
    Frame();
    // Without permission to activate, the operation holds at 0.9 however many frames pass, and
    // Main stays in place.
    EXPECT_EQ(loading->progress, 0.9f);
    EXPECT_FALSE(loading->finished());
    EXPECT_TRUE(Scenes::Root("Main"));
    EXPECT_FALSE(Scenes::Root("Map"));
    EXPECT_EQ(Taken(), "");

    loading->allowActivation = true;
    Frame();
    EXPECT_TRUE(loading->finished());
    EXPECT_THAT(
        Taken(),
        testing::StartsWith(
            "a.create a.enable b.create b.enable c.create c.enable a.start b.start c.start a.frame"));
}

// Runs on a probe of the scene it unloads, so destroying that probe must end it at the second
// co_yield. The operation goes out through the pointer because the routine can't return it.
Routine UnloadOwnScene(std::shared_ptr<SceneOperation>* unloading) {
    co_yield NextFrame{};
    *unloading = Scenes::Unload(1);
    co_yield *unloading;
    ADD_FAILURE() << "the routine outlived its scene";
}

TEST_F(ScenesTest, ARoutineUnloadsItsOwnSceneButNotWhatIsKept) {
    const auto map = LoadMap();
    const auto kept = map->FindNamed("b");
    Scenes::KeepAcrossScenes(kept);
    std::shared_ptr<SceneOperation> unloading;
    Start(map->Find<Probe>(), UnloadOwnScene(&unloading));
    Frame();
    EXPECT_THAT(Taken(), testing::EndsWith("a.disable c.disable a.destroy c.destroy "));
    Frame();

    EXPECT_TRUE(unloading->finished());
    EXPECT_FALSE(map);
    EXPECT_TRUE(kept);
    EXPECT_TRUE(Scenes::Unload(1)->finished());
}

TEST_F(ScenesTest, ReportsWhatCannotBeLoaded) {
    EXPECT_THROW(Scenes::Load(3), std::runtime_error);
    EXPECT_THROW(Scenes::Load("Nowhere"), std::runtime_error);

    const LogCapture log;
    const auto loading = Scenes::Load("Broken");
    Frame();
    // The valid Probe before the unknown element must leave no object and no callback behind.
    EXPECT_THAT(log.texts(LogLevel::Error), testing::HasSubstr("scenes/Broken.xml:1"));
    EXPECT_FALSE(loading->finished());
    EXPECT_TRUE(stage.root()->children().empty());
    EXPECT_EQ(Taken(), "");
}

TEST_F(ScenesTest, AnObjectIsDestroyedAfterItsDelayEvenWhileHidden) {
    const auto map = LoadMap();
    const auto hidden = map->FindNamed("hidden", Inactive::Include);
    const auto hiddenLater = map->FindNamed("c");
    hidden->DestroyAfter(0.25f);
    hiddenLater->DestroyAfter(0.25f);
    hiddenLater->active(false);
    // 0.2 is short of the 0.25 delay, and 0.2 + 0.1 is past it.
    Frame(0.2);
    EXPECT_TRUE(hidden && hiddenLater);
    Frame(0.1);
    EXPECT_FALSE(hidden || hiddenLater);
}

} // namespace
} // namespace Engine
