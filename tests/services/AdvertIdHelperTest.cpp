/*
 * Checks which advertising id the backend client sees for different answers of the device. The
 * helper asks when it is added and publishes the id some frames later.
 */
#include "services/AdvertIdHelper.h"

#include "backend/ports/IAdvertising.h"
#include "services/Phone.h"

namespace GameCore {
namespace {

using namespace testing;

class AdvertIdHelperTest : public Test, public Phone {
protected:
    /// Returns the id that the backend client gets.
    std::string Ask(const Sdk::AdvertisingIdAnswer& answer) {
        sdks->installInfo.advertising = answer;
        stage->root()->Create("AdvertId")->Add<AdvertIdHelper>();
        // Adding a helper empties the id at first, even if an earlier one had found it; the answer
        // needs the frames below.
        EXPECT_EQ(IAdvertising::Current().AdvertisingId(), "");
        Pass(0.1);
        return IAdvertising::Current().AdvertisingId();
    }
};

TEST_F(AdvertIdHelperTest, KeepsTheIdOnlyOfAPlayerWhoMayBeTracked) {
    LaunchWithKit(); // the kit reads the id without asking
    EXPECT_EQ(Ask({"the-id", true}), "the-id");
    // Without permission to track, both the id and the error text are ignored.
    EXPECT_EQ(Ask({"the-id", false, "unheard"}), "");
    EXPECT_EQ(Ask({"", true, "no service"}), "");
    const std::string lines = log.texts(Engine::LogLevel::Info);
    EXPECT_THAT(lines, HasSubstr("AdvertIdHelper Id = the-id\n"));
    EXPECT_THAT(lines, HasSubstr("AdvertIdHelper error no service\n"));
    EXPECT_THAT(lines, Not(HasSubstr("unheard")));
}

} // namespace
} // namespace GameCore
