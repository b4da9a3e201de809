#pragma once

#include "backend/common/Callback.h"
#include "backend/common/UpgradeType.h"
#include "engine/core/time/Stopwatch.h"
#include "engine/scene/SceneObject.h"
#include "reactive/streams/Stream.h"

#include <deque>
#include <optional>
#include <set>
#include <string>

namespace GameCore::Data {

namespace ProfileModel {
class Upgrade;
}

/// What an upgrade raises: a type with the id of a character, item or workbench.
struct UpgradeTarget {
    UpgradeTarget(UpgradeType upgradeType, int id) : type(upgradeType), data(id) {}
    /// That of the upgrade at this moment.
    UpgradeTarget(const ProfileModel::Upgrade& upgrade);

    bool operator==(const UpgradeTarget&) const = default;

    UpgradeType type;
    int data;
};

struct PendingUpgrade {
    UpgradeOperation operation;
    UpgradeTarget target;
    bool operator==(const PendingUpgrade&) const = default;
};

/// Sends the requests of timed upgrades one at a time, and completes an upgrade whose time has run out.
class UpgradesController final : public Engine::Component {
public:
    /// The one on the stage; throws when there is none.
    static UpgradesController& Inst();

    /// Begins to watch the current profile's upgrades. Later calls do nothing.
    void Init();

    void StartUpgrade(UpgradeTarget target) { AddPendingUpgrade({UpgradeOperation::Start, target}); }
    void Complete(UpgradeTarget target, bool process = true) {
        AddPendingUpgrade({UpgradeOperation::Complete, target}, process);
    }
    /// Finishes it for gold.
    void SpeedUp(UpgradeTarget target) { AddPendingUpgrade({UpgradeOperation::SpeedUp, target}); }
    /// Shortens it for a watched ad.
    void SpeedUpAds(UpgradeTarget target) { AddPendingUpgrade({UpgradeOperation::SpeedUpAds, target}); }
    void ForceComplete(UpgradeTarget target) { AddPendingUpgrade({UpgradeOperation::ForceComplete, target}); }
    /// Queues the request. Without `process` it waits for `ProcessPendingUpgrades` or a later request.
    void AddPendingUpgrade(PendingUpgrade request, bool process = true);
    /// Sends the first request of the queue, unless one is on its way.
    void ProcessPendingUpgrades();

    /// Sends once in the frame after successful answers.
    EmptyStream UpgradesUpdated;

private:
    void onFrame() override;
    void BindToComplete(UpgradeGroup group);
    void CompleteIfReady(UpgradeGroup group);
    void CheckAgainAfterFailure();
    void OnUpgradesError(int code, const std::string& message);
    void Retry();

    bool inited = false;
    bool updateNotifications = false;
    bool inFlight = false;
    bool failedSinceSync = false;
    std::deque<PendingUpgrade> pendingUpgrades; ///< the one in flight is the first
    std::set<UpgradeGroup> groupsToCheck;       ///< in the next frame
    std::optional<UpgradeTarget> retry;
    Engine::Stopwatch retryWatch;
    ConnectionCollector awaitedAnswer;
    ConnectionCollector connections;
};

} // namespace GameCore::Data
