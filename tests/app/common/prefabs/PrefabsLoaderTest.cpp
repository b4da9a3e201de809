/*
 * Checks how the prefabs named in the loader's lists are loaded, cloned and found again. The tests
 * show a loader with lists of their own and write small prefab files for them; the menu prefabs
 * are loaded in one call and the game prefabs in a second. PrefabObject gives a template its id,
 * and PrefabCollection finds it by that id or by a component. The last test covers the slicing of
 * a long load by itself.
 */
#include "app/common/prefabs/PrefabsLoader.h"

#include "app/common/prefabs/PrefabCollection.h"
#include "app/common/prefabs/PrefabObject.h"
#include "app/common/prefabs/SlicedLoad.h"
#include "engine/core/TemporaryResources.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/WidgetFixture.h"

namespace GameCore::UI {
namespace {

using PrefabsLoaderTest = Engine::WidgetFixture;

TEST_F(PrefabsLoaderTest, LoadedTemplatesAreClonedByIdAndFoundByType) {
    Show(R"(<Prefabs.Loader uiPrefabNames="Menu" gameUIPrefabNames="" effectPrefabNames="Dust Twin"
                            maniacPrefabNames="" survivorPrefabNames=""/>)");
    const Engine::TemporaryResources resources;
    resources.Write(
        "Prefabs/UI/Menu.xml",
        R"(<Panel active="false"><Widget name="Row" with="PrefabObject Button" id="row"/></Panel>)");
    resources.Write(
        "Prefabs/Effects/Dust.xml", R"(<Object with="PrefabObject" id="dust" at="1 2 3" active="false"/>)");
    resources.Write("Prefabs/Effects/Twin.xml", R"(<Object with="PrefabObject" id="dust"/>)");
    EXPECT_FALSE(PrefabsLoader::Instance()->LoadMenuPrefabs().Resume());
    // Effects belong to the game prefabs, so "dust" is unknown until those are loaded too.
    EXPECT_FALSE(PrefabObject::InstantiatePrefab("dust"));
    EXPECT_FALSE(PrefabsLoader::Instance()->LoadGamePrefabs({}, true).Resume());

    // Dust and Twin share the id, and the one listed first is cloned. The clone drops the
    // template's position 1 2 3 and its inactive state, and after a frame its PrefabObject is gone
    // as well.
    const auto clone = PrefabObject::InstantiatePrefabTransfromPrepare("dust");
    Frame();
    EXPECT_EQ(clone->name(), "Dust");
    EXPECT_TRUE(clone->activeInTree());
    EXPECT_EQ(clone->transform().localPosition(), Engine::Vector3{});
    EXPECT_FALSE(clone->Get<PrefabObject>());
    // The search by type also reaches Row, which lies inside an inactive panel.
    EXPECT_EQ(PrefabCollection::GetPrefab<Engine::Button>()->name(), "Row");

    const Engine::LogCapture errors;
    EXPECT_FALSE(PrefabCollection::GetPrefab("smoke"));
    EXPECT_THAT(errors.texts(Engine::LogLevel::Error), testing::HasSubstr("can't find element smoke"));
}

TEST_F(PrefabsLoaderTest, ReportsWhatItsListsLackOrMisspell) {
    Show(R"(<Prefabs.Loader uiPrefabNames="Menu Shpo" gameUIPrefabNames="Map"
                            effectPrefabNames="Dust Items/Axe" maniacPrefabNames="" survivorPrefabNames="Hunter"/>)");
    const Engine::TemporaryResources resources;
    // Parts/Row is in no list and still isn't reported, unlike Items/Spear: of the two subfolders,
    // just the one under Effects is checked against the lists.
    for (const char* const path :
         {"UI/Menu",
          "UI/Map",
          "UI/Parts/Row",
          "Effects/Dust",
          "Effects/Items/Spear",
          "Characters/Maniacs/Butcher"})
        resources.Write(std::string("Prefabs/") + path + ".xml", "<Panel/>");
    const Engine::LogCapture mistakes;
    // Loading the menu checks all the lists, so mistakes in those for effects and characters show
    // up before a game is started.
    EXPECT_FALSE(PrefabsLoader::Instance()->LoadMenuPrefabs().Resume());
    EXPECT_EQ(
        mistakes.texts(Engine::LogLevel::Error),
        "Prefabs/Loader.xml lists Shpo, but there is no Prefabs/UI/Shpo.xml\n"
        "Prefabs/Loader.xml lists Items/Axe, but there is no Prefabs/Effects/Items/Axe.xml\n"
        "Prefabs/Loader.xml lacks Items/Spear, so Prefabs/Effects/Items/Spear.xml isn't loaded\n"
        "Prefabs/Loader.xml lacks Butcher, so Prefabs/Characters/Maniacs/Butcher.xml isn't loaded\n"
        "Prefabs/Loader.xml lists Hunter, but there is no Prefabs/Characters/Survivors/Hunter.xml\n");
}

TEST_F(PrefabsLoaderTest, ALongLoadReportsAndYieldsEveryQuarterOfASecond) {
    // Each step takes an eighth of a second, which a float holds exactly, so two of them make
    // precisely a quarter.
    const std::vector<std::function<void()>> steps(5, [&] { time.Advance(0.125); });
    std::vector<float> reports;
    const auto report = [&](float share) { reports.push_back(share); };
    Engine::Routine load = LoadInSlices(steps, report);
    int frames = 0;
    while (load.Resume()) ++frames;
    // The load pauses after the second and the fourth step and reports 2/5 and 4/5 there. The
    // fifth step ends it with a report of 1 and without another pause.
    EXPECT_EQ(frames, 2);
    EXPECT_THAT(reports, testing::ElementsAre(0.4f, 0.8f, 1));

    reports.clear();
    // With true as the last argument the load runs through in one go and reports just its end.
    EXPECT_FALSE(LoadInSlices(steps, report, true).Resume());
    EXPECT_THAT(reports, testing::ElementsAre(1));
}

} // namespace
} // namespace GameCore::UI
