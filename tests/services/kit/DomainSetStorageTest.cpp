/*
 * Checks that the known domain set is read from the preferences once per KitContext, with one log
 * entry, and that a saved set outlives the context.
 */
#include "services/kit/domains/DomainSetStorage.h"

#include "engine/core/Preferences.h"
#include "services/kit/KitContext.h"

#include <gtest/gtest.h>

namespace QuendryKit::Infrastructure::DomainSelection::DomainSetStorage {
namespace {

TEST(DomainSetStorage, ReadsAndLogsTheKnownSetOnceARun) {
    Engine::Preferences preferences;
    const DomainSet sent{{{"RU", {"https://mirror"}}}};
    const auto known = [&] { return GetKnownDomainSet(Environment::Production, {}); };
    {
        // The inner scope ends this context before the next one starts, while the preferences live
        // on, as in a restart.
        const KitContext firstRun({});
        const Engine::LogCapture log;
        EXPECT_EQ(known(), DomainSet());
        EXPECT_EQ(known(), DomainSet());
        EXPECT_EQ(log.entries().size(), 1u);
        SaveKnownDomains(Environment::Production, sent);
        EXPECT_EQ(known(), sent);
        // Saving refreshes the set in memory, so no second read is logged.
        EXPECT_EQ(log.entries().size(), 1u);
    }
    const KitContext nextRun({});
    const Engine::LogCapture log;
    EXPECT_EQ(known(), sent);
    EXPECT_EQ(log.entries().size(), 1u);
}

} // namespace
} // namespace QuendryKit::Infrastructure::DomainSelection::DomainSetStorage
