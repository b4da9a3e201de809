/*
 * Keeps the state of one watched purchase and decides from the time since its last stage whether
 * it is due for another try or to be given up.
 */
#include "services/purchases/PurchaseData.h"

#include "engine/core/text/Format.h"
#include "services/common/Texts.h"

namespace GameCore {
namespace {

constexpr std::int64_t MillisecondsPerMinute = 60'000;

} // namespace

void PurchaseData::Reach(PurchaseStageFlags stage) {
    SetTag(stage);
    sinceUpdate.Restart();
}

bool PurchaseData::NeedRestore() const {
    // With no retries the limit is 2 × 60,000 ms, and after one it is 180,000 ms. Retries don't
    // restart the stopwatch, so they come about a minute apart.
    return purchase && sinceUpdate.elapsedMilliseconds() > (retryCount + 2) * MillisecondsPerMinute;
}

bool PurchaseData::IsBroken() const {
    return !purchase && sinceUpdate.elapsedMilliseconds() > 5 * MillisecondsPerMinute;
}

std::string ToText(const PurchaseData& data) {
    const std::string start = Texts::CookDateTimeString(Engine::LocalTime(data.TimeStart.time_since_epoch()));
    const bool restored = (data.tags & static_cast<int>(PurchaseStageFlags::Restore)) != 0;
    return Engine::Format(
        "id={0}, time_start={1}, restore_flag={2}, tags={3}, retry_count={4}, data=[{5}]",
        data.id,
        start,
        restored,
        data.tags,
        data.retryCount,
        data.purchase ? "orderId=" + data.purchase->orderId : "null");
}

} // namespace GameCore
