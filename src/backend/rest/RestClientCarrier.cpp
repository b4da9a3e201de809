/*
 * Ties the REST client to the scene: FindOrCreate supplies the shared carrier, each frame advances
 * the scheduler that the client was constructed with, and quitting ends the profile.
 */
#include "backend/rest/RestClientCarrier.h"

#include "backend/common/Log.h"
#include "backend/profile/Profile.h"
#include "engine/scene/Stage.h"

namespace GameCore::Net::Rest {

RestClientCarrier& RestClientCarrier::FindOrCreate() {
    // Searching the scene first adopts a carrier that was added elsewhere, instead of creating a
    // second one.
    if (!inst) inst = Engine::Stage::Current().root()->Find<RestClientCarrier>();
    if (!inst) inst = Engine::Stage::Current().root()->Create("RestClient")->Add<RestClientCarrier>();
    return *inst;
}

void RestClientCarrier::DeleteTokensAndProfile() {
    restClient.credentials().DeleteAuthToken();
    restClient.credentials().DeleteRegToken();
    Log::Write("Deleted all Tokens and Profile");
    ShowToken();
}

void RestClientCarrier::DeleteAuthTokenAndProfile() {
    restClient.credentials().DeleteAuthToken();
    Log::Write("Deleted AuthToken and Profile");
    ShowToken();
}

void RestClientCarrier::DeleteRegTokenAndProfile() {
    restClient.credentials().DeleteRegToken();
    Log::Write("Deleted RegToken");
    ShowToken();
}

void RestClientCarrier::ShowToken() { restClient.credentials().ShowTokens(); }

void RestClientCarrier::onFrame() { scheduler.Update(clock().frameTime()); }

void RestClientCarrier::onQuit() {
    // onDestroy calls this too, so it may run twice. The reference is taken before OnQuit, and a
    // later run doesn't replace it.
    if (!endedProfile) endedProfile = Data::Profile::Inst().value();
    Data::Profile::OnQuit();
}

} // namespace GameCore::Net::Rest
