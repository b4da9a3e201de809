/*
 * Takes an object from the pool for each emotion and sets up its bubble with colour, text, target
 * and a fixed showing time. Pooled objects must carry an EmotionBubble, which later hides itself
 * without a call from here.
 */
#include "app/match/hud/emotions/UIMapEmotionAnimation.h"

#include "app/common/kit/SimpleObjectPool.h"
#include "app/match/hud/emotions/EmotionBubble.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {
namespace {

constexpr float BubbleSeconds = 1.5f;

} // namespace

// clang-format off
const Engine::FieldTable UIMapEmotionAnimation::fields =
    Engine::Describe<UIMapEmotionAnimation>("UIMapEmotionAnimation")
    .Field("pool", &UIMapEmotionAnimation::pool);
// clang-format on

void UIMapEmotionAnimation::InitEmotion(
    Engine::Color color, std::string term, const Engine::Handle<Engine::SceneObject>& target) {
    pool->GetObject()->Get<EmotionBubble>()->InitBubble(color, std::move(term), BubbleSeconds, target);
}

} // namespace GameCore::UI
