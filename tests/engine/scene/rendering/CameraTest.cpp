/*
 * Checks the camera's conversions between world, viewport and screen, and the choice of the main
 * camera. The camera stands at height 1 and looks along +x, on a screen twice as wide as high.
 */
#include "engine/scene/rendering/Camera.h"

#include "engine/scene/Probe.h"
#include "engine/scene/templates/Template.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

class CameraTest : public StageFixture {
protected:
    CameraTest() { stage.input().screenSize = {200, 100}; }

    Handle<Camera> camera = Template::Parse(R"(<Camera at="0 1 0" turn="0 90 0" fieldOfView="90"/>)")
                                .Instantiate()
                                ->Get<Camera>();
};

TEST_F(CameraTest, ConvertsBetweenWorldViewportAndScreen) {
    const Vector3 point{4, 3, -4};
    // At depth 4 a field of view of 90 degrees reaches 4 up and 8 sideways. The point is 2 up and
    // 4 to the right, so both coordinates are 0.5 + 0.25.
    EXPECT_EQ(camera->WorldToViewportPoint(point), (Vector3{0.75f, 0.75f, 4}));
    EXPECT_LT(camera->WorldToScreenPoint(point).Distance({150, 75, 4}), 1e-3f);
    EXPECT_EQ(camera->ScreenToWorldPoint({150, 75, 4}), point);
    // The point is 6 units from the camera, so the ray starts 0.75 along the way, at a depth of
    // 0.5.
    EXPECT_EQ(camera->ScreenPointToRay({150, 75}).PointAt(5.25f), point);
    EXPECT_LT(camera->WorldToViewportPoint({-1, 1, 0}).z, 0);
}

TEST_F(CameraTest, TheDeepestWorkingCameraIsTheMainOneAndMayCopyAnother) {
    const auto other = stage.root()->Create("other")->Add<Camera>();
    other->depth = 1;
    other->CopyFrom(*camera);
    EXPECT_EQ(Camera::Main(), other);
    EXPECT_EQ(other->WorldToViewportPoint({4, 3, -4}), camera->WorldToViewportPoint({4, 3, -4}));

    other->enabled(false);
    EXPECT_EQ(Camera::Main(), camera);
    camera->object()->active(false);
    EXPECT_FALSE(Camera::Main());
}

} // namespace
} // namespace Engine
