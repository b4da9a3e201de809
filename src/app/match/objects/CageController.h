#pragma once

#include "app/common/audio/LoopingSound.h"
#include "app/match/objects/BlockedArea.h"
#include "app/match/objects/MapObjectController.h"

namespace Engine {
class Collider;
class TweenRotation;
} // namespace Engine

namespace GameCore {

class CageController final : public MapObjectController {
public:
    static const Engine::FieldTable fields;
    static inline ViewTable<CageController> cages;

    Engine::Handle<Engine::TweenRotation> TR;  ///< swings the door from shut to open
    Engine::Handle<Engine::Collider> collider; ///< enabled while the cage is locked

    void cage(Data::Cage& v);
    /// The area stays unwalkable for the whole match.
    void DisableWalkability();

private:
    void onStart() override { cages[spawnId()] = this; }
    void onDestroy() override { cages.erase(spawnId()); }

    void ShowLocked(bool locked);
    void OnLockChanged(bool locked);
    void OnOpening(bool opening);
    void OnPrisonerChanged(Data::PlayerObject* prisoner);

    BlockedArea _graphUpdate;
    LoopingSound breakSound;
};

} // namespace GameCore
