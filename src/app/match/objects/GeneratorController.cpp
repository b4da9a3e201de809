/*
 * Shows one simulation generator through its effects, animation and sounds. onStart registers the
 * view and hides it, and generator() binds it and makes it visible. From then on, streams drive
 * the explosions, hits and repair sounds, while onFixedStep reads the repaired state and keeps the
 * working sound and the effect of a broken generator in line with it.
 */
#include "app/match/objects/GeneratorController.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/prefabs/PrefabObject.h"
#include "app/match/effects/GeneratorEffectsController.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

namespace GameCore {

const Engine::FieldTable GeneratorController::fields =
    Engine::Describe<GeneratorController>("GeneratorController")
        .Extends(MapObjectController::fields)
        .Optional("animator", &GeneratorController::animator)
        .Field("fogParticle", &GeneratorController::fogParticle);

void GeneratorController::generator(Data::Generator& v) {
    _generator = std::static_pointer_cast<Data::Generator>(v.shared_from_this());
    AdoptSpawnPoint(v);
    v.explodeStream.Listen(WhileAlive(&GeneratorController::AnimationExplode)).AddTo(v.tails);
    v.hitStream.Listen(WhileAlive(&GeneratorController::OnHit)).AddTo(v.tails);
    v.level->ReadyStream.Bind(WhileAlive(&GeneratorController::OnLevelReady)).AddTo(v.tails);
    object()->active(true);
    // OnRepaired uses the animator without a check, so a view that has none must not subscribe.
    // Its fog object is then left as it is.
    if (animator) v.repaired.Bind(WhileAlive(&GeneratorController::OnRepaired)).AddTo(v.tails);
}

void GeneratorController::onStart() {
    generators[spawnId()] = this;
    // If the template is missing, `effect` stays empty and onFixedStep handles only the sound.
    if (const auto shown =
            UI::PrefabObject::InstantiatePrefabTransfromPrepare("effect_GeneratorNotWorking", object()))
        effect = shown->Get<GeneratorEffectsController>();
    // Comes after registration, so the hidden view can still be found in the table by its spawn
    // id.
    object()->active(false);
}

void GeneratorController::onFixedStep() {
    const auto shown = _generator.lock();
    // Nothing is shown before generator() has set the link, after the generator is gone, or while
    // its level is being torn down.
    if (!shown || shown->level->Disposing()) return;
    const bool repaired = shown->repaired.value();
    workSound.Switch(repaired, AudioList::GeneratorWork, object());
    if (!effect) return;
    if (repaired)
        effect->Stop();
    else
        effect->Play();
}

void GeneratorController::OnLevelReady(bool ready) {
    // The level's abilities are asked only once the level is ready, and a false value is ignored.
    if (!ready) return;
    const auto shown = _generator.lock();
    const auto isBeingRepaired =
        shown->level->levelAbilities->IsTargetOfAbility<Common::Game::Abilities::Repair>(*shown);
    isBeingRepaired->Bind(WhileAlive(&GeneratorController::OnRepairing)).AddTo(shown->tails);
}

void GeneratorController::OnRepairing(bool repairing) {
    repairSound.Switch(repairing, AudioList::GeneratorRepairAction, object());
}

void GeneratorController::OnRepaired(bool repaired) {
    animator->enabled(repaired);
    fogParticle->active(repaired);
    if (repaired) animator->Play("Enable");
}

void GeneratorController::OnHit(Data::PlayerObject*) { PlaySound(AudioList::GeneratorHit); }

void GeneratorController::AnimationExplode(bool notify) {
    const auto place = GetSceneObject();
    // The explosion and its sound use the spawn point's object, not the view's own; the effect is
    // raised by 0.5 there.
    if (const auto explosion = UI::PrefabObject::InstantiatePrefabTransfromPrepare("effect_Explode", place))
        explosion->transform().localPosition({0, 0.5f, 0});
    AudioManager::PlayIn3D(
        notify ? AudioList::GeneratorExplosionRepair : AudioList::GeneratorExplosionHit, place);
}

} // namespace GameCore
