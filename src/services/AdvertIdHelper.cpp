/*
 * Requests the advertising id from the platform and keeps the answer in one string for all
 * instances, so creating another helper empties it until a new answer comes.
 */
#include "services/AdvertIdHelper.h"

#include "backend/common/Log.h"
#include "services/sdk/IInstallInfo.h"

namespace GameCore {
namespace {

std::string receivedId;

} // namespace

const std::string& AdvertIdHelper::AdvertisingId() { return receivedId; }

void AdvertIdHelper::onCreate() {
    receivedId.clear();
    Sdk::IInstallInfo::Current().RequestAdvertisingId({connections, OnAnswer});
}

void AdvertIdHelper::OnAnswer(const Sdk::AdvertisingIdAnswer& answer) {
    // With tracking disabled the id stays empty, whatever else the answer contains.
    if (!answer.isTrackingEnabled) return;
    if (!answer.id.empty()) {
        receivedId = answer.id;
        Log::Write("AdvertIdHelper Id = {0}", answer.id);
    }
    if (!answer.error.empty()) Log::Write("AdvertIdHelper error {0}", answer.error);
}

} // namespace GameCore
