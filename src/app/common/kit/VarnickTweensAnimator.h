#pragma once

#include "engine/core/Handle.h"
#include "engine/widgets/tweens/Tweener.h"

#include <vector>

/// Each of these takes a tweener or a list of them, and skips missing ones.
namespace Varnick::Tools::VarnickTweensAnimator {

/// Shows the start and plays forward.
void PlayFormStart(const Engine::Handle<Engine::Tweener>& tweener);
/// Shows the end and plays in reverse.
void PlayFormEnd(const Engine::Handle<Engine::Tweener>& tweener);
/// Shows the start and stops.
void SetNull(const Engine::Handle<Engine::Tweener>& tweener);
/// Shows the end and stops.
void SetFinish(const Engine::Handle<Engine::Tweener>& tweener);

template <class T>
void PlayFormStart(const std::vector<Engine::Handle<T>>& tweeners) {
    for (const auto& tweener : tweeners) PlayFormStart(tweener);
}
template <class T>
void PlayFormEnd(const std::vector<Engine::Handle<T>>& tweeners) {
    for (const auto& tweener : tweeners) PlayFormEnd(tweener);
}
template <class T>
void SetNull(const std::vector<Engine::Handle<T>>& tweeners) {
    for (const auto& tweener : tweeners) SetNull(tweener);
}
template <class T>
void SetFinish(const std::vector<Engine::Handle<T>>& tweeners) {
    for (const auto& tweener : tweeners) SetFinish(tweener);
}

} // namespace Varnick::Tools::VarnickTweensAnimator
