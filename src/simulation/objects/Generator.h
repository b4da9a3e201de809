#pragma once

#include "simulation/objects/FixedObject.h"
#include "simulation/objects/ProgressTracker.h"
#include "simulation/replication/GameInstanceStateProgress.h"

namespace GameCore::Data {
inline namespace MapObjects {

/// Survivors repair it together, at the risk of an explosion that gives them away.
class Generator final : public MapObject {
public:
    GameInstanceStateProgress repairProgress;
    GameInstanceStateProgress destroyProgress;
    GameInstanceState<bool> repaired;
    float hits = 5; ///< stands in level files; no rule reads it

    Stream<PlayerObject*> hitStream;
    Stream<bool> explodeStream; ///< whether the minimap is to show it

    static std::int32_t cost();
    AbilityActors& actors();

    void Hit(float power, PlayerObject& player);
    void HitDestroy(float power, PlayerObject& player);
    void Explode(bool notify) { explodeStream.Send(notify); }
    void ForceRepair() { repairProgress.value(1); }

    void Prepare() override;
    void Update(float delta) override;
    Events::GameInstanceType GetInstanceType() const override;
    float GetState() const override { return repairProgress.value(); }

private:
    std::vector<IGameInstanceState*> GatherStates() override;
    void Repair(float delta);
    void OnRemoteExplosion(bool notify);

    Cell<float> explosionChance;                     ///< per second of repairing
    std::optional<ProgressTracker> explosionTracker; ///< on the authoritative side
};

} // namespace MapObjects
} // namespace GameCore::Data
