/*
 * Checks that resources are found by a path without extension in any case, and that no path leads
 * out of their folder.
 */
#include "engine/core/Resources.h"

#include "engine/core/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

class ResourcesTest : public testing::Test {
protected:
    ResourcesTest() {
        // The resource folder lies one level inside the temporary one, so a test can put a real
        // file just outside it.
        Resources::folder(outside.path / "assets");
        for (const char* folder : {"config", "Config"}) {
            std::filesystem::create_directories(Resources::folder() / folder);
        }
    }
    // The setting is shared by the whole program and would otherwise point to a deleted folder.
    ~ResourcesTest() override { Resources::folder("assets"); }

    const TemporaryFolder outside;
};

TEST_F(ResourcesTest, AreFoundWithoutExtensionInAnyCase) {
    Files::Append(Resources::folder() / "config/ai.json", "{}");
    Files::Append(Resources::folder() / "Config/Bunker.txt", "text");
    Files::Append(Resources::folder() / "Config/Bunker.bytes", "\1");
    EXPECT_EQ(Resources::LoadText("config/ai"), "{}");
    // The file lies in "Config", so a search that stops at the first folder matching "config"
    // would miss it.
    EXPECT_EQ(Resources::LoadText("config/BUNKER"), "text");
    EXPECT_EQ(Resources::LoadBytes("Config/Bunker"), "\1");
    EXPECT_EQ(Resources::LoadBytes("config/ai"), std::nullopt);
    EXPECT_EQ(Resources::LoadText("nowhere/ai"), std::nullopt);
    EXPECT_EQ(Resources::LoadText(""), std::nullopt);
}

TEST_F(ResourcesTest, LieInTheirFolder) {
    const auto secret = outside.path / "secret";
    Files::Append(outside.path / "secret.txt", "secret");
    // The absolute path matters because appending one to a folder with the / operator discards the
    // folder.
    for (const std::string& path :
         {std::string("../secret"), std::string("config/../../secret"), secret.string()}) {
        EXPECT_EQ(Resources::LoadText(path), std::nullopt) << path;
    }
}

} // namespace
} // namespace Engine
