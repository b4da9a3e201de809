/*
 * Makes single backend requests fail through the scripted HTTP layer, then checks which dialog the
 * player sees and where its button leads. Three of the tests go through Provoke, which spoils the
 * user-info call and has the network working again before the test taps anything. The full-disk
 * test scripts its own fault, since it concerns another call and has to prove that the entered
 * name survives the failure.
 */
#include "app/AppFixture.h"
#include "backend/RefuseWith.h"
#include "backend/profile/Profile.h"
#include "backend/rest/InnerCode.h"
#include "backend/rest/RestClient.h"
#include "engine/net/FaultyHttp.h"
#include "engine/scene/Stage.h"

namespace GameCore {
namespace {

using namespace Net::Rest;
using Fault = Engine::FaultyHttp::Fault;
using testing::Contains;
using testing::EndsWith;
using testing::Field;

class ConnectionDialogsTest : public AppFixture {
protected:
    ConnectionDialogsTest() {
        expectsErrors = true;
        Start();
    }

    /// Lets a request fail, and waits for the dialog.
    void Provoke(const Fault& fault) {
        // Requests to other addresses get a default Fault, so that background calls can't raise a
        // dialog of their own.
        http().script = [fault](const auto& request) {
            return request.url.ends_with("/user/info") ? fault : Fault{};
        };
        RestClient::Inst().CallUserInfo();
        ui.Wait(0.5);
        // Without this the retry behind a dialog's button would fail again.
        http().script = {};
    }
};

TEST_F(ConnectionDialogsTest, MaintenanceEndsWithANewMainCall) {
    Provoke(Fault::Reply(502));
    EXPECT_THAT(ui.Texts(), Contains("Maintenance"));
    // Forgets the earlier requests, so that a match below can only come from the tap.
    http().requests.clear();
    ui.TapText("Try again");
    ui.Wait(0.5);
    EXPECT_THAT(http().requests, Contains(Field(&Engine::HttpRequest::url, EndsWith("/main"))));
    EXPECT_FALSE(ui.IsShown("ErrorDialog"));
}

TEST_F(ConnectionDialogsTest, AFullDiskIsNamedAsSuchAndLosesNothing) {
    http().script = [](const auto& request) {
        return request.url.ends_with("/saveName") ? Fault::Reply(507) : Fault{};
    };
    RestClient::Inst().CallSaveName("Ann");
    ui.WaitFor("ErrorDialog");
    ui.Wait(0.5);
    ExpectGoodLayout("full-disk");
    EXPECT_THAT(ui.Texts("ErrorDialog"), Contains("Disk full"));
    // The disk has room again before the tap, so the repeated call can store the name.
    http().script = {};
    ui.TapText("Try again");
    ui.Wait(0.5);
    EXPECT_EQ(Data::Profile::Current().UserName().value(), "Ann");
    EXPECT_FALSE(ui.IsShown("ErrorDialog"));
}

TEST_F(ConnectionDialogsTest, AForcedQuitLeavesNoOtherWay) {
    Provoke(RefuseWith(InnerCode::MustQuit));
    EXPECT_THAT(ui.Texts(), Contains("The game can't continue. Please start it again."));
    ui.PressBack();
    ui.Wait(0.5);
    ui.TapText("Quit");
    EXPECT_TRUE(Engine::Stage::Current().hasQuit());
}

TEST_F(ConnectionDialogsTest, ANewVersionIsAnnouncedWithItsStore) {
    Provoke(RefuseWith(InnerCode::OldVersion));
    EXPECT_THAT(ui.Texts(), Contains("A new version of the game is available in Google Play."));
    ui.TapText("Update");
    ui.Wait(0.5);
    EXPECT_FALSE(ui.IsShown("SimpleDialog"));
}

} // namespace
} // namespace GameCore
