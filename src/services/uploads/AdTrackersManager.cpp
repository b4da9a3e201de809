/*
 * Fetches the stored install referrer on the first request and answers later ones from the cached
 * text.
 */
#include "services/uploads/AdTrackersManager.h"

#include "backend/common/Log.h"
#include "services/sdk/IInstallInfo.h"

namespace GameCore::Net {

const std::string& AdTrackersManager::GetRefferalString() {
    UpdateGoogleId();
    Log::Write("============================= REFFERAL: ?google_id=&ref={0}", *refferal);
    return *refferal;
}

void AdTrackersManager::UpdateGoogleId() {
    Log::Write("============================= Update Google Id Start");
    // An empty referrer counts as read too, because the optional then holds a value.
    if (refferal) return;
    refferal = Sdk::IInstallInfo::Current().StoredReferrer();
    Log::Write("============================= UpdateGoogleIdFinished");
}

} // namespace GameCore::Net
