/*
 * Adds the same singleton component twice, destroys the scene of the first, and checks which
 * handle is still alive one frame later.
 */
#include "backend/common/MonoSingleton.h"

#include "engine/scene/Stage.h"

#include <gtest/gtest.h>

namespace GameCore {
namespace {

struct Lasting : MonoSingleton<Lasting> {
    // With this flag the component outlives the object it was added to.
    Lasting() { ShouldNotDestroySingleton = true; }
};

} // namespace

TEST(MonoSingleton, TheFirstOneStaysAndMayOutliveItsScene) {
    Engine::Stage stage;
    const auto scene = stage.root()->Create("Scene");
    const auto first = scene->Create("First")->Add<Lasting>();
    const auto second = stage.root()->Create("Second")->Add<Lasting>();
    scene->Destroy();
    stage.Step();
    EXPECT_TRUE(first);
    EXPECT_FALSE(second);
    EXPECT_EQ(Lasting::Instance(), first);
}

} // namespace GameCore
