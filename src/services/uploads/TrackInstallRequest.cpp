/*
 * Queues the install report unless a stored mark shows that this was done before. It waits for the
 * kit, then uploads at once or asks the backend for the `regToken` first.
 */
#include "services/uploads/TrackInstallRequest.h"

#include "backend/rest/RestClient.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include "services/kit/QuendryKitStartUp.h"
#include "services/uploads/NetSystem.h"
#include "services/uploads/SavePartnerRequest.h"

namespace GameCore::Net {
namespace {

constexpr std::string_view TrackInstallKey = "TrackInstall";

std::string RegToken() { return Rest::RestClient::Inst().credentials().regToken().value_or(""); }

void QueueInstallUpload() {
    RequestClass request{NetSystem::apiAuth + "/trackInstall", "utm"};
    request.action = [](const std::string& answer) { Engine::LogInfo("Login UTM = " + answer); };
    request.AddToken();
    request.AddParamsPost(SavePartnerRequest::CookFormData({}));
    if (!RegToken().empty()) request.AddParamsPost("regToken", RegToken());
    NetSystem::Instance()->AddRequest(std::move(request));
    // Set as soon as the request is queued, before any answer. The key's presence counts, not its
    // value.
    Engine::Preferences::Current().SetInt(TrackInstallKey, 1);
    Engine::Preferences::Current().Save();
}

} // namespace

void TrackInstallRequest::onStart() { enabled(!Engine::Preferences::Current().Has(TrackInstallKey)); }

void TrackInstallRequest::onFrame() {
    if (!QuendryKit::QuendryKitStartUp::IsInitialized()) return;
    enabled(false);
    if (!RegToken().empty()) return QueueInstallUpload();
    // If the callback never runs, the mark stays unset and the next run tries again.
    Rest::RestClient::Inst().CallGetRegToken({connections, QueueInstallUpload});
}

} // namespace GameCore::Net
