#include "app/menus/main/UIHelp.h"

#include "app/AppFixture.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "engine/widgets/controls/ScrollView.h"

namespace GameCore::UI {
namespace {

using UIHelpTest = AppFixture;

TEST_F(UIHelpTest, HeadingsKeepTheLabelsColourAndTheRestIsGrey) {
    EXPECT_EQ(UIHelp::ToMarkup("[b]Rules[/b]\n[tab]Run[tab]Hide"), "[-]   Rules[8E8E8EFF]\n • Run • Hide");
}

TEST_F(UIHelpTest, KeepsTheReadersPlaceForHalfAMinute) {
    Start();
    const auto open = [this] {
        PopupManager::Instance()->InitializeDialog<UIHelp>(PriorityOfPopupDialog::Normal);
        ui.Wait(0.5);
        return ui.Find("Help/scroll")->Get<Engine::ScrollView>();
    };
    auto scroll = open();
    ExpectGoodLayout("help");
    ui.Frame();
    for (const auto& [pause, place] : {std::pair{10.0, 0.5f}, {40.0, 0.f}}) {
        scroll->value(0.5f);
        ui.Tap("Help/Close");
        ui.Wait(pause);
        scroll = open();
        EXPECT_NEAR(scroll->value(), place, 0.01f) << pause;
    }
}

} // namespace

} // namespace GameCore::UI
