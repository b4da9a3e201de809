#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// Plays all tweeners at and below a pooled object from their start, and hides the object, which returns it
/// to its pool, when the TweenAlpha on it has finished.
void PlayOnce(const Engine::Handle<Engine::SceneObject>& pooled);

} // namespace GameCore::UI
