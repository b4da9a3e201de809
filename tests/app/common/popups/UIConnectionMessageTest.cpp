/*
 * Checks that the connection panel falls back on a default text when it is given an empty message,
 * and otherwise shows the message itself.
 */
#include "app/common/popups/dialogs/UIConnectionMessage.h"

#include "app/AppFixture.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/UIRoot.h"

namespace GameCore::UI {
namespace {

using testing::ElementsAre;
using UIConnectionMessageTest = AppFixture;

TEST_F(UIConnectionMessageTest, ShowsADefaultUntilItHasAMessage) {
    // The application has to run first, since the panel is placed under its root and then
    // registered in its panel pool, before inst() is used.
    Start();
    const auto panel =
        Engine::Template::Parse(
            R"(<Panel name="Message" with="UIConnectionMessage"><Label name="mainLabel"/></Panel>)")
            .Instantiate(Engine::UIRoot::Current()->camera());
    StateMachine::panelPool()->Register(panel);
    UIConnectionMessage::inst()->Set({});
    EXPECT_THAT(ui.Texts("Message"), ElementsAre("No connection to the server"));
    UIConnectionMessage::inst()->Set("Weak signal");
    EXPECT_THAT(ui.Texts("Message"), ElementsAre("Weak signal"));
}

} // namespace
} // namespace GameCore::UI
