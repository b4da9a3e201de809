/*
 * Checks that log entries go to the newest living capture alone, and that the one before it takes
 * over again when that one ends.
 */
#include "engine/core/Log.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace Engine {
namespace {

TEST(Log, IsReadByTheNewestCapture) {
    LogCapture outer;
    {
        LogCapture inner;
        LogInfo("one");
        try {
            throw std::runtime_error("lost");
        } catch (...) {
            LogCurrentException("saving");
        }
        EXPECT_EQ(inner.texts(LogLevel::Info), "one\n");
        EXPECT_EQ(inner.texts(LogLevel::Error), "saving: lost\n");
    }
    LogWarning("two");
    // Nothing logged during the inner capture shows up here.
    EXPECT_EQ(outer.entries(), (std::vector<LogCapture::Entry>{{LogLevel::Warning, "two"}}));
}

} // namespace
} // namespace Engine
