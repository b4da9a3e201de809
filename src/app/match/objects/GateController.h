/*
 * Declares the view of a gate, whose blocked area on the path graph can be given back, unlike a
 * cage's. DisableWalkability records the area from the collider and EnableWalkability frees that
 * same area, so the order of the two matters.
 */
#pragma once

#include "app/common/audio/AudioList.h"
#include "app/common/audio/LoopingSound.h"
#include "app/match/objects/BlockedArea.h"
#include "app/match/objects/MapObjectController.h"

namespace Engine {
class Animator;
class Collider;
} // namespace Engine

namespace GameCore {

using AudioList::GateType;

/// An open gate lets the survivors pass; the maniac still collides with it.
class GateController final : public MapObjectController {
public:
    static const Engine::FieldTable fields;
    static inline ViewTable<GateController> gates;

    GateType gateType = GateType::Bunker;
    float duration = 3; ///< of the opening, in seconds
    Engine::Handle<Engine::Collider> collider;
    Engine::Handle<Engine::Animator> animator;

    void gate(Data::Gate& v);
    // The view sits one level below the object that counts as its parent, so the base's answer
    // doesn't fit here.
    Engine::Handle<Engine::SceneObject> GetParent() const override { return object()->parent(); }

    void DisableWalkability();
    void EnableWalkability() const { _graphUpdate.Free(); }

private:
    void onStart() override { gates[spawnId()] = this; }
    void onDestroy() override { gates.erase(spawnId()); }

    void OnHit(Data::PlayerObject* player);
    void OnProgress(float progress);
    void OnOpening(bool opening);
    void OnOpened(bool opened);
    void SwingOpen();
    void DisableCollider() const;

    // Remembers the area between blocking and freeing; it is empty until DisableWalkability has
    // run.
    BlockedArea _graphUpdate;
    LoopingSound unlockSound;
};

} // namespace GameCore
