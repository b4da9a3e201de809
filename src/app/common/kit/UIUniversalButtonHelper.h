#pragma once

#include <string>

namespace GameCore::Data::ProfileModel {
class Upgrade;
}

namespace GameCore::UI {

class UIUniversalButton;

/// Labels buttons that play an ad. A player who has bought the ads off sees no ad icon.
namespace UIUniversalButtonHelper {

/// Shows how much time an ad cuts off, or that it finishes the upgrade. After a click, its ad counts as
/// watched.
void SetWatchADSLabel(
    UIUniversalButton& button, const Data::ProfileModel::Upgrade& upgrade, bool isButtonClick);
/// `tag` is a term or a plain text.
void SetLabel(UIUniversalButton& button, const std::string& tag);

} // namespace UIUniversalButtonHelper

} // namespace GameCore::UI
