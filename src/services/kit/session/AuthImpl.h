#pragma once

#include "engine/core/Routine.h"
#include "services/kit/requests/AuthRecords.h"
#include "services/kit/session/SessionStep.h"

namespace QuendryKit {

namespace RestAPI {
class BaseRequest;
}

/// Gets a token from the kit's backend, and a new one when the backend stops accepting it.
class AuthImpl final : public SessionStep {
public:
    using SessionStep::SessionStep;

    /// Tries the stored token, and then a login and a new game in turn until one succeeds, with a growing
    /// pause after each round. A success without a token ends it with an error.
    Engine::Routine Authorize();
    bool authorized() const { return tokenTestSuccess; }
    /// Forgets the token, so that the next authorisation logs in.
    void ResetToken();

private:
    void onCreate() override;

    std::shared_ptr<RestAPI::BaseRequest> SendLaunch();
    std::shared_ptr<RestAPI::BaseRequest> SendLogin();
    std::shared_ptr<RestAPI::BaseRequest> SendNewGame();
    RestAPI::SessionData SessionOf(AbGroupsRequestType type) const;
    void ApplyUserDataFromResponse(const RestAPI::BaseRequest& request);

    bool tokenTestSuccess = false;
};

} // namespace QuendryKit
