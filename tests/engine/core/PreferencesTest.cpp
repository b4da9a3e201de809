/*
 * Checks that preferences survive in their file with their kinds of value intact, and that a
 * damaged file or a failed save costs no more than it must. Each test that needs a file works in
 * its own temporary folder, and a second object on the same path shows what really reached the
 * disk.
 */
#include "engine/core/Preferences.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdexcept>

namespace Engine {
namespace {

class PreferencesTest : public testing::Test {
protected:
    const TemporaryFolder folder;
    // Initialised from the folder, so it has to be declared after it.
    const std::filesystem::path file = folder.path / "preferences.json";
};

TEST_F(PreferencesTest, OutliveTheProgram) {
    {
        Preferences preferences(file);
        preferences.SetInt("build", -7);
        // The exact comparison below holds only if the stored text gives back the same float.
        preferences.SetFloat("volume", 0.1f);
        preferences.SetFloat("whole", 1);
        preferences.SetText("name", "Ж\"\n");
        preferences.SetText("empty", "");
        preferences.SetInt("gone", 1);
        ASSERT_TRUE(preferences.Save());
        // The file already holds this key, so only a save by the destructor can make it vanish.
        preferences.Delete("gone"); // saved at the end
    }
    Preferences preferences(file);
    EXPECT_EQ(preferences.GetInt("build"), -7);
    EXPECT_EQ(preferences.GetFloat("volume"), 0.1f);
    EXPECT_EQ(preferences.GetFloat("whole"), 1);
    EXPECT_EQ(preferences.GetText("name"), "Ж\"\n");
    EXPECT_EQ(preferences.GetText("empty"), "");
    EXPECT_FALSE(preferences.Has("gone"));
    EXPECT_EQ(preferences.GetText("gone"), std::nullopt);
    EXPECT_EQ(preferences.GetText("build"), std::nullopt) << "another kind of value";

    preferences.DeleteAll();
    EXPECT_FALSE(preferences.Has("build"));
    preferences.Save();
    EXPECT_EQ(Files::Read(file), "{}");
}

TEST_F(PreferencesTest, StartAnewWhenTheirFileIsDamaged) {
    // An empty file, one cut off in the middle, and valid JSON that isn't an object all count as
    // damaged.
    for (const char* damaged : {"", "{\"token\": \"secret", "[\"secret\"]"}) {
        Files::Replace(file, damaged);
        const LogCapture log;
        Preferences preferences(file);
        EXPECT_FALSE(preferences.Has("token"));
        // The unreadable content is kept under another name, so the next save can't destroy it.
        EXPECT_EQ(Files::Read(folder.path / "preferences.json.damaged"), damaged);
        EXPECT_THAT(log.texts(LogLevel::Error), testing::HasSubstr("preferences.json.damaged"));
        // The log must name the file without quoting it, since its values may be confidential.
        EXPECT_THAT(log.texts(LogLevel::Error), testing::Not(testing::HasSubstr("secret")));

        preferences.SetInt("build", 1);
        EXPECT_TRUE(preferences.Save());
    }
}

TEST_F(PreferencesTest, KeepWhatCannotBeSavedYet) {
    const LogCapture log;
    const auto missing = folder.path / "missing";
    Preferences preferences(missing / "preferences.json");
    // The byte FF never occurs in UTF-8, yet such a text must not stop the save.
    preferences.SetText("name", "not UTF-8: \xFF");
    EXPECT_FALSE(preferences.Save());
    EXPECT_NE(log.texts(LogLevel::Error), "");

    std::filesystem::create_directory(missing);
    // The failed save kept the change pending, so this one writes it with no further Set call.
    EXPECT_TRUE(preferences.Save());
    EXPECT_TRUE(Preferences(missing / "preferences.json").Has("name"));
}

// The newest living object is the current one, and when it goes the one before it is current
// again. With none alive, asking is an error.
TEST(Preferences, AreThoseMadeLast) {
    EXPECT_THROW(Preferences::Current(), std::logic_error);
    Preferences outer;
    outer.SetInt("a", 1);
    {
        const Preferences inner;
        EXPECT_FALSE(Preferences::Current().Has("a"));
    }
    EXPECT_EQ(Preferences::Current().GetInt("a"), 1);
}

} // namespace
} // namespace Engine
