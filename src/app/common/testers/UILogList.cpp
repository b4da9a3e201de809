/*
 * Collects tagged lines in a static list, so logging works without the panel. `Log` appends a line
 * and, if the stored switch is on, also raises it for the on-screen console. `Init` takes a
 * snapshot of the list through `Listing`: lines logged while the panel is open appear only after
 * the next `Init`, which the tag buttons also call.
 */
#include "app/common/testers/UILogList.h"

#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/flow/StoredSwitch.h"
#include "backend/common/Log.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/controls/ScrollView.h"

#include <array>

namespace GameCore {
namespace {

constexpr StoredSwitch LogsOnDisplaySwitch{"isShowLogsOnDisplay", false};
constexpr std::size_t MostKeptLogLines = 2001;
constexpr int MostShownLogLines = 251;

} // namespace

const Engine::FieldTable UILogList::fields = Engine::Describe<UILogList>("UILogList")
                                                 .Field("labelForLogs", &UILogList::labelForLogs)
                                                 .Field("scroll", &UILogList::scroll)
                                                 .Field("btnBack", &UILogList::btnBack)
                                                 .Field("tagButtons", &UILogList::tagButtons);

void UILogList::Log(std::string text, Tag tag) {
    // Once 2001 lines are kept, each new one drops the oldest, and the indexes that `Listing`
    // prints shift down by one.
    if (listOfLogs.size() == MostKeptLogLines) listOfLogs.pop_front();
    listOfLogs.push_back({std::move(text), tag});
    if (isShowLogsOnDisplay()) Log::screenLineAdded.Raise(listOfLogs.back().value());
}

bool UILogList::isShowLogsOnDisplay() { return LogsOnDisplaySwitch.value(); }

void UILogList::isShowLogsOnDisplay(bool v) { LogsOnDisplaySwitch.value(v); }

Engine::Handle<UILogList> UILogList::instance() { return StateMachine::panelPool()->Get<UILogList>(); }

void UILogList::Init(Tag filter) {
    labelForLogs->text(Listing(filter));
    object()->active(true);
    scroll->ResetPosition();
}

std::string UILogList::LogClass::value() const {
    // Must stay in the order of `Tag`, whose value is the index. A request line reads "[Request] -
    // text".
    constexpr std::array Names{"All", "None", "Purchase", "Request"};
    return Engine::Format("[{0}] - {1}", Names.at(static_cast<std::size_t>(tag)), text);
}

void UILogList::onCreate() {
    btnBack->onClick.Add([panel = object()] { panel->active(false); });
    for (std::size_t i = 0; i < tagButtons.size(); ++i) {
        // The button's position is cast to the tag, so button 2 lists the purchases.
        tagButtons[i]->onClick.Add(
            [viewer = Engine::Handle<UILogList>(this), i] { viewer->Init(static_cast<Tag>(i)); });
    }
}

std::string UILogList::Listing(Tag filter) {
    std::string listing;
    int shown = 0;
    // Goes from the newest line to the oldest. The index is compared before it is decremented, so
    // three lines give 2, 1, 0, and an empty list ends the loop at once although the type is
    // unsigned.
    for (std::size_t index = listOfLogs.size(); index-- > 0 && shown < MostShownLogLines;) {
        const LogClass& entry = listOfLogs[index];
        if (filter != Tag::All && entry.tag != filter) continue;
        // The index is the place in the full list, so a filtered listing has gaps in its numbers.
        // Only lines that pass the filter count towards the 251.
        listing += Engine::Format("[_{0}_] {1}\n\n", index, entry.value());
        ++shown;
    }
    return listing;
}

} // namespace GameCore
