/*
 * Builds the form that describes this device and install, and queues it for the backend. `Send`
 * wraps the fields from `CookFormData` in a tagged request with the token. The form starts with
 * basic fields, followed by groups for the conversion, the referrer and the hardware; the first
 * two groups are left out when their text is empty.
 */
#include "services/uploads/SavePartnerRequest.h"

#include "backend/rest/RestClient.h"
#include "engine/core/Log.h"
#include "engine/net/Device.h"
#include "services/common/Texts.h"
#include "services/kit/KitContext.h"
#include "services/sdk/IInstallInfo.h"
#include "services/uploads/AdTrackersManager.h"
#include "services/uploads/NetSystem.h"

namespace GameCore::Net::SavePartnerRequest {
namespace {

using Engine::HttpForm;

// True only in production, for any installer but Google Play. An unknown installer has an empty
// name and so counts as sideloaded.
bool IsSideloaded() {
    const bool isProduction =
        Rest::RestClient::Inst().settings().environment == Rest::Environment::Production;
    return isProduction && Sdk::IInstallInfo::Current().InstallerName() != "com.android.vending";
}

void AddConversion(HttpForm& form, const Attribution::ConversionData& conversion) {
    // Without JSON, as when the wait ran out before any callback, no field of this group is sent.
    // The state and the error text aren't sent in any case.
    if (conversion.json.empty()) return;
    form.emplace_back("af_attribution_responce", conversion.json);
    for (const char* name : {"af_status", "af_sub1", "af_sub2"})
        form.emplace_back(name, conversion.Member(name));
    form.emplace_back("af_sub3", conversion.sub3());
    form.emplace_back("af_sub4", conversion.Member("af_sub4"));
    form.emplace_back("af_sub5", conversion.sub5(IsSideloaded() ? "apk_download" : "-1"));
}

void AddReferrer(HttpForm& form, const Attribution::Referrer& referrer) {
    if (referrer.text.empty()) return;
    form.emplace_back("refferal", referrer.text);
    form.emplace_back("utm_source", referrer.source);
    form.emplace_back("utm_campaign", referrer.campaign);
    form.emplace_back("utm_content", referrer.content);
    form.emplace_back("utm_term", referrer.term);
    form.emplace_back("utm_medium", referrer.medium);
}

void AddHardware(HttpForm& form, const Engine::Hardware& hardware) {
    // Unknown texts are left out, while the numbers and the OS release are sent even if they are 0
    // or empty.
    const auto addIfKnown = [&](const char* name, const std::string& value) {
        if (!value.empty()) form.emplace_back(name, value);
    };
    form.emplace_back("ram", std::to_string(hardware.memoryMegabytes));
    form.emplace_back("cores", std::to_string(hardware.processorCount));
    form.emplace_back("cpu", std::to_string(hardware.maxProcessorFrequency));
    form.emplace_back("os_version", hardware.osRelease);
    addIfKnown("manufacturer", hardware.manufacturer);
    addIfKnown("brand", hardware.brand);
    addIfKnown("product", hardware.product);
    addIfKnown("model", hardware.model);
    addIfKnown("serial", hardware.serial);
    form.emplace_back("time", std::to_string(hardware.buildTime));
    addIfKnown("board", hardware.board);
}

} // namespace

void Send(const Attribution::ConversionData& conversion) {
    // The tag keeps a second upload out of the queue while the first is waiting or in flight.
    RequestClass request{NetSystem::apiAuth + "/savePartner", "apsflyer"};
    request.action = [](const std::string& answer) {
        Engine::LogInfo("APSFLYER FINISHED = SavePartnerRequest = " + answer);
    };
    request.AddToken();
    request.AddParamsPost(CookFormData(conversion));
    NetSystem::Instance()->AddRequest(std::move(request));
}

// The install upload uses this too, with an empty conversion, and so gets a form without the `af_`
// fields. Both users wait until the kit is initialised, as its context is read here.
HttpForm CookFormData(const Attribution::ConversionData& conversion) {
    HttpForm form = {
        {"deviceId", Rest::Credentials::DeviceId()},
        {"advertising_id", QuendryKit::KitContext::Current().advertisingId.value_or("")},
        {"market", "google"},
        {"systemLanguage", Engine::Device::Current().systemLanguage()},
        {"localTime", Texts::CookDateTimeString(Engine::LocalNow())},
    };
    AddConversion(form, conversion);
    AddReferrer(form, Attribution::Referrer::Parse(AdTrackersManager::Instance()->GetRefferalString()));
    AddHardware(form, Engine::Device::Current().hardware());
    return form;
}

} // namespace GameCore::Net::SavePartnerRequest
