#pragma once

#include "simulation/objects/FixedObject.h"
#include "simulation/replication/GameInstanceStateProgress.h"

namespace GameCore::Data {
inline namespace MapObjects {

/// Holds a survivor until it is freed. One in which a survivor has died stays locked.
class Cage final : public MapObject {
public:
    GameInstanceState<bool> locked;
    GameInstanceState<bool> opening;        ///< somebody works on it
    GameInstanceStateProgress freeProgress; ///< 1 while it is empty
    Cell<float> freeSelfProgress;           ///< of the prisoner's own attempt
    Cell<PlayerObject*> LockedPlayer;
    Cell<bool> LockedPlayerBusy; ///< the prisoner is healing itself

    static std::int32_t freeCost();
    AbilityActors& freeActors();

    /// Moves the player into the cage.
    void Lock(PlayerObject& player);

    void Prepare() override;
    void Update(float delta) override;
    void Dispose() override;
    Events::GameInstanceType GetInstanceType() const override;

private:
    void PreInit() override { freeProgress.value(1); }
    std::vector<IGameInstanceState*> GatherStates() override;
    void FollowPrisoner(const PlayerObject* prisoner);
    void Release(PlayerObject& prisoner);
    void CloseForGood();

    ConnectionCollector lockedTails;
};

} // namespace MapObjects
} // namespace GameCore::Data
