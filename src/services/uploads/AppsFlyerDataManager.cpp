/*
 * Keeps the conversion result until it can be uploaded: the setters store data or an error, and
 * each frame checks whether the upload may go out.
 */
#include "services/uploads/AppsFlyerDataManager.h"

#include "backend/common/Log.h"
#include "engine/core/time/FrameClock.h"
#include "services/kit/QuendryKitStartUp.h"
#include "services/uploads/NetSystem.h"
#include "services/uploads/SavePartnerRequest.h"

namespace GameCore::Net {

void AppsFlyerDataManager::SetData(const std::string& data) {
    // Replaces the whole record, whereas `SetError` keeps JSON that has come before.
    conversion = {data, Attribution::CallbackState::DataReceived};
    Log::Write("APPSFLYER DATA = {0}", data);
}

void AppsFlyerDataManager::SetError(const std::string& error) {
    conversion.state = Attribution::CallbackState::DataError;
    conversion.error = error;
}

void AppsFlyerDataManager::onFrame() {
    secondsLeft -= clock().frameTime();
    if (conversion.state == Attribution::CallbackState::NoCallback && secondsLeft > 0) return;
    if (!QuendryKit::QuendryKitStartUp::IsInitialized() || NetSystem::token().empty()) return;

    // Whatever arrives after this point is stored but no longer uploaded.
    enabled(false);
    Log::Write("*** SAVEPARTNER trying to send request");
    SavePartnerRequest::Send(conversion);
}

} // namespace GameCore::Net
