/*
 * Declares the single entry point through which emotions become bubbles over characters: callers
 * pass colour, term and target, while the pool of bubble objects stays private to the class.
 */
#pragma once

#include "app/match/hud/HudPart.h"
#include "engine/core/math/Color.h"

#include <string>

namespace Varnick::Tools {
class SimpleObjectPool;
}

namespace GameCore::UI {

/// The speech bubbles of emotions.
class UIMapEmotionAnimation final : public HudPart<UIMapEmotionAnimation> {
public:
    static const Engine::FieldTable fields;

    void
    InitEmotion(Engine::Color color, std::string term, const Engine::Handle<Engine::SceneObject>& target);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Varnick::Tools::SimpleObjectPool> pool;
};

} // namespace GameCore::UI
