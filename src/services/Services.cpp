/*
 * Assembles the service components in two steps. `Create` stores the settings in `ServicesHost`,
 * which also answers the backend client, and adds the components for ads, analytics, uploads and
 * purchases, handing some of them their part of the settings. `StartKit` follows once the
 * profile's user id is known, and returns a wait for the kit. `StartKit` and `GoToMarket` take the
 * settings from the host's `Instance()`, so `Create` has to run before them.
 */
#include "services/Services.h"

#include "backend/ports/IAdvertising.h"
#include "backend/profile/Profile.h"
#include "engine/net/Device.h"
#include "engine/scene/Stage.h"
#include "services/AdvertIdHelper.h"
#include "services/ServicesSettings.h"
#include "services/ads/AdsController.h"
#include "services/ads/AppLovinController.h"
#include "services/analytics/AppMetricaActivator.h"
#include "services/analytics/FirebaseController.h"
#include "services/analytics/GameMetrics.h"
#include "services/analytics/MilestoneWatch.h"
#include "services/analytics/TenjinWrapper.h"
#include "services/common/Deadline.h"
#include "services/kit/KitContext.h"
#include "services/kit/QuendryKitStartUp.h"
#include "services/purchases/PurchaseMonitor.h"
#include "services/purchases/StoreBilling.h"
#include "services/revenue/RevenueController.h"
#include "services/revenue/RevenueRetentionController.h"
#include "services/sdk/IAppsFlyer.h"
#include "services/sdk/IFacebook.h"
#include "services/uploads/AdTrackersManager.h"
#include "services/uploads/AppsFlyerDataManager.h"
#include "services/uploads/AppsFlyerTrackerCallbacks.h"
#include "services/uploads/NetSystem.h"
#include "services/uploads/TrackInstallRequest.h"

namespace GameCore::Services {
namespace {

constexpr double KitWaitSeconds = 10;

/// Holds the settings and the kit's state, and serves the backend client.
class ServicesHost final : public MonoSingleton<ServicesHost>, public IAdvertising, public IMetrics {
public:
    explicit ServicesHost(ServicesSettings given) : settings(std::move(given)) {}

    const ServicesSettings settings;

private:
    // Read anew on each call, so an id that arrives after start-up is seen by the next caller.
    std::string AdvertisingId() const override { return AdvertIdHelper::AdvertisingId(); }
    std::string AppsFlyerId() const override { return Sdk::IAppsFlyer::Current().AppsFlyerId(); }
    std::string TenjinInstallId() const override { return kit.tenjinInstallationId; }
    void ShowDailyGiftAd(Callback<> onFinish) override {
        AdsController::ShowRewarded(AdsPlacement::DailyGift, onFinish);
    }

    void SendRealStoreBuy(const std::string& productId) override {
        Statistics::GameMetrics::SendRealStoreBuy(productId);
    }
    void SendQuest(QuestType type, std::string_view action, int questId, bool withAds) override {
        Statistics::GameMetrics::SendQuest(type, action, questId, withAds);
    }

    // Built from `settings`, so it must stay declared after it: members are initialised in the
    // order of their declaration.
    QuendryKit::KitContext kit{settings.kit};
};

void AddAnalytics(Engine::SceneObject& object, const ServicesSettings& settings) {
    object.Add<Statistics::FirebaseController>();
    object.Add<Statistics::TenjinWrapper>();
    object.Add<Statistics::MilestoneWatch>();
    object.Add<RevenueController>(settings.revenue);
    object.Add<RevenueRetentionController>(settings.revenue);
}

void AddUploads(Engine::SceneObject& object, const ServicesSettings& settings) {
    object.Add<Net::NetSystem>();
    object.Add<Net::AdTrackersManager>();
    object.Add<Net::TrackInstallRequest>();
    // Added before the tracker callbacks, which take the handle to it.
    const auto conversion = object.Add<Net::AppsFlyerDataManager>();
    object.Add<Net::AppsFlyerTrackerCallbacks>(settings.appsFlyerDevKey, settings.storeId, conversion);
}

Engine::Routine WaitForKit() {
    // The state is checked once a frame: a kit that stops starting after 3 s ends the wait at the
    // next check, and one that hangs ends it after 10 s. The caller is not told which of the two
    // happened.
    const Deadline limit(KitWaitSeconds);
    while (QuendryKit::QuendryKitStartUp::IsStarting() && !limit.finished()) co_yield Engine::NextFrame{};
}

} // namespace

Engine::Handle<Engine::SceneObject> Create(ServicesSettings initial) {
    const auto object = Engine::Stage::Current().root()->Create("Services");
    // `initial` has been moved from after this line, so the code below reads the settings in the
    // host. The reference is valid only as long as the host exists.
    const ServicesSettings& settings = object->Add<ServicesHost>(std::move(initial))->settings;
    // The kit does not initialise by itself here, because `StartKit` has to give it the user id
    // first.
    object->Create("QuendryKit")
        ->Add<QuendryKit::QuendryKitStartUp>(QuendryKit::StartUpOptions{.autoInitializeOnStart = false});

    object->Add<AppLovinController>(settings.ads);
    object->Add<AdsController>();
    AdsController::LoadAndShowCmpFlow();
    AddAnalytics(*object, settings);
    Sdk::IFacebook::Current().Init();
    AddUploads(*object, settings);

    object->Add<PurchaseMonitor>();
    object->Add<StoreBilling>();
    return object;
}

std::shared_ptr<Engine::Awaitable> StartKit() {
    const auto host = ServicesHost::Instance();
    const std::string userId = std::to_string(Data::Profile::Current().UserId().value());
    Statistics::AppMetricaActivator::Activate(host->settings.appMetricaKey, userId);

    // Set before the start, so that the id is there when initialisation begins.
    QuendryKit::QuendryKitStartUp::ExternalUserId(userId);
    if (const auto startUp = QuendryKit::QuendryKitStartUp::Instance()) startUp->StartInitialization();
    return Engine::Start(host, WaitForKit());
}

void GoToMarket(bool fromOutside) {
    const std::string page = "market://details?id=" + ServicesHost::Instance()->settings.storeId;
    // `referrer` is one parameter whose value is itself a pair, `utm_source=install_outside`. The
    // inner `=` is written as `%3d` so that it counts as part of the value.
    Engine::Device::Current().OpenLink(fromOutside ? page + "&referrer=utm_source%3dinstall_outside" : page);
}

} // namespace GameCore::Services
