/*
 * Collects a rating and acts on it once. A star toggle stores its number and makes the send button
 * ready; sending then picks the next destination, reports the number, sets the flag that stops
 * further questions and closes the dialog.
 */
#include "app/common/rateus/UIRateUs.h"

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/rateus/RateUsController.h"
#include "app/common/rateus/SubmitButton.h"
#include "app/common/rateus/UIFeedback.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "services/Services.h"
#include "services/analytics/Statistic.h"

namespace GameCore::UI {

namespace {

constexpr int LeastStarsForStore = 4;

} // namespace

// clang-format off
const Engine::FieldTable UIRateUs::fields = Engine::Describe<UIRateUs>("UIRateUs")
    .Field("btnStars", &UIRateUs::btnStars)
    .Field("sendBtn", &UIRateUs::_sendBtn)
    .Field("exitBtn", &UIRateUs::_exitBtn);
// clang-format on

void UIRateUs::onStart() {
    Statistics::Statistic::SendShownRateUs();
    // The number comes from the position in `btnStars`, so the template must list the toggles from
    // one star upwards. Each handler keeps its own copy: the third has 3.
    for (int stars = 1; const auto& button : btnStars) {
        button->onValueChanged.Add([this, stars](bool isOn) {
            // A toggle that goes off is ignored, so it can't overwrite the newer choice.
            if (isOn) SelectButton(stars);
        });
        ++stars;
    }
    _sendBtn->onSubmit.Add(this, &UIRateUs::Send);
    _exitBtn->onClick.Add([] { RateUsController::RateUsShown(true); });
}

void UIRateUs::SelectButton(int stars) {
    CurrentSelectStar = stars;
    _sendBtn->isReady(true);
}

void UIRateUs::Send() {
    // 4 and 5 stars lead to the store, 1 to 3 to the form. 0 doesn't get here, as the button
    // submits only after a choice.
    if (CurrentSelectStar >= LeastStarsForStore) {
        Services::GoToMarket();
    } else {
        PopupManager::Instance()->InitializeDialog<UIFeedback>(PriorityOfPopupDialog::High);
    }
    Statistics::Statistic::SendRateUsResult(CurrentSelectStar);
    RateUsController::RateUsShown(true);
    Close();
}

} // namespace GameCore::UI
