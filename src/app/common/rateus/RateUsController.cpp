/*
 * Keeps one flag in the preferences and queues the rating dialog while that flag is unset.
 */
#include "app/common/rateus/RateUsController.h"

#include "app/common/flow/ActionQueueController.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/rateus/UIRateUs.h"
#include "engine/core/Preferences.h"

namespace GameCore::UI::RateUsController {

namespace {

constexpr std::string_view ShownKey = "RateUs_shown";

} // namespace

bool RateUsShown() { return Engine::Preferences::Current().GetInt(ShownKey) > 0; }

void RateUsShown(bool v) { Engine::Preferences::Current().SetInt(ShownKey, v); }

void ResetRateUs() { Engine::Preferences::Current().Delete(ShownKey); }

void ShowRateUs() {
    if (RateUsShown()) return;
    // Queuing doesn't set the flag. `UIRateUs` sets it when the player sends a rating or presses
    // exit, so a question left without either can be asked again.
    ActionQueueController::Inst().AddAction(
        [] { PopupManager::Instance()->InitializeDialog<UIRateUs>(PriorityOfPopupDialog::Normal); });
}

} // namespace GameCore::UI::RateUsController
