/*
 * Checks the device id and the system language that DesktopDevice reports. The id tests work on a
 * file in a temporary folder and on Preferences, and ask for the id again after each change to
 * either of them. The language test rewrites the environment of the process before each question.
 */
#include "engine/net/DesktopDevice.h"

#include "engine/core/Preferences.h"
#include "engine/core/TemporaryFolder.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <map>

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

    // An empty file, a lone byte outside ASCII and an id that is too short each have to give way
    // to a full id of 32 characters.
    for (const char* damaged : {"", "\xff", "0123"}) {
        Files::Replace(file, damaged);
        EXPECT_EQ(device.uniqueId().size(), 32u);
    }
}

TEST_F(DesktopDeviceTest, TheIdOfAnEarlierVersionIsTakenOver) {
    const std::string id(32, 'a');
    preferences.SetText("device-id", id);
    EXPECT_EQ(device.uniqueId(), id);
    // With the preference gone, the same id can only come from what the first call kept elsewhere.
    preferences.Delete("device-id");
    EXPECT_EQ(device.uniqueId(), id);
}

TEST_F(DesktopDeviceTest, TheFirstVariableThatIsSetGivesTheLanguage) {
    using Variables = std::map<std::string, std::string>;
    // LANGUAGE goes before LC_ALL, LC_MESSAGES and LANG, and an empty value counts as unset.
    // LANGUAGE may list several: in "xx:ru:en" the unknown xx is passed over and ru wins. English
    // is the fallback.
    const std::pair<Variables, std::string> cases[] = {
        {{{"LANG", "ru_RU.UTF-8"}}, "Russian"},
        {{{"LANG", "ru_RU.UTF-8"}, {"LC_MESSAGES", "en_GB"}}, "English"},
        {{{"LC_MESSAGES", "en_GB"}, {"LC_ALL", "ru"}}, "Russian"},
        {{{"LC_ALL", "en_US.UTF-8"}, {"LANGUAGE", "ru"}}, "Russian"},
        {{{"LANG", "ru_RU"}, {"LC_ALL", ""}, {"LANGUAGE", ""}}, "Russian"},
        {{{"LANG", "en_US"}, {"LANGUAGE", "xx:ru:en"}}, "Russian"},
        {{{"LANG", "ru_RU"}, {"LANGUAGE", "en:ru"}}, "English"},
        {{{"LANG", "xx"}}, "English"},
        {{}, "English"},
    };
    for (const auto& [variables, language] : cases) {
        // Clears what the host or the previous case has set, which could otherwise decide the
        // answer.
        for (const char* const name : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) ::unsetenv(name);
        for (const auto& [name, value] : variables) ::setenv(name.c_str(), value.c_str(), true);
        EXPECT_EQ(device.systemLanguage(), language) << testing::PrintToString(variables);
    }
}

} // namespace
} // namespace Engine
