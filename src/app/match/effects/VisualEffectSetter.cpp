/*
 * Finds or creates an effect below its holder and switches the emission of its particle systems.
 * Switching off leaves the object active, so living particles can fade.
 */
#include "app/match/effects/VisualEffectSetter.h"

#include "app/common/prefabs/PrefabObject.h"
#include "engine/scene/particles/ParticleSystem.h"

namespace GameCore::VisualEffectSetter {

Engine::Handle<Engine::SceneObject>
SetEffectState(std::string_view id, const Engine::Handle<Engine::SceneObject>& holder, bool isActive) {
    // Inactive children count too, so a disabled effect is reused and not created twice.
    auto effect = holder->FindPath(id, Engine::Inactive::Include);
    if (!effect && isActive) effect = UI::PrefabObject::InstantiatePrefabTransfromPrepare(id, holder);
    if (!effect) return {};

    if (isActive) effect->active(true);
    for (const auto& system : effect->FindAll<Engine::ParticleSystem>(Engine::Inactive::Include))
        system->emission = isActive;
    return effect;
}

} // namespace GameCore::VisualEffectSetter
