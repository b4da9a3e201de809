#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <string>

namespace Sdk {
struct AdvertisingIdAnswer;
}

namespace GameCore {

/// Asks the platform for the advertising id when it is created, for the backend client. The kit reads the id
/// by itself.
class AdvertIdHelper final : public Engine::Component {
public:
    /// Empty until it has been received.
    static const std::string& AdvertisingId();

private:
    void onCreate() override;
    static void OnAnswer(const Sdk::AdvertisingIdAnswer& answer);

    ConnectionCollector connections;
};

} // namespace GameCore
