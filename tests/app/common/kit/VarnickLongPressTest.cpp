/*
 * Checks that holding a finger on an item's cell opens its description, that moving the finger
 * closes it, and that a cell without an item stays quiet. The configuration is loaded first,
 * because the item is looked up there by name.
 */
#include "app/common/kit/VarnickLongPress.h"

#include "app/common/testers/UILogList.h"
#include "backend/ScriptedClient.h"
#include "backend/common/Log.h"
#include "config/DevelopmentConfig.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/UiDriver.h"

namespace GameCore::UI {
namespace {

using VarnickLongPressTest = ScriptedClient;

TEST_F(VarnickLongPressTest, ARestingFingerShowsTheDescriptionUntilItMoves) {
    Data::Config::OnSync(&Data::DevelopmentConfig::message());
    SyncUser("");
    Engine::UiDriver ui(time);
    const auto root = stage.root()->Create("UI")->Add<Engine::UIRoot>();
    Engine::Template::Load("Prefabs/Framework").Instantiate(root->camera());
    const auto cell = Engine::Template::Parse(R"(<Widget with="VarnickLongPress" size="135"/>)")
                          .Instantiate(root->camera());
    // This hold has no item to describe; the check of the error log at the end covers it too.
    ui.Hold(cell, 0.5); // without an item

    cell->Get<Varnick::Tools::VarnickLongPress>()->itemId = Data::Config::Inst().GetItemByName("Grenade")->id;
    const Engine::Vector2 point = ui.Reach(cell);
    std::vector<std::string> lines;
    // The listener is removed after 0.2 s, so the exact list shows that the press logs its two
    // lines once, not in every frame.
    const auto listener = Log::screenLineAdded.Add([&](std::string_view line) { lines.emplace_back(line); });
    UILogList::isShowLogsOnDisplay(true);
    stage.input().Press(0, point);
    ui.Wait(0.2);
    Log::screenLineAdded.Remove(listener);
    EXPECT_THAT(lines, testing::ElementsAre("[None] - Input.touchCount = 1", "[None] - Finger founded = 0"));
    EXPECT_FALSE(ui.IsShown("itemDescription"));
    ui.Wait(0.3);
    EXPECT_THAT(ui.Texts("itemDescription"), testing::ElementsAre("Grenade", "Stuns the maniac for 2.5 s."));

    // The distance is given in units and converted to pixels, so 21 units count as a move at any
    // screen size.
    stage.input().Move(0, point + Engine::Vector2{21, 0} * root->pixelsPerUnit());
    ui.Frame();
    EXPECT_FALSE(ui.IsShown("itemDescription"));
    EXPECT_EQ(log.texts(Engine::LogLevel::Error), "");
}

} // namespace
} // namespace GameCore::UI
