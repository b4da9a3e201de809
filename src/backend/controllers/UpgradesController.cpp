/*
 * Runs upgrade requests through one queue, whose first entry stays in place until its answer
 * arrives in OnUpgradesError. Ready upgrades enter it from onFrame, which handles the groups
 * marked since the frame before. An answer of UpgradeNotReady puts the target aside in `retry`,
 * and entries already queued wait until Retry appends it again about a second later. Other
 * failures are looked at again after a sync.
 */
#include "backend/controllers/UpgradesController.h"

#include "backend/common/Log.h"
#include "backend/profile/Profile.h"
#include "backend/rest/InnerCode.h"
#include "backend/rest/RestClient.h"
#include "engine/core/Contains.h"
#include "engine/scene/Stage.h"

#include <array>
#include <functional>
#include <utility>

namespace GameCore::Data {
namespace {

namespace InnerCode = Net::Rest::InnerCode;

constexpr std::array UpgradeGroups{UpgradeGroup::CharacterUpgradeGroup, UpgradeGroup::WorkshopUpgradeGroup};
constexpr int RetryDelaySeconds = 1;

} // namespace

UpgradeTarget::UpgradeTarget(const ProfileModel::Upgrade& upgrade)
    : UpgradeTarget(upgrade.Type().value(), upgrade.Data().value()) {}

UpgradesController& UpgradesController::Inst() {
    static Engine::Handle<UpgradesController> controller;
    if (!controller) controller = Engine::Stage::Current().root()->Find<UpgradesController>();
    return *controller;
}

void UpgradesController::Init() {
    if (std::exchange(inited, true)) return;
    for (const UpgradeGroup group : UpgradeGroups) BindToComplete(group);
    Profile::Current().OnSyncStream().Listen([this] { CheckAgainAfterFailure(); }).AddTo(connections);
}

void UpgradesController::BindToComplete(UpgradeGroup group) {
    // In the middle of a sync a fresh upgrade may read as ready, so the decision waits for the next frame.
    const auto checkLater = [this, group](bool ready) {
        if (ready) groupsToCheck.insert(group);
    };
    Profile::Current().Upgrades().GetUpgrade(group).IsReady().Bind(checkLater).AddTo(connections);
}

void UpgradesController::CompleteIfReady(UpgradeGroup group) {
    const ProfileModel::Upgrade& upgrade = Profile::Current().Upgrades().GetUpgrade(group);
    const PendingUpgrade completion{UpgradeOperation::Complete, upgrade};
    // While the target waits in `retry`, or its completion is queued or in flight, another request
    // would only repeat it.
    const bool requested = retry == completion.target || Engine::Contains(pendingUpgrades, completion);
    if (upgrade.IsReady().value() && !requested) AddPendingUpgrade(completion);
}

/// An upgrade whose completion has failed stays ready, and so never notifies again.
void UpgradesController::CheckAgainAfterFailure() {
    // Clearing the flag here makes a failure lead to one more check, not to one at every later
    // sync.
    if (!std::exchange(failedSinceSync, false)) return;
    Engine::CallLater(this, Engine::Seconds{RetryDelaySeconds}, [this] {
        groupsToCheck.insert(UpgradeGroups.begin(), UpgradeGroups.end());
    });
}

void UpgradesController::onFrame() {
    if (std::exchange(updateNotifications, false)) UpgradesUpdated.Send();
    if (retry && retryWatch.elapsedMilliseconds() >= RetryDelaySeconds * 1000) Retry();
    // The set is emptied before the loop, so a group marked during it is kept for the next frame.
    for (const UpgradeGroup group : std::exchange(groupsToCheck, {})) CompleteIfReady(group);
}

void UpgradesController::AddPendingUpgrade(PendingUpgrade request, bool process) {
    pendingUpgrades.push_back(request);
    // While a retry waits, a new request goes out only if it is alone in the queue. Behind another
    // entry it stays until Retry sets the queue going again.
    if (process && (!retry || pendingUpgrades.size() == 1)) ProcessPendingUpgrades();
}

void UpgradesController::ProcessPendingUpgrades() {
    if (inFlight || pendingUpgrades.empty()) return;
    inFlight = true;
    const auto [operation, target] = pendingUpgrades.front();
    Net::Rest::RestClient::Inst().CallUpgrades(
        operation,
        target.type,
        target.data,
        {awaitedAnswer, std::bind_front(&UpgradesController::OnUpgradesError, this)});
}

// Receives successful answers as well as errors.
void UpgradesController::OnUpgradesError(int code, const std::string& message) {
    // Copied before the pop, which destroys the entry.
    const UpgradeTarget answered = pendingUpgrades.front().target;
    pendingUpgrades.pop_front();
    inFlight = false;
    awaitedAnswer.Dispose();
    Log::Write("OnUpgradesError code: {0} message: {1}", code, message);

    if (code == InnerCode::Success) {
        updateNotifications = true;
    } else if (code == InnerCode::UpgradeNotReady) {
        // There is one retry slot. If A waits there and B isn't ready either, B takes the slot,
        // and the flag has A checked again after a sync.
        if (retry && retry != answered) failedSinceSync = true; // the earlier retry is dropped
        retry = answered;
        retryWatch.Restart();
    } else {
        failedSinceSync = true;
        if (InnerCode::IsStaleUpgrade(code)) Net::Rest::RestClient::Inst().CallUserInfo();
    }
    if (!retry) ProcessPendingUpgrades();
}

void UpgradesController::Retry() {
    // `retry` is emptied before the request is sent, so that its answer lets the queue move on. If
    // B is still queued when A is retried, B is sent first.
    pendingUpgrades.push_back({UpgradeOperation::Complete, *std::exchange(retry, std::nullopt)});
    ProcessPendingUpgrades();
}

} // namespace GameCore::Data
