/*
 * Checks how PrepareLevel turns the named groups of a map into layers, colliders, tags and shadow
 * settings. The template holds a small group for each rule, one step of the stage lets the
 * component work, and the objects are then compared with what their group calls for.
 */
#include "app/match/authoring/PrepareLevel.h"

#include "engine/scene/Layers.h"
#include "engine/scene/Stage.h"
#include "engine/scene/physics/BoxShape.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Template.h"

#include <gtest/gtest.h>

namespace GameCore {
namespace {

TEST(PrepareLevelTest, SortsTheGroupsAndReplacesTheirColliders) {
    Engine::Stage stage;
    const auto map = Engine::Template::Parse(R"(
        <PrepareLevel NoShadows="Decors" Disabled="Sketch">
          <Object name="Decors"><Box name="Bush" with="BoxShape"/></Object>
          <Object name="Floor"><Box name="Slab" size="4"><with.BoxShape size="9"/></Box></Object>
          <Object name="FloorTransparent"><Box name="Ramp"/><BoxShape name="Bare"/></Object>
          <Object name="Roofs"><Box name="Tiles"/></Object>
          <Object name="ShadowCasters"><Box name="Cloud" enabled="false"/></Object>
          <Object name="SoundMap"><Box name="Patch" enabled="false"/></Object>
          <Object name="Sketch"/>
        </PrepareLevel>)")
                         .Instantiate();
    stage.Step();
    const auto the = [&](const char* name) { return map->FindNamed(name); };

    // The last column counts the colliders afterwards. Bush loses the one it had, Slab gets a new
    // one for its old one, and Ramp gains one. Bare has a shape but no box to draw, and ends
    // without a collider.
    const std::tuple<const char*, const char*, std::size_t> objects[]{
        {"Bush", "Decors", 0},
        {"Slab", "Floor", 1},
        {"Ramp", "FloorTransparent", 1},
        {"Bare", "FloorTransparent", 0},
        {"Tiles", "Default", 1},
        {"Patch", "Minimap", 1}};
    for (const auto& [name, layer, colliders] : objects) {
        EXPECT_EQ(the(name)->layer(), Engine::Layers::Number(layer)) << name;
        EXPECT_EQ(the(name)->GetAll<Engine::Collider>().size(), colliders) << name;
    }
    // The new collider takes the size of the drawn box, 4, and not the 9 of the shape that it
    // replaces.
    EXPECT_EQ(the("Slab")->Get<Engine::Collider>()->bounds().size.x, 4);
    EXPECT_EQ(the("Tiles")->tag(), "Roof");
    // A ramp isn't drawn but still has its collider from the table above.
    EXPECT_FALSE(the("Ramp")->Get<Engine::Solid>()->enabled());
    EXPECT_EQ(the("Bush")->Get<Engine::Solid>()->shadows, Engine::Shadows::Off);
    EXPECT_EQ(the("Cloud")->Get<Engine::Solid>()->shadows, Engine::Shadows::Only);
    // The template had it disabled. It must be on to cast a shadow, while its shadow mode keeps
    // the box itself from being drawn.
    EXPECT_TRUE(the("Cloud")->Get<Engine::Solid>()->enabled());
    // A group listed under Disabled can no longer be found by name.
    EXPECT_FALSE(the("Sketch"));
}

} // namespace
} // namespace GameCore
