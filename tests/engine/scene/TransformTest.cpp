/*
 * Checks the conversions between local and world placement on a chain of parent, "between" and
 * child. The parent is moved, turned and scaled while "between" keeps its defaults, so results
 * have to pass through an ancestor that adds nothing. The expected numbers follow from scaling
 * first, then turning, then moving.
 */
#include "engine/scene/Transform.h"

#include "engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

class TransformTest : public StageFixture {
protected:
    TransformTest() {
        parent->transform().localPosition({10, 0, 0});
        parent->transform().localEulerAngles({0, 90, 0});
        parent->transform().localScale({2, 2, 2});
        // Local (0, 0, 1) is scaled to (0, 0, 2), turned by 90 degrees to (2, 0, 0) and moved by
        // 10, which gives the world position (12, 0, 0).
        child.localPosition({0, 0, 1});
    }

    Handle<SceneObject> parent = stage.root()->Create("parent");
    Handle<SceneObject> object = parent->Create("between")->Create("child");
    // Refers into the object above, so it has to be declared after it.
    Transform& child = object->transform();
};

TEST_F(TransformTest, ConvertsPointsAndDirectionsBothWays) {
    EXPECT_EQ(child.position(), (Vector3{12, 0, 0}));
    EXPECT_EQ(child.TransformPoint({1, 0, 0}), (Vector3{12, 0, -2}));
    EXPECT_EQ(child.InverseTransformPoint({12, 0, -2}), Vector3::Right);
    EXPECT_EQ(child.forward(), Vector3::Right);
    EXPECT_EQ(child.InverseTransformDirection(Vector3::Right), Vector3::Forward);
}

TEST_F(TransformTest, WorldPlacementIsSetThroughTheAncestors) {
    child.position({10, 4, 0});
    // The offset from the parent is (0, 4, 0), and dividing by its scale of 2 gives 2.
    EXPECT_EQ(child.localPosition(), (Vector3{0, 2, 0}));
    child.LookAt({10, 0, 3});
    EXPECT_EQ(child.forward(), (Vector3{0, -0.8f, 0.6f}));
    EXPECT_EQ(child.right(), Vector3::Right);
    // Looking at its own position gives no direction, so the rotation has to stay as it was.
    child.LookAt(child.position());
    EXPECT_EQ(child.right(), Vector3::Right);
}

TEST_F(TransformTest, FollowsAnAncestorAndChangesItsRevisionOnlyThen) {
    const auto before = child.revision();
    stage.root()->Create("other")->transform().localPosition({1, 1, 1});
    EXPECT_EQ(child.revision(), before);
    parent->transform().localPosition({});
    EXPECT_NE(child.revision(), before);
    EXPECT_EQ(child.position(), (Vector3{2, 0, 0}));
}

TEST_F(TransformTest, ANewParentKeepsTheWorldOrTheLocalPlacement) {
    object->parent(nullptr);
    EXPECT_EQ(child.localPosition(), (Vector3{12, 0, 0}));
    EXPECT_EQ(child.localScale(), (Vector3{2, 2, 2}));
    EXPECT_EQ(child.forward(), Vector3::Right);

    EXPECT_EQ(child.position(), (Vector3{12, 0, 0}));
    object->parent(parent, Keep::Local);
    // The local position (12, 0, 0) is kept, so the parent's scale makes it 24 and its turn points
    // it along -z from x = 10.
    EXPECT_EQ(child.position(), (Vector3{10, 0, -24}));
    EXPECT_EQ(child.scale(), (Vector3{4, 4, 4}));
}

TEST_F(TransformTest, ACloneKeepsTheLocalPlacement) {
    EXPECT_EQ(object->Clone()->transform().position(), Vector3::Forward);
}

} // namespace
} // namespace Engine
