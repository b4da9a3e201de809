/*
 * Requests the install referrer and keeps both the request flag and the answer in KitContext. The
 * wait routine sends the request, then polls the context until the callback fills it or the time
 * runs out. The getter reads the same field, so a wait has to begin before it is called.
 */
#include "services/kit/device/InstallReferrerHelper.h"

#include "services/common/Deadline.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/sdk/IInstallInfo.h"

#include <stdexcept>
#include <utility>

namespace QuendryKit::InstallReferrerHelper {
namespace {

void OnReferrerAnswer(const Sdk::ReferrerAnswer& answer) {
    // A failure stores an empty string instead of leaving the field unset, because a set field is
    // what ends the wait loop.
    KitContext::Current().referrer = answer.referrer.value_or("");
    if (answer.referrer) return Logger::Log("Obtained referrer string {0}", answer.referrer);
    const std::string cause = answer.exception.empty() ? "" : ", exception: " + answer.exception;
    Logger::LogError("Failed to get install referrer: error {0}{1}", answer.responseCode, cause);
}

} // namespace

Engine::Routine WaitForReferralString(float timeoutSeconds) {
    KitContext& kit = KitContext::Current();
    // The flag is set before the request goes out, so a second wait sends nothing and polls for
    // the same answer.
    if (!std::exchange(kit.referrerRequested, true))
        Sdk::IInstallInfo::Current().RequestReferrer({kit.connections, OnReferrerAnswer});

    const GameCore::Deadline limit(timeoutSeconds);
    while (!kit.referrer && !limit.finished()) co_yield Engine::Seconds{0.1f};
    if (!kit.referrer)
        Engine::LogError(
            Engine::Format("Request referrer string is finished by timeout = {0}", timeoutSeconds));
}

std::string GetReferrerString() {
    const KitContext& kit = KitContext::Current();
    if (!kit.referrerRequested)
        throw std::logic_error("Call WaitForReferralString() before getting referrer string!");
    return kit.referrer.value_or("");
}

} // namespace QuendryKit::InstallReferrerHelper
