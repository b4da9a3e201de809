/*
 * Drives a row of item buttons from the local player's item cells. Init empties and shows the
 * buttons, then schedules Fill, which connects button N to cell N and reports the items already
 * held. ClearItem cancels a fill that is still pending, so a late one can't refill a cleared row.
 * Show and Hide change only which buttons are visible, not what they hold.
 */
#include "app/match/hud/bottom/UIItems.h"

#include "app/match/hud/bottom/UIItemButton.h"
#include "app/match/scene/LevelController.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "services/analytics/GameMetrics.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIItems::fields = Engine::Describe<UIItems>("UIItems")
    .Field("slots", &UIItems::slots);
// clang-format on

void UIItems::Init() {
    ClearItem();
    Show();
    delayedFill = Engine::CallLater(this, Engine::Seconds{1}, [this] { Fill(); });
}

void UIItems::Fill() {
    const Data::PlayerObject* const me = LevelController::me();
    if (!me) return;
    for (std::size_t index = 0; index < slots.size(); ++index) {
        // Throws if the player has fewer cells than there are buttons, because of `at`.
        slots[index]->Init(*me->playerItems->slots().at(index));
        if (const auto* const item = slots[index]->item())
            Statistics::GameMetrics::SendItemUse(me->playerData()->role(), "item_taken", item->item.name);
    }
}

void UIItems::ClearItem() {
    Engine::Stop(delayedFill);
    _hideTails.Dispose();
    for (const auto& button : slots) button->ClearPos();
}

void UIItems::Show() {
    // Otherwise a count that drops after Hide could still switch off a button shown here.
    _hideTails.Dispose();
    // Counts down over the buttons: with 2 usable slots the first two see 2 and 1 and are shown,
    // and the third sees 0 and is hidden.
    int usable = LevelController::me()->playerData()->slots;
    for (const auto& button : slots) button->object()->active(usable-- > 0);
}

void UIItems::Hide() {
    for (const auto& button : slots) {
        const auto* const item = button->item();
        if (!item || !item->ShownInCage()) {
            button->object()->active(false);
            continue;
        }
        const auto hideWhenUsedUp = [button, item](int count) {
            // An unlimited item keeps its button even at a count of zero.
            if (count < 1 && !item->unlimited().value()) button->object()->active(false);
        };
        item->count().Bind(hideWhenUsedUp).AddTo(_hideTails);
    }
}

} // namespace GameCore::UI
