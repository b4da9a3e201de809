#pragma once

#include "engine/scene/SceneObject.h"
#include "services/kit/session/AbGroups.h"

namespace QuendryKit {

namespace RestAPI {
class QuendryRestAPI;
}

/// The base of the components that the kit's start-up adds to its own object, and whose routines it runs.
class SessionStep : public Engine::Component {
public:
    SessionStep(RestAPI::QuendryRestAPI& restApi, const AbGroups& groups) : api(restApi), abGroups(groups) {}

protected:
    RestAPI::QuendryRestAPI& api;
    const AbGroups& abGroups;
};

} // namespace QuendryKit
