#pragma once

#include "app/common/audio/LoopingSound.h"
#include "app/match/objects/MapObjectController.h"

#include <memory>

namespace Engine {
class Animator;
}

namespace GameCore {

class GeneratorEffectsController;

/// Hidden until it is bound, since a match uses only some of a map's generators.
class GeneratorController final : public MapObjectController {
public:
    static const Engine::FieldTable fields;
    static inline ViewTable<GeneratorController> generators;

    Engine::Handle<Engine::Animator> animator;       ///< may be missing
    Engine::Handle<Engine::SceneObject> fogParticle; ///< shown while the generator runs

    void generator(Data::Generator& v);
    Engine::Handle<Engine::SceneObject> GetParent() const override { return object()->parent(); }

private:
    void onStart() override;
    void onFixedStep() override;
    void onDestroy() override { generators.erase(spawnId()); }

    void OnLevelReady(bool ready);
    void OnRepairing(bool repairing);
    void OnRepaired(bool repaired);
    void OnHit(Data::PlayerObject* player);
    void AnimationExplode(bool notify);

    std::weak_ptr<Data::Generator> _generator;
    Engine::Handle<GeneratorEffectsController> effect;
    LoopingSound repairSound, workSound;
};

} // namespace GameCore
