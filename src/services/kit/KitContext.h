#pragma once

#include "engine/core/Ambient.h"
#include "engine/core/Handle.h"
#include "reactive/ConnectionCollector.h"
#include "services/common/Attribution.h"
#include "services/kit/QuendryKitConfig.h"
#include "services/kit/domains/DomainSelectionEvents.h"
#include "services/kit/events/ComplexEventRegisterData.h"

#include <map>
#include <memory>
#include <optional>
#include <string>

namespace QuendryKit {

namespace RestAPI {
class QuendryRestAPI;
}
class QuendryKitStartUp;

inline constexpr const char* QuendryKitVersion = "0.6.77";

/// The player's consent to the use of the advertising id.
enum class AdvertisingIdSharingStatus { Waiting, DidNotAsk, Agreed, Rejected };

/// The kit's state for one run of the application. The kit's static functions use the current context.
struct KitContext final : Engine::Ambient<KitContext> {
    explicit KitContext(QuendryKitConfig settings) : config(std::move(settings)) {}

    const QuendryKitConfig config;
    LoggerMode logMode = LoggerMode::Verbose;

    Engine::Handle<QuendryKitStartUp> startUp;
    bool isInitialized = false;
    std::string externalUserId;
    AdvertisingIdSharingStatus externalSharingStatus = AdvertisingIdSharingStatus::Waiting;
    Infrastructure::DomainSelection::DomainSelectionEvents domainSelection;

    std::optional<std::string> advertisingId; ///< absent until the start-up has read it
    bool referrerRequested = false;
    std::optional<std::string> referrer; ///< absent until the store has answered
    GameCore::Attribution::ConversionData conversionData;
    bool tenjinStarted = false;
    std::string tenjinInstallationId;

    std::shared_ptr<RestAPI::QuendryRestAPI> restApi;
    std::shared_ptr<RestAPI::QuendryRestAPI> eventSink;
    std::map<std::string, Events::ComplexEventRegisterData> complexEvents;

    Quillmoss::ConnectionCollector connections; ///< for the callbacks of SDKs
};

} // namespace QuendryKit
