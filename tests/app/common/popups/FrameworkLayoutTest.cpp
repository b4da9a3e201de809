/*
 * Runs the popups through a layout check in each supported language. The fixture sets the language
 * and shows one item tile near the right edge, which the bubbles and descriptions use as their
 * target. Each test then brings up one kind of popup, waits until it has opened and hands the
 * screen to ExpectGoodLayoutAtEveryAspect, in part with a callback that shows the popup anew.
 */
#include "app/LayoutCheck.h"
#include "app/common/popups/FrameworkFixture.h"
#include "app/common/popups/SampleTile.h"
#include "app/common/popups/dialogs/UIDialogs.h"
#include "app/common/text/UII2Localize.h"
#include "config/DevelopmentConfig.h"
#include "engine/core/Languages.h"
#include "engine/net/DesktopDevice.h"
#include "reactive/cells/Cell.h"

namespace GameCore::UI {
namespace {

class FrameworkLayoutTest : public FrameworkFixture, public testing::WithParamInterface<Engine::Language> {
protected:
    FrameworkLayoutTest() {
        Engine::Localisation::language(GetParam().name);
        Show(R"(<ui.Screen><ui.ItemTile name="Item" icon="bomb" family="strike" right="90"/></ui.Screen>)");
    }

    /// Checks the dialog that has just been requested.
    void ExpectGoodDialog(const std::string& name) {
        ui.Wait(3);
        // An empty label on the screen counts as a missing text, so this catches what a layout
        // check could pass over.
        EXPECT_THAT(ui.Texts(), testing::Not(testing::Contains(""))) << name;
        ExpectGoodLayoutAtEveryAspect(ui, name);
        // Destroys the dialog's object directly instead of answering it, since some answers quit
        // the application. It has to go before the next type is requested, because at(0) takes the
        // first child as the dialog under test.
        ui.Find("Popups/dialogs")->children().at(0)->Destroy();
    }

    const std::string sample = "PD_SimpleDialogOfQuitMatch_Description";
};

TEST_P(FrameworkLayoutTest, Dialogs) {
    using enum PopupType;
    const Engine::DesktopDevice device;
    // Never changes, so the standby screens stay open until ExpectGoodDialog destroys them.
    const Cell<bool> close;
    for (const PopupType type : {Standby, StandbyOfProcessingRequestToStore}) {
        popups->InitializeStandbyScreen(type, close);
        ExpectGoodDialog(Engine::Format("standby-{0}", type));
    }
    for (const PopupType type :
         {Error, ErrorOfNoConnection, ErrorOfGameVersion, ErrorOfServerUpdate, ErrorOfQuit}) {
        popups->InitializeErrorDialog(type);
        ExpectGoodDialog(Engine::Format("error-{0}", type));
    }
    for (const PopupType type : {SimpleDialogOfQuit, SimpleDialogOfQuitMatch, SimpleDialogOfNewVersion}) {
        popups->InitializeSimpleDialog(type);
        ExpectGoodDialog(Engine::Format("question-{0}", type));
    }
    popups->InitializeSimpleDialog(
        SimpleDialog, {.description = UII2Localize::GetLocalization("Background_SearchEnded")});
    ExpectGoodDialog("notice");
}

TEST_P(FrameworkLayoutTest, ToastsAndBubbles) {
    const std::string text = UII2Localize::GetLocalization(sample);
    // InitPopup can refuse a toast that comes too early, so the wait stands before the first
    // request.
    ui.Wait(3.1);
    UIDialogs::Instance()->AddMessageToList(std::string(UIDialogs::badTextColor) + text);
    UIDialogs::Instance()->InitPopup(text);
    // The bubble is requested inside the callback, since its place depends on where the item lies
    // on the current screen.
    ExpectGoodLayoutAtEveryAspect(ui, "toast-and-bubble", [&] {
        tooltips->SetSpeachText(ui.Find("Item"), text);
        ui.Wait(0.3);
    });
    UIDialogs::Instance()->ForcedFinish();
    ExpectGoodLayoutAtEveryAspect(ui, "progress-bubble", [&] {
        tooltips->SetProgressText(ui.Find("Item"), text, 120, {}, 3);
        ui.Wait(0.3);
    });
}

TEST_P(FrameworkLayoutTest, ToastTile) {
    const auto view =
        Engine::Template::Parse(
            R"(<ui.Toast term="Tooltip_Reward"><Set of="Label" term="Item_title_2"/></ui.Toast>)")
            .Instantiate(root->camera());
    const auto tile = view->Add<SampleTile>();
    // Set before the tile is handed over, because the manager learns through ShowTitle() whether
    // to display the heading.
    tile->showsTitle = true;
    tiles->AddPopup(tile);
    ui.Wait(0.3);
    EXPECT_TRUE(ui.IsShown("Tiles/title"));
    ExpectGoodLayoutAtEveryAspect(ui, "toast-tile");
}

TEST_P(FrameworkLayoutTest, EveryItemHasADescriptionThatFits) {
    const Data::DevelopmentConfig config;
    tooltips->objPressDescription = ui.Find("Item");
    const auto describe = [&](int itemId) {
        tooltips->ShowItemDescription(itemId, The("Item")->transform().localPosition(), false, 2);
        ui.Wait(0.2);
    };
    for (const auto& [id, item] : Data::Config::Inst().Items) {
        describe(id);
        // Exactly two texts are expected, and neither may be empty, so an item without a name or a
        // description fails here.
        EXPECT_THAT(ui.Texts("itemDescription"), testing::ElementsAre(testing::Ne(""), testing::Ne("")))
            << item.name;
        EXPECT_THAT(ui.LayoutFaults(), testing::IsEmpty()) << item.name;
    }
    // Every item is checked at the current aspect, but just one at all of them, which keeps the
    // number of layouts small.
    ExpectGoodLayoutAtEveryAspect(ui, "item-description", [&] { describe(105); });

    tooltips->itemDescriptionWay = ItemDescriptionDirection::LeftRight;
    ExpectGoodLayoutAtEveryAspect(ui, "item-description-beside", [&] {
        describe(105);
        const Engine::Rect panel =
            ui.Find("itemDescription")->Get<Engine::Widget>()->RectIn(root->transform());
        const float finger = The("Item")->transform().localPosition().x;
        // The panel opens towards the middle of the screen, with its near edge at the item: for an
        // item at x = 400 its right edge is at 400, for one at x = -400 its left edge is at -400.
        EXPECT_NEAR(finger > 0 ? panel.right : panel.left, finger, 0.1f);
    });
}

// The prefix is left empty on purpose. The language name becomes the end of the test's name, so it
// must be unique and consist of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(, FrameworkLayoutTest, testing::ValuesIn(Engine::Languages), [](const auto& test) {
    return std::string(test.param.name);
});

} // namespace
} // namespace GameCore::UI
