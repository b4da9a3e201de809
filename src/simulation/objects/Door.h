#pragma once

#include "reactive/cells/DerivedCell.h"
#include "simulation/objects/FixedObject.h"
#include "simulation/replication/GameInstanceState.h"

namespace GameCore::Data {
inline namespace MapObjects {

/// Opens for a player who may open doors and comes near. The maniac can keep an open one from closing, and
/// break a closed one.
class Door final : public MapObject {
public:
    static constexpr float distanceToOpenDoorForSurvivor = 2;
    static constexpr float distanceToHoldDoorForManiac = 1.8f;
    static constexpr std::int32_t maxHits = 4;

    Door();

    GameInstanceState<float> hp{1};
    GameInstanceState<std::int16_t> opener; ///< the id of the player who holds it open; 0 when closed
    DerivedCell<bool> opened;
    DerivedCell<bool> destructed; ///< for good
    std::int32_t hits = 3;        ///< how sturdy it is, from 0 to `maxHits`

    Stream<PlayerObject*> hitStream;
    Stream<std::int16_t> brokenStream; ///< the direction of the blow, in degrees

    void Hit(float power, PlayerObject& player);
    /// Returns where the segment crosses the door, if it does.
    std::optional<Point> Intersect(Point p1, Point p2) const;

    void Update(float delta) override;
    Events::GameInstanceType GetInstanceType() const override;
    float GetState() const override { return hp.value(); }

private:
    std::vector<IGameInstanceState*> GatherStates() override;
    void CheckOpenedState();
    const PlayerObject* NearestOpener() const;
    bool CanManiacHold() const;

    bool isManiacHoldDoor = false;
};

} // namespace MapObjects
} // namespace GameCore::Data
