#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <string>

namespace GameCore::Net {

class AppsFlyerDataManager;

/// Starts AppsFlyer for the game as soon as there is a profile, whose user id it is told.
class AppsFlyerTrackerCallbacks final : public Engine::Component {
public:
    AppsFlyerTrackerCallbacks(
        std::string key, std::string appId, Engine::Handle<AppsFlyerDataManager> receiver);

private:
    void onFrame() override;
    void Init(const std::string& userId);

    std::string devKey;
    std::string storeId;
    Engine::Handle<AppsFlyerDataManager> manager;
    ConnectionCollector connections;
};

} // namespace GameCore::Net
