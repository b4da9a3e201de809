#include "app/menus/profile/UIPlayerProfile.h"

#include "app/ScreenFixture.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/Input.h"
#include "standin/backend/Player.h"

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
    ui.Tap("dialogs/Close");
    ui.Wait(0.5);
    EXPECT_EQ(name(), "Bob 23");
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
    ChangeAccount([](Standin::Player& player) { player.user.set_name("Ann 2"); });
    Net::Rest::RestClient::Inst().credentials().DeleteAuthToken();
    Start();
    ChangeAccount([](Standin::Player& player) { player.user.set_name("Ann"); });

    Open();
    Append(" 2");
    ui.PressKey(Engine::Key::Enter);
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts(), testing::Contains("This name is taken."));
    EXPECT_EQ(name(), "Ann");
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
    ExpectGoodDialog(
        "PlayerProfile", [this] { Open(); }, "-rich");
}

} // namespace
} // namespace GameCore::UI
