#include "engine/net/DesktopDevice.h"

#include "engine/core/Preferences.h"
#include "engine/core/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

struct DesktopDeviceTest : testing::Test {
    const TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "device-id";
    Preferences preferences;
    const DesktopDevice device;
};

TEST_F(DesktopDeviceTest, TheIdIsKeptInAPrivateFileOfItsOwn) {
    const std::string id = device.uniqueId();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(device.uniqueId(), id);
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));

    for (const char* damaged : {"", "\xff", "0123"}) {
        Files::Replace(file, damaged);
        EXPECT_EQ(device.uniqueId().size(), 32u);
    }
}

TEST_F(DesktopDeviceTest, TheIdOfAnEarlierVersionIsTakenOver) {
    const std::string id(32, 'a');
    preferences.SetText("device-id", id);
    EXPECT_EQ(device.uniqueId(), id);
    preferences.Delete("device-id");
    EXPECT_EQ(device.uniqueId(), id);
}

} // namespace
} // namespace Engine
