#include "app/menus/profile/UIPlayerProfile.h"

#include "app/ScreenFixture.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/net/FaultyHttp.h"
#include "engine/scene/Input.h"
#include "engine/widgets/Widget.h"
#include "standin/backend/Player.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

class UIPlayerProfileTest : public ScreenFixture {
protected:
    UIPlayerProfileTest() {
        Start([](Standin::Player& player) {
            player.user.set_name("Bob");
            player.AddExperience(1234);
        });
    }

    void Open() { Tap("levelButton"); }

    void Append(const std::string& text) {
        ui.Tap("inputField");
        ui.Type(text);
    }

    /// In a new account called "Ann", since "Ann 2" is taken.
    void OpenAsAnn() {
        ChangeAccount([](Standin::Player& player) { player.user.set_name("Ann 2"); });
        Net::Rest::RestClient::Inst().credentials().DeleteAuthToken();
        Start();
        ChangeAccount([](Standin::Player& player) { player.user.set_name("Ann"); });
        Open();
    }

    long CountSaves() {
        return std::ranges::count_if(
            http().requests, [](const auto& request) { return request.url.ends_with("/saveName"); });
    }

    static std::string name() { return Data::Profile::Current().UserName().value().str(); }
};

TEST_F(UIPlayerProfileTest, SavesAValidNameOnEnterAndOnLeavingTheField) {
    Open();
    Append(" 2");
    ui.PressKey(Engine::Key::Enter);
    ui.Wait(0.5);
    EXPECT_EQ(name(), "Bob 2");
    EXPECT_THAT(ui.Texts(), testing::Contains("Your name is saved."));

    Append("3");
    ui.Tap("btnClose");
    ui.Wait(0.5);
    EXPECT_EQ(name(), "Bob 23");
    EXPECT_FALSE(ui.IsShown("PlayerProfile"));
}

TEST_F(UIPlayerProfileTest, ExplainsAnInvalidNameAndNeverSendsIt) {
    Open();
    Append(" a b"); // the backend would take it
    ui.PressKey(Engine::Key::Enter);
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts(), testing::Contains("Only one space is allowed."));
    EXPECT_EQ(name(), "Bob");
}

TEST_F(UIPlayerProfileTest, ANameThatAnotherAccountHasIsRefused) {
    OpenAsAnn();
    Append(" 2");
    ui.PressKey(Engine::Key::Enter);
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts(), testing::Contains("This name is taken."));
    EXPECT_EQ(name(), "Ann");
}

TEST_F(UIPlayerProfileTest, ClosingWithATakenNameShowsTheRefusalFirst) {
    OpenAsAnn();
    for (const double tapSeconds : {0.0, 0.5}) {
        const long before = CountSaves();
        Append(" 2");
        ui.Hold(ui.Find("btnClose"), tapSeconds);
        ui.Wait(0.5);
        EXPECT_TRUE(ui.IsShown("PlayerProfile"));
        EXPECT_THAT(ui.Texts(), testing::Contains("This name is taken."));

        ui.Tap("inputField");
        Tap("btnClose");
        EXPECT_FALSE(ui.IsShown("PlayerProfile"));
        EXPECT_EQ(CountSaves(), before + 1);
        Open();
    }
}

TEST_F(UIPlayerProfileTest, PlaysItsOpeningBackwardsBeforeItGoes) {
    Open();
    ui.Tap("btnClose");
    ui.Wait(0.1);
    EXPECT_LT(ui.Find("PlayerProfile")->Get<Engine::Widget>()->alpha(), 1);
    ui.Wait(0.2);
    EXPECT_FALSE(ui.IsShown("PlayerProfile"));
}

TEST_F(UIPlayerProfileTest, FitsEveryScreenForANewAndARichAccount) {
    ExpectGoodDialog(
        "PlayerProfile", [this] { Open(); }, "-new");
    ChangeAccount([](Standin::Player& player) {
        player.user.set_name("WWWWWWW WWWWWWW");
        player.user.set_level(Data::Profile::MaxLevel);
        player.user.set_experience(1'234'567);
    });
    DismissDialogs();
    ui.Wait(4); // a toast covers the button
    ExpectGoodDialog(
        "PlayerProfile", [this] { Open(); }, "-rich");
}

} // namespace
} // namespace GameCore::UI
