#pragma once

#include "backend/rest/RestClient.h"
#include "engine/scene/SceneObject.h"
#include "tools/RoutineScheduler.h"

#include <memory>

namespace GameCore::Data {
class Profile;
}

namespace GameCore::Net::Rest {

/// Owns the backend client, and steps its routines once per frame. The profile ends with it.
///
///     stage.root()->Create("RestClient")->Add<RestClientCarrier>(settings);
///
/// The client needs an `Engine::Http`, an `Engine::Device`, preferences, the persistent folder, a
/// `TimerInstance` and the interfaces in `backend/ports`.
class RestClientCarrier final : public Engine::Component {
public:
    static RestClientCarrier& FindOrCreate();
    static void ClearInst() { inst = {}; }

    explicit RestClientCarrier(RestSettings settings = {}) : restClient(std::move(settings), scheduler) {}

    RestClient& client() { return restClient; }

    // For developers

    void DeleteTokensAndProfile();
    void DeleteAuthTokenAndProfile();
    void DeleteRegTokenAndProfile();
    void ShowToken();

private:
    void onFrame() override;
    void onQuit() override;
    void onDestroy() override { onQuit(); }

    static inline Engine::Handle<RestClientCarrier> inst;

    Tools::RoutineScheduler scheduler;
    RestClient restClient;
    std::shared_ptr<Data::Profile> endedProfile; ///< screens refer to its elements until they are destroyed
};

} // namespace GameCore::Net::Rest
