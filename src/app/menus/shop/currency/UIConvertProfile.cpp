/*
 * Shows the gold of a profile conversion and, on a click, requests it, flies the gold from the
 * reward's icon and closes.
 */
#include "app/menus/shop/currency/UIConvertProfile.h"

#include "app/common/resourcebar/UIReferenceResources.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIConvertProfile::fields = Engine::Describe<UIConvertProfile>("UIConvertProfile")
    .Field("RewardIcon", &UIConvertProfile::RewardIcon)
    .Field("RewardLabel", &UIConvertProfile::RewardLabel)
    .Field("CollectButton", &UIConvertProfile::CollectButton);
// clang-format on

void UIConvertProfile::onStart() {
    // Read once, so that the label and the flying gold show the same amount even if the profile
    // changes in between.
    _reward = Data::Profile::Current().ConvertGold().value();
    RewardLabel->text(std::to_string(_reward));
    CollectButton->onClick.Add(this, &UIConvertProfile::Collect);
}

void UIConvertProfile::Collect() {
    Net::Rest::RestClient::Inst().CallUserConvert();
    // Comes before Close because it needs the icon's position. It doesn't wait for the request's
    // answer.
    UIReferenceResources::Instance()->FlyGold(RewardIcon->transform().position(), _reward);
    Close();
}

} // namespace GameCore::UI
