#pragma once

#include "engine/core/time/Stopwatch.h"
#include "engine/core/time/TimeSource.h"
#include "services/sdk/IStore.h"

#include <optional>
#include <string>

namespace GameCore {

/// The stages after which a purchase is still watched.
enum class PurchaseStageFlags {
    Start = 1,
    Restore = 2,
    CompleteEvent = 4,
    ProcessStart = 64,
    SendError = 256
};

/// A store purchase on its way to the backend's confirmation.
struct PurchaseData {
    std::string id; ///< of the product
    Engine::UtcTime TimeStart = Engine::UtcNow();
    std::optional<Sdk::Purchase> purchase{}; ///< absent until the store has reported it
    int tags = 0;
    Engine::Stopwatch sinceUpdate{};
    int retryCount = 0;

    void SetTag(PurchaseStageFlags stage) { tags |= static_cast<int>(stage); }
    /// Also puts off the next retry.
    void Reach(PurchaseStageFlags stage);
    /// True 2, 3, 4, … minutes after the last stage, as the retries are counted.
    bool NeedRestore() const;
    /// True when the store hasn't reported it for five minutes.
    bool IsBroken() const;
};

/// Leaves the receipt out, since the text is logged.
std::string ToText(const PurchaseData& data);

} // namespace GameCore
