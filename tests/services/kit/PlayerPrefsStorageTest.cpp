/*
 * Checks the kit's typed entries in the preferences: the default each one gives while nothing is
 * stored, and what clearing them removes.
 */
#include "services/kit/PlayerPrefsStorage.h"

#include "engine/core/Preferences.h"
#include "standin/sdk/PlatformServices.h"

#include <gtest/gtest.h>

namespace QuendryKit::PlayerPrefsStorage {
namespace {

TEST(KitStorage, FreshDeviceHasTheDefaults) {
    Engine::Preferences preferences;
    const auto expectDefaults = [] {
        const std::pair<StoredNumber, int> numbers[] = {
            {InstallId, -1}, {UserId, -1}, {Build, 1}, {LastVisitStamp, 0}, {ApplicationPauseLastTime, 0}};
        for (const auto& [number, value] : numbers) EXPECT_EQ(number.value(), value) << number.key;
        const std::pair<StoredText, std::string> texts[] = {
            {Token, ""}, {UserUuid, ""}, {CustomConnectionIp, ""}, {Market, "google"}};
        for (const auto& [text, value] : texts) EXPECT_EQ(text.value(), value) << text.key;
    };
    expectDefaults();

    Build.value(7);
    Market.value("other");
    // A key that is not the kit's own. ClearAll empties the preferences as a whole, so it
    // disappears too, and a caller must not count on game data surviving.
    preferences.SetInt("of the game", 1);
    EXPECT_EQ(Build.value(), 7);
    EXPECT_EQ(Market.value(), "other");
    ClearAll();
    expectDefaults();
    EXPECT_FALSE(preferences.Has("of the game"));
}

TEST(KitStorage, CountryIsTheDevicesRegionUntilOneIsStored) {
    Engine::Preferences preferences;
    Standin::CallList calls;
    const Standin::InstallInfo device(calls);
    // The default is taken from the device at the time of reading, not from a constant, so a
    // stored country has to win over it from then on.
    EXPECT_EQ(Country.value(), device.Region());
    Country.value("RU");
    EXPECT_EQ(Country.value(), "RU");
}

} // namespace
} // namespace QuendryKit::PlayerPrefsStorage
