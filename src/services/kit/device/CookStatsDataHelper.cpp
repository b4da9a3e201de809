/*
 * Gathers one statistics record from the `KitContext`, the stored preferences, the SDKs and the
 * device. `CookStatsData` fills the general fields and leaves conversion, referrer and hardware to
 * its helpers. Sources that have nothing yet leave their fields empty or untouched, so a later
 * call can give a fuller record.
 */
#include "services/kit/device/CookStatsDataHelper.h"

#include "engine/net/Device.h"
#include "services/common/Texts.h"
#include "services/kit/KitContext.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/kit/device/AdvertisingIdHelper.h"
#include "services/sdk/IAppsFlyer.h"

namespace QuendryKit::CookStatsDataHelper {
namespace {

using RestAPI::StatsRequestData;

// The switch alone isn't enough: with an empty override text the market is still "google".
std::string GetPlatform(const StatConfig& stat) {
    return stat.UsePlatformOverride && !stat.PlatformOverride.empty() ? stat.PlatformOverride : "google";
}

// Empty means that there is no decision, so a player who wasn't asked isn't reported as having
// refused.
std::string SharingText() {
    const AdvertisingIdSharingStatus status = AdvertisingIdHelper::ADIDSharingStatus();
    if (status == AdvertisingIdSharingStatus::Agreed) return "True";
    return status == AdvertisingIdSharingStatus::Rejected ? "False" : "";
}

void AddConversion(StatsRequestData& stats, const GameCore::Attribution::ConversionData& conversion) {
    // The id doesn't depend on conversion data: id "12" is sent as "AF-12" even while the callback
    // is outstanding.
    if (const std::string id = Sdk::IAppsFlyer::Current().AppsFlyerId(); !id.empty())
        stats.af_attribution_id = "AF-" + id;
    // Until conversion data arrive there is nothing to take the members from, so the fields below
    // stay unset.
    if (conversion.json.empty()) return;
    stats.af_attribution_response = conversion.json;
    stats.af_status = conversion.Member("af_status");
    stats.af_sub1 = conversion.Member("af_sub1");
    stats.af_sub2 = conversion.Member("af_sub2");
    stats.af_sub3 = conversion.sub3();
    stats.af_sub4 = conversion.Member("af_sub4");
    stats.af_sub5 = conversion.sub5();
}

void AddReferrer(StatsRequestData& stats, const GameCore::Attribution::Referrer& referrer) {
    // Only the hash of the id goes into the record. An empty id is skipped because MD5 gives a
    // normal-looking hash for empty text too.
    if (!referrer.googleId.empty()) stats.store_email = GameCore::Texts::CalculateMD5Hash(referrer.googleId);
    stats.utm_source = referrer.source;
    stats.utm_campaign = referrer.campaign;
    stats.utm_content = referrer.content;
    stats.utm_term = referrer.term;
    stats.utm_medium = referrer.medium;
}

void AddHardware(StatsRequestData& stats, const Engine::Hardware& hardware) {
    stats.ram = std::to_string(hardware.memoryMegabytes);
    stats.cores = std::to_string(hardware.processorCount);
    stats.cpu = std::to_string(hardware.maxProcessorFrequency);
    stats.os_version = hardware.osRelease;
    stats.manufacturer = hardware.manufacturer;
    stats.brand = hardware.brand;
    stats.product = hardware.product;
    stats.model = hardware.model;
    stats.serial = hardware.serial;
    // Zero counts as unknown and leaves the field alone instead of sending "0".
    if (hardware.buildTime != 0) stats.time = std::to_string(hardware.buildTime);
    stats.board = hardware.board;
}

} // namespace

// A snapshot: the SDK fields hold what has arrived by the time of the call, and nothing here waits
// for more.
StatsRequestData CookStatsData(const std::string& referrer) {
    const KitContext& kit = KitContext::Current();
    StatsRequestData stats;
    // The first call fixes the device id for good, so the advertising id should have been read
    // before a record is made.
    stats.deviceId = AdvertisingIdHelper::DeviceId();
    stats.advertising_id = kit.advertisingId.value_or("");
    stats.advertising_id_shared = SharingText();
    stats.market = GetPlatform(kit.config.Stat);
    stats.systemLanguage = Engine::Device::Current().systemLanguage();
    stats.localTime = GameCore::Texts::CookDateTimeString(Engine::LocalNow());
    stats.tenj_attribution_id = kit.tenjinInstallationId;
    stats.country = PlayerPrefsStorage::Country.value();
    AddConversion(stats, kit.conversionData);
    AddReferrer(stats, GameCore::Attribution::Referrer::Parse(referrer));
    AddHardware(stats, Engine::Device::Current().hardware());
    return stats;
}

} // namespace QuendryKit::CookStatsDataHelper
