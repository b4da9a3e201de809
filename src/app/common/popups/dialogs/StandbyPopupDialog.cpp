/*
 * Sets a standby screen's description once, on construction: the text of its type, or else of
 * plain `Standby`, followed by the payment service if the wait is for one.
 */
#include "app/common/popups/dialogs/StandbyPopupDialog.h"

#include "app/common/popups/dialogs/PopupTerms.h"
#include "engine/net/Device.h"

namespace GameCore::UI {
namespace {

// Each suffix brings its own leading space, since it is appended directly. A store request on
// other platforms adds nothing.
const char* PaymentServiceSuffix(PopupType type) {
    if (type == PopupType::StandbyOfProcessingRequestToYoomoney) return " Yoomoney";
    if (type != PopupType::StandbyOfProcessingRequestToStore) return "";
    const Engine::Platform platform = Engine::Device::Current().platform();
    if (platform == Engine::Platform::IPhone) return " iTunes";
    return platform == Engine::Platform::Android ? " Google Play" : "";
}

} // namespace

StandbyPopupDialog::StandbyPopupDialog(const DialogFrame& frame) : PopupDialog(frame) {
    SetDescription(PopupTerms(Type(), PopupType::Standby).description() + PaymentServiceSuffix(Type()));
}

} // namespace GameCore::UI
