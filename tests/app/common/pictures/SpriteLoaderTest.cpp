/*
 * Checks that sprites can be looked up only once they have been loaded, on their own or as a
 * sheet, and that a template assigns them to the images of an object tree. The fixture writes a
 * small sprite, a sheet and a template as temporary resources, then captures the log, so each test
 * can compare both the sprites and the exact error texts.
 */
#include "app/common/pictures/SpriteLoader.h"

#include "engine/core/TemporaryResources.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetFixture.h"

namespace GameCore::SpriteLoader {
namespace {

using Engine::LogLevel;
using Engine::Sprite;

class SpriteLoaderTest : public Engine::StageFixture {
protected:
    SpriteLoaderTest() {
        resources.Write("Auto/skull.svg", R"(<svg width="1" height="1"/>)");
        resources.Write("Auto/icons.xml", R"(<Sheet>
            <Sprite name="heal" sprite="pill #FF0000"/>
            <Sprite name="heal" sprite="skull"/>
        </Sheet>)");
        // A path of sibling indices leads from the loaded object down to a target: "1 0" is the
        // first child of the second child, here Below. The third entry names no sprite, and it
        // neither changes First nor logs an error.
        resources.Write("Auto/SpriteLoader.xml", R"(<Templates><Template path="UI/Shop">
            <Child siblings="1 0" sheet="icons" sprite="heal"/>
            <Child siblings="0" sheet="" sprite="skull"/>
            <Child siblings="0" sheet="" sprite=""/>
            <Child siblings="1" sheet="icons" sprite="heal"/>
            <Child siblings="0" sheet="icons" sprite="unknown"/>
            <Child siblings="0 0" sheet="icons" sprite="heal"/>
        </Template></Templates>)");
    }

    const Engine::TemporaryResources resources;
    const Engine::LogCapture log;
};

TEST_F(SpriteLoaderTest, GivesOnlyWhatHasBeenLoaded) {
    EXPECT_EQ(GetSprite("skull"), std::nullopt);
    EXPECT_EQ(GetSprite("heal", "icons"), std::nullopt);
    LoadSprite("skull");
    LoadSprite("", "icons");
    EXPECT_EQ(GetSprite("skull"), Sprite::Svg("Auto/skull"));
    // The sheet lists "heal" twice, and the first entry, the red pill, wins.
    EXPECT_EQ(GetSprite("heal", "icons"), Sprite::Icon("pill", Engine::Color::Rgb(0xFF0000)));
    EXPECT_EQ(GetSprite("skull", "icons"), std::nullopt);

    // A reset forgets the sprites loaded singly but keeps the sheets.
    ResetLoadedSprites();
    EXPECT_EQ(GetSprite("skull"), std::nullopt);
    EXPECT_TRUE(GetSprite("heal", "icons"));

    LoadSprite("nothing");
    LoadSprite("", "nothing");
    EXPECT_EQ(log.texts(LogLevel::Error), "Can not load sprite from resources: \"nothing\"\n");
}

TEST_F(SpriteLoaderTest, PutsSpritesIntoATemplate) {
    LoadSprite("skull");
    LoadSprite("", "icons");
    const auto shop = stage.root()->Create("Shop");
    const auto first = shop->Create("First")->Add<Engine::Image>();
    const auto second = shop->Create("Second")->Create("Below")->Add<Engine::Image>();

    EXPECT_EQ(GetMeta("UI/Lobby"), nullptr);
    GetMeta("UI/Shop")->Load(shop);
    EXPECT_EQ(first->sprite(), *GetSprite("skull"));
    EXPECT_EQ(second->sprite(), *GetSprite("heal", "icons"));
    // One line each for the last three entries: Second itself carries no Image, "unknown" isn't in
    // the sheet, and First has no child for "0 0".
    EXPECT_EQ(
        log.texts(LogLevel::Error),
        "The object \"Second\" has no image for \"heal\"\n"
        "No loaded sprite with name \"unknown\"\n"
        "Sibling index out of range in some obj of object with name \"Shop\"\n");
}

} // namespace
} // namespace GameCore::SpriteLoader
