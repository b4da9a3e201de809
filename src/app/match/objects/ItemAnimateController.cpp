/*
 * Creates a thrown item's flight and hit effects on demand, as children of the item. Both public
 * methods go through InitAnim and keep its result, so later calls return the same object.
 */
#include "app/match/objects/ItemAnimateController.h"

#include "app/common/prefabs/PrefabObject.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable ItemAnimateController::fields =
    Engine::Describe<ItemAnimateController>("ItemAnimateController")
        .Field("FlyingEffectId", &ItemAnimateController::FlyingEffectId)
        .Field("HitEffectId", &ItemAnimateController::HitEffectId)
        .Field(
            "damageType",
            &ItemAnimateController::damageType,
            {{"Blood", Data::DamageType::Blood}, {"Poison", Data::DamageType::Poison}});

Engine::Handle<Engine::SceneObject> ItemAnimateController::InitFlyingAnimation() {
    // A failed creation leaves the handle empty, so the next call tries again.
    if (!flyAnim) flyAnim = InitAnim(FlyingEffectId);
    return flyAnim;
}

Engine::Handle<Engine::SceneObject> ItemAnimateController::InitHitAnimation() {
    if (!hitAnim) hitAnim = InitAnim(HitEffectId);
    return hitAnim;
}

Engine::Handle<Engine::SceneObject> ItemAnimateController::InitAnim(const std::string& id) const {
    const auto effect = UI::PrefabObject::InstantiatePrefab(id, object());
    if (!effect) return {};
    // Puts the effect at the item's own origin, whatever offset the template holds.
    effect->transform().localPosition({});
    effect->active(true);
    return effect;
}

} // namespace GameCore
