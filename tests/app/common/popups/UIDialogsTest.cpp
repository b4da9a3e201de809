/*
 * Checks the two kinds of brief notices: messages, which take turns in one place, and toasts,
 * which can appear beside them. The tests move time forward with TextsAfter and compare all texts
 * on the screen.
 */
#include "app/common/popups/dialogs/UIDialogs.h"

#include "app/common/popups/FrameworkFixture.h"

namespace GameCore::UI {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class UIDialogsTest : public FrameworkFixture {
protected:
    std::vector<std::string> TextsAfter(double seconds) {
        ui.Wait(seconds);
        return ui.Texts();
    }

    const Engine::Handle<UIDialogs> dialogs = UIDialogs::Instance();
};

TEST_F(UIDialogsTest, ARepeatProlongsTheMessageUnlessThatIsAboutToFade) {
    dialogs->AddMessageToList("X");
    ui.Wait(2);
    // This repeat keeps "X" on the screen until at least 4.8 seconds. The next one, at 4.8, comes
    // too late to prolong it, and by 5.5 it has gone.
    dialogs->AddMessageToList("X");
    EXPECT_THAT(TextsAfter(2.8), ElementsAre("X"));
    dialogs->AddMessageToList("X");
    EXPECT_THAT(TextsAfter(0.7), IsEmpty());
}

TEST_F(UIDialogsTest, WaitingMessagesHurryTheShownOneAndAdjacentRepeatsAreDropped) {
    // The second "X" is dropped, but the last one stays because "Y" lies between. "X" and "Y" give
    // way after about a second each, while the last message, with none behind it, stays its full
    // time.
    for (const char* text : {"X", "X", "Y", "X"}) dialogs->AddMessageToList(text);
    EXPECT_THAT(TextsAfter(1), ElementsAre("X"));
    EXPECT_THAT(TextsAfter(1), ElementsAre("Y"));
    EXPECT_THAT(TextsAfter(3.8), ElementsAre("X"));
    EXPECT_THAT(TextsAfter(0.6), IsEmpty());
}

TEST_F(UIDialogsTest, AForcedFinishClearsEverythingAndRefusesToastsForAWhile) {
    ui.Wait(3.1);
    dialogs->AddMessageToList("X");
    dialogs->AddMessageToList("Y");
    dialogs->InitPopup("toast");
    EXPECT_THAT(TextsAfter(0.5), ElementsAre("X", "toast"));

    dialogs->ForcedFinish();
    EXPECT_THAT(TextsAfter(2), IsEmpty());
    // Two seconds after the forced finish a toast is still refused, and 1.5 seconds later it is
    // accepted.
    dialogs->InitPopup("refused");
    ui.Wait(1.5);
    dialogs->InitPopup("shown");
    EXPECT_THAT(TextsAfter(0.5), ElementsAre("shown"));
    ui.Wait(3.1);
    EXPECT_THAT(ui.Find("Messages/popups")->children(), IsEmpty());
}

} // namespace
} // namespace GameCore::UI
