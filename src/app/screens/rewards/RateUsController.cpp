/*
 * Queues the rating dialog unless a stored preference says that it was shown, and lets callers
 * read, set or delete that preference.
 */
#include "app/screens/rewards/RateUsController.h"

#include "app/client/flow/ActionQueueController.h"
#include "app/screens/rewards/UIRateUs.h"
#include "app/ui/framework/PopupManager.h"
#include "engine/core/Preferences.h"

namespace GameCore::UI::RateUsController {

namespace {

constexpr std::string_view ShownKey = "RateUs_shown";

} // namespace

bool RateUsShown() { return Engine::Preferences::Current().GetInt(ShownKey) > 0; }

void RateUsShown(bool v) { Engine::Preferences::Current().SetInt(ShownKey, v); }

void ResetRateUs() { Engine::Preferences::Current().Delete(ShownKey); }

void ShowRateUs() {
    // Tested when the dialog is queued, not when its turn comes. Showing it doesn't set the flag
    // here.
    if (RateUsShown()) return;
    ActionQueueController::Inst().AddAction(
        [] { PopupManager::Instance()->InitializeDialog<UIRateUs>(PriorityOfPopupDialog::Normal); });
}

} // namespace GameCore::UI::RateUsController
