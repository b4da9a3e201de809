#pragma once

#include "reactive/cells/DerivedCell.h"
#include "simulation/objects/FixedObject.h"
#include "simulation/replication/GameInstanceStateProgress.h"

namespace GameCore::Data {
inline namespace MapObjects {

/// Closes the way to an exit, until the survivors open it together.
class Gate final : public MapObject {
public:
    Gate();

    GameInstanceStateProgress openProgress;
    GameInstanceState<bool> opening; ///< somebody works on it
    DerivedCell<bool> opened;
    Cell<float> openTimer{3}; ///< seconds that it takes to swing open once it is `opened`

    EmptyStream openStartStream;
    Stream<PlayerObject*> hitStream;

    static std::int32_t cost();
    AbilityActors& actors();
    /// Returns the nearest exit; null in a level without any.
    Exit* exit() const;

    void Hit(float power, PlayerObject& player);

    void Prepare() override;
    void Update(float delta) override;
    Events::GameInstanceType GetInstanceType() const override;
    float GetState() const override { return opened->value() ? 1.0f : 0.0f; }

private:
    std::vector<IGameInstanceState*> GatherStates() override;
    void AnnounceOpening();

    mutable Exit* nearestExit = nullptr;
};

} // namespace MapObjects
} // namespace GameCore::Data
