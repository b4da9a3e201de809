#pragma once

#include "engine/core/time/Stopwatch.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <functional>

namespace GameCore {

namespace Data {
class Profile;
namespace ProfileModel {
class Character;
}
} // namespace Data

/// Answers changes of the profile on whichever screen is shown: level-up dialogs, tiles, analytics events.
class ProfileReactions final : public Engine::Component {
private:
    void onCreate() override;

    void Watch(Data::Profile& profile);
    void WatchCharacter(Data::ProfileModel::Character& character);
    void OnRise(const ICell<int>& cell, std::function<void(int before, int now)> reaction);
    void CollectPremiumReward();

    Engine::Stopwatch sincePremiumReward;

    ConnectionCollector profileConnections;
    ConnectionCollector connections;
};

} // namespace GameCore
