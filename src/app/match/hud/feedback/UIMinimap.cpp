/*
 * Shares out a limited number of slots among notifications by priority. Init subscribes to the
 * player's new notifications, which wait in a list until their delay has run out; List then sorts
 * them in and fills the slots from the front. Each frame also drops what has run out of time, and
 * the late frame lays out the active slots. Delay and remaining time are only read here, not
 * counted down.
 */
#include "app/match/hud/feedback/UIMinimap.h"

#include "app/match/hud/feedback/NotificationController.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIMinimap::fields = Engine::Describe<UIMinimap>("UIMinimap")
    .Field("slots", &UIMinimap::slots)
    .Field("freeArea", &UIMinimap::freeArea);
// clang-format on

void UIMinimap::Init(Data::PlayerObject& player) {
    // A bare pointer without ownership: the player has to stay alive until Reset.
    viewer = &player;
    player.notifications.addStream.Listen([this](const Notification& added) { delayed.push_back(added); })
        .AddTo(tails);
}

void UIMinimap::Reset() {
    tails.Dispose();
    viewer = nullptr;
    delayed.clear();
    notifications.clear();
    for (const auto& place : slots) place->DisposeNotification();
}

void UIMinimap::onFrame() {
    // The exchange empties the member first, so what still has to wait can be put back while the
    // loop runs over the old list.
    for (const Notification& waiting : std::exchange(delayed, {})) {
        if (waiting->delay > 0)
            delayed.push_back(waiting);
        else
            List(waiting);
    }
    const auto isOver = [](const Notification& listed) { return listed->time <= 0; };
    // Slots are freed before the erase, as afterwards the list no longer tells which notifications
    // have ended.
    for (const Notification& listed : notifications) {
        if (isOver(listed)) FreeSlotOf(*listed);
    }
    std::erase_if(notifications, isOver);
}

// No text may cover an arrow or another text.
void UIMinimap::onLateFrame() {
    const Engine::Rect area = freeArea->RectIn(transform());
    std::vector<Engine::Rect> taken;
    // All arrows come before the first text, so that this text already avoids the arrow of the
    // last slot. Each text then counts as taken for those after it.
    for (const auto& place : slots) {
        if (place->object()->active()) taken.push_back(place->PlaceArrow(area));
    }
    for (const auto& place : slots) {
        if (place->object()->active()) taken.push_back(place->PlacePlate(area, taken));
    }
}

void UIMinimap::List(const Notification& notification) {
    notifications.push_back(notification);
    // Highest priority first, and among equals the older one stays ahead. If two slots show
    // priorities 5 and 3, a new 4 gets the second slot, while the 3 stays listed without one.
    std::ranges::stable_sort(notifications, std::greater(), &Data::MinimapNotification::Priority);
    for (std::size_t index = 0; index < std::min(slots.size(), notifications.size()); ++index) {
        slots[index]->Init(notifications[index], *viewer);
        // What is shown again, or gets its place late, is long over.
        if (notifications[index] == notification) slots[index]->PlaySound(*viewer);
    }
}

void UIMinimap::FreeSlotOf(const Data::MinimapNotification& notification) {
    for (const auto& place : slots) {
        if (place->Shows(notification)) place->DisposeNotification();
    }
}

} // namespace GameCore::UI
