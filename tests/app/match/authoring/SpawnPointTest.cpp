/*
 * Parses small XML scenes, lets the spawn point in them compute its data and compares that with
 * numbers worked out by hand. Positions and anchors come out as map points, where the scene's (x,
 * y, z) becomes (x, -z), while the corners of the rectangle keep the sign of z.
 */
#include "app/match/authoring/SpawnPoint.h"

#include "engine/scene/Stage.h"
#include "engine/scene/templates/Template.h"
#include "tools/MD5Util.h"

#include <gmock/gmock.h>

namespace GameCore {
namespace {

class SpawnPointTest : public testing::Test {
protected:
    static Data::SpawnData Compute(const std::string& xml) {
        return *Engine::Template::Parse(xml).Instantiate()->Find<SpawnPoint>()->Compute();
    }
    static auto AreAbout(const std::vector<float>& numbers) {
        return testing::Pointwise(testing::FloatNear(1e-4f), numbers);
    }

    Engine::Stage stage;
};

TEST_F(SpawnPointTest, MeasuresItsBoxAndTheActiveAnchorsOfItsParent) {
    const Data::SpawnData data = Compute(R"(
        <Object name="Level"><Object name="#2" at="10 0 20">
          <SpawnPoint type="Cages"><with.BoxShape size="2 1 4"/></SpawnPoint>
          <AnchorPoint at="1 0 3"/>
          <AnchorPoint active="false"/>
        </Object></Object>)");

    EXPECT_EQ(data.instanceId, Tools::MD5Util::GetMD5("/Level/#2/SpawnPoint"));
    EXPECT_EQ(data.type, Data::SpawnType::Cages);
    EXPECT_EQ(data.position, Tools::Point(10, -20));
    EXPECT_THAT(
        (std::vector{data.x1, data.y1, data.z1, data.x2, data.y2, data.z2}), AreAbout({10, 0, 20, 2, 1, 3}));
    // Half the box size on each side of the parent's place: x is 10 ± 1 and z is 20 ± 2.
    EXPECT_THAT(data.rectRaw, AreAbout({11, 22, 11, 18, 9, 18, 9, 22}));
    // The active anchor gives 10 + 1 and -(20 + 3); the inactive one adds no pair.
    EXPECT_THAT(data.anchorsRaw, AreAbout({11, -23}));
}

TEST_F(SpawnPointTest, FindsTheFaceThatLiesOnTheFloor) {
    const auto rectangleOf = [](const std::string& attributes) {
        return Compute("<SpawnPoint " + attributes + "><with.BoxShape size='2 1 4'/></SpawnPoint>").rectRaw;
    };
    EXPECT_THAT(rectangleOf("FindRectFloorPlane='true'"), AreAbout({1, 2, 1, -2, -1, -2, -1, 2}));
    // Turned by 90 degrees about x, the box stands on a face of 2 by 1, so z reaches only ± 0.5.
    EXPECT_THAT(
        rectangleOf("FindRectFloorPlane='true' turn='90 0 0'"), AreAbout({1, .5, 1, -.5, -1, -.5, -1, .5}));
    // Without the attribute the box's own level plane is turned along with it and ends upright,
    // which leaves z at 0.
    EXPECT_THAT(rectangleOf("turn='90 0 0'"), AreAbout({1, 0, 1, 0, -1, 0, -1, 0}));
}

TEST_F(SpawnPointTest, MeasuresAColliderBesideItOnlyUnderADoor) {
    EXPECT_FLOAT_EQ(Compute("<maps.Door/>").x2, 2);

    const Data::SpawnData other = Compute("<Object><SpawnPoint/><BoxShape/></Object>");
    EXPECT_FALSE(other.hasRect);
    EXPECT_EQ(other.x2, 0);
}

} // namespace
} // namespace GameCore
