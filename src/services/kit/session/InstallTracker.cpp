/*
 * Registers the install with the backend and reports where it came from. Both routines first wait
 * a limited time for the install referrer, then send it among the request's statistics. Their
 * results are kept in the player preferences: a stored install ID or a set attribution flag makes
 * the matching routine end early on later starts. A refused request leaves its preference
 * untouched, which is what brings about the next attempt. A restore skips the check of the stored
 * ID.
 */
#include "services/kit/session/InstallTracker.h"

#include "engine/scene/RoutineRunner.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/kit/device/CookStatsDataHelper.h"
#include "services/kit/device/InstallReferrerHelper.h"
#include "services/kit/requests/NetSystem.h"
#include "services/kit/requests/QuendryRestAPI.h"

namespace QuendryKit {
namespace {

RestAPI::StatsRequestData StatsWithReferrer() {
    return CookStatsDataHelper::CookStatsData(InstallReferrerHelper::GetReferrerString());
}

// Keeps the ID only if the status is 0 and the ID is positive. After a failure on first launch,
// NoId therefore remains and the next start tries again; after a failed restore, the former ID
// remains.
void StoreInstallId(const RestAPI::BaseRequest& request) {
    const RestAPI::ErrorCode& error = request.Error();
    const int id = request.GetResponse<RestAPI::StatsInstallResponse>().userId;
    if (error.status != 0 || id <= 0)
        return Logger::LogError("Install has not been tracked! Error {0}, {1}", error.status, error.message);
    PlayerPrefsStorage::InstallId.value(id);
    Logger::Log("Install tracked, obtained install ID {0}.", id);
}

} // namespace

void InstallTracker::WatchForLostInstall() {
    api.netSystem().onRequestError.Add([this](const Network::RequestErrorData& error) {
        const bool isHeartbeat = error.Request.Request.tag == RestAPI::QuendryRestAPI::HeartbeatTag;
        // Other requests may answer 404 for their own reasons, so only the heartbeat's tag counts
        // as a lost install. Passing true bypasses the check of the stored ID, which would
        // otherwise end the routine.
        if (isHeartbeat && error.Response.status == 404) Engine::Start(this, TrackInstall(true));
    });
}

Engine::Routine InstallTracker::TrackInstallWhenFirstLaunch() {
    const int id = PlayerPrefsStorage::InstallId.value();
    if (id != PlayerPrefsStorage::NoId) co_return Logger::Log("Not first launch, install ID is {0}.", id);
    co_yield Engine::Start(this, TrackInstall(false));
}

Engine::Routine InstallTracker::TrackInstall(bool restored) {
    const KitContext& kit = KitContext::Current();
    Logger::Log("First launch detected, tracking install...");
    if (kit.config.Stat.UseExternalUserId) {
        Logger::Log("UseExternalUserId setting is set, waiting until QuendryKitStartUp.ExternalUserId is "
                    "provided...");
        while (kit.externalUserId.empty()) co_yield Engine::NextFrame{};
        Logger::Log("Using External UserId {0}.", kit.externalUserId);
    }
    co_yield Engine::Start(this, InstallReferrerHelper::WaitForReferralString(referrerTimeout));

    const auto request = api.Install({
        .stats = StatsWithReferrer(),
        .appId = kit.config.Server.appId(),
        .version = api.appVersion(),
        .pluginVersion = QuendryKitVersion,
        .restore = Engine::ToText(restored),
        .abGroup = abGroups.GetGroup(AbGroupsRequestType::StatsInstall),
        .userId = kit.externalUserId,
    });
    co_yield request;
    StoreInstallId(*request);
}

Engine::Routine InstallTracker::InitAndSendAttributionIfNeeded() {
    if (PlayerPrefsStorage::IsAttributionDataSent.value()) co_return;
    Logger::Log("Sending attribution data...");
    co_yield Engine::Start(this, InstallReferrerHelper::WaitForReferralString(referrerTimeout));

    const auto request = api.SendAttribution({StatsWithReferrer()});
    co_yield request;
    if (const RestAPI::ErrorCode& error = request->Error(); error.status != 0)
        co_return Logger::LogError(
            "Attribution data have not been sent! Will try again on next application start. Error {0}, {1}",
            error.status,
            error.message);
    Logger::Log("Attribution data sent successfuly");
    // Set only after the error check, so that a failed request is repeated at the next start.
    PlayerPrefsStorage::IsAttributionDataSent.value(true);
}

} // namespace QuendryKit
