/*
 * Checks a list of named debug values, each shown as a line of name and value. Values are added,
 * updated, removed and cleared in turn, and the visible texts are compared after a frame.
 */
#include "app/common/testers/UIDebugListInfo.h"

#include "engine/widgets/TextLabel.h"
#include "engine/widgets/WidgetFixture.h"

namespace GameCore {
namespace {

using testing::ElementsAre;
using UIDebugListInfoTest = Engine::WidgetFixture;

TEST_F(UIDebugListInfoTest, ListsValuesUntilTheyAreRemoved) {
    Show(R"(<Column with="UIDebugListInfo"><Label name="lineTemplate" active="false"/></Column>)");
    const auto list = UIDebugListInfo::Instance();
    list->AddOrUpdate("speed", "1");
    const auto state = list->AddNew("state", "Normal");
    // A known name keeps its line and its place, so speed stays first with its new value.
    list->AddOrUpdate("speed", "2");
    EXPECT_THAT(ui.Texts(), ElementsAre("speed: 2", "state: Normal"));

    const auto height = [&] { return state->transform().localPosition().y; };
    const float before = height();
    list->AddOrUpdate("x", "1");
    // No frame runs between the two readings, so the lines must be moved within the call itself.
    EXPECT_NE(height(), before) << "a new line makes room at once";
    list->Remove("x");
    list->Remove("speed");
    // Removing a name that isn't in the list must do no harm.
    list->Remove("unknown");
    ui.Frame();
    EXPECT_THAT(ui.Texts(), ElementsAre("state: Normal"));
    list->Clear();
    ui.Frame();
    EXPECT_THAT(ui.Texts(), testing::IsEmpty());
}

} // namespace
} // namespace GameCore
