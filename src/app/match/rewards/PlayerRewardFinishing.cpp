/*
 * Divides a reward among the survivors who work on the same object at the same time. A report of
 * work stamps the pair of player and object with the current real time, and the share is worked
 * out from the survivors whose stamp is still fresh. A player therefore has to be reported again
 * and again to keep counting as a worker.
 */
#include "app/match/rewards/PlayerRewardFinishing.h"

#include "app/match/scene/LevelController.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/Stage.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

namespace GameCore::UI::PlayerRewardFinishing {
namespace {

constexpr double SecondsOfWork = 0.5;

double Now() { return Engine::Stage::Current().clock().realTime(); }

/// When each player last worked on each object, by their instance ids. Those of an earlier match have
/// expired.
std::map<std::pair<std::int16_t, std::int16_t>, double> lastWork;

} // namespace

void UpdateState(const Data::PlayerObject& carrier, const Data::GameInstance& target) {
    lastWork[{carrier.instanceId, target.instanceId}] = Now();
}

bool CheckState(const Data::PlayerObject& carrier, const Data::GameInstance& target) {
    const auto found = lastWork.find({carrier.instanceId, target.instanceId});
    return found != lastWork.end() && Now() - found->second < SecondsOfWork;
}

int GetRewardValue(float maxReward, const Data::GameInstance& target) {
    if (!LevelController::level()) return 0;
    const auto workers =
        std::ranges::count_if(LevelController::level()->survivors(), [&](const Data::PlayerObject* survivor) {
            return CheckState(*survivor, target);
        });
    // Each share is rounded to a whole number, so the shares need not add up to the reward: 100
    // among three gives 33 each.
    return workers == 0 ? 0 : Engine::Truncate(std::nearbyint(maxReward / static_cast<float>(workers)));
}

} // namespace GameCore::UI::PlayerRewardFinishing
