/*
 * Shows the localized help text and carries the scroll position from one dialog object to the next
 * through a static bookmark. Destruction writes the bookmark, and the next start reads it if it is
 * recent enough.
 */
#include "app/menus/main/UIHelp.h"

#include "app/common/text/LocalizationManager.h"
#include "app/common/text/UII2Localize.h"
#include "engine/core/text/Strings.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/controls/ScrollView.h"

namespace GameCore::UI {
namespace {

constexpr double BookmarkSeconds = 30;

} // namespace

// clang-format off
const Engine::FieldTable UIHelp::fields = Engine::Describe<UIHelp>("UIHelp")
    .Field("labelDescription", &UIHelp::labelDescription)
    .Field("scroll", &UIHelp::scroll);
// clang-format on

std::string UIHelp::ToMarkup(std::string text) {
    using Engine::ReplaceAll;
    // The heading closes the running colour and the text after it opens grey again: "[b]Goal[/b]
    // Run" becomes "[-]   Goal[8E8E8EFF] Run".
    text = ReplaceAll(std::move(text), "[b]", "[-]   ");
    text = ReplaceAll(std::move(text), "[/b]", "[8E8E8EFF]");
    return ReplaceAll(std::move(text), "[tab]", " • ");
}

void UIHelp::onStart() {
    LocalizationManager::Bind(
        labelDescription, [] { return ToMarkup(UII2Localize::GetLocalization("Help_text")); });
    // The empty bookmark of a first opening is ruled out before it is read. An age of exactly 30 s
    // still restores the place.
    if (!lastView || clock().realTime() - lastView->closedAt > BookmarkSeconds) return;
    Engine::UIRoot::Current()->LayOut(); // the list learns the text's height
    scroll->value(lastView->position);
}

void UIHelp::onDestroy() { lastView = Bookmark{clock().realTime(), scroll->value()}; }

} // namespace GameCore::UI
