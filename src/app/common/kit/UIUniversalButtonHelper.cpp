/*
 * Chooses the text of an ad button from the upgrade's remaining time, and shows it with or without
 * the icon depending on whether ads are off.
 */
#include "app/common/kit/UIUniversalButtonHelper.h"

#include "app/common/kit/UIUniversalButton.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/StringTools.h"
#include "backend/model/Upgrade.h"
#include "backend/profile/Profile.h"

namespace GameCore::UI::UIUniversalButtonHelper {

void SetWatchADSLabel(
    UIUniversalButton& button, const Data::ProfileModel::Upgrade& upgrade, bool isButtonClick) {
    const int minutes = upgrade.AdsTime().value();
    // With a 30 minute ad and 3000 seconds left, the label offers the cut, as 1800 is less than
    // 3000. After a click 1200 seconds count as left, so the next ad finishes the upgrade.
    const int secondsLeft = upgrade.TimeLeft().value() - (isButtonClick ? minutes * 60 : 0);
    if (minutes * 60 >= secondsLeft) return SetLabel(button, "Complited_WatchADS");

    const std::string cut = minutes < 60 ? StringTools::ValueToMinLocalize(minutes)
                                         : StringTools::ValueToHourLocalize(minutes / 60);
    SetLabel(button, FormatTerm("CutTime_WatchADS", cut));
}

void SetLabel(UIUniversalButton& button, const std::string& tag) {
    // The overload with one argument hides the icon, while the one with nullopt shows the icon
    // already set.
    Data::Profile::Current().NoAds().value() ? button.SetContent(tag) : button.SetContent(tag, std::nullopt);
}

} // namespace GameCore::UI::UIUniversalButtonHelper
