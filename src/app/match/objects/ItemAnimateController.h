#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/players/HitInfo.h"

#include <string>

namespace GameCore {

/// Creates the flight and impact effects of a thrown item, each at most once.
class ItemAnimateController final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    std::string FlyingEffectId;
    std::string HitEffectId;
    Data::DamageType damageType = Data::DamageType::Blood;

    // These return the effect's object, which is missing if no template has the id.
    Engine::Handle<Engine::SceneObject> InitFlyingAnimation();
    Engine::Handle<Engine::SceneObject> InitHitAnimation();

private:
    Engine::Handle<Engine::SceneObject> InitAnim(const std::string& id) const;

    Engine::Handle<Engine::SceneObject> flyAnim, hitAnim;
};

} // namespace GameCore
