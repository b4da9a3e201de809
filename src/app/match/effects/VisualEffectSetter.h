#pragma once

#include "engine/scene/SceneObject.h"

#include <string_view>

/// Switches effects that stay on a character. An effect is created once, as a child named after its template,
/// so it ends with the character.
namespace GameCore::VisualEffectSetter {

/// Sets the emission of the effect's particle systems, and returns the effect. It is missing until it has
/// been switched on.
Engine::Handle<Engine::SceneObject>
SetEffectState(std::string_view id, const Engine::Handle<Engine::SceneObject>& holder, bool isActive);

} // namespace GameCore::VisualEffectSetter
