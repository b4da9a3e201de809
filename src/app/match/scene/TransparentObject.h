#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Solid;
}

namespace GameCore {

/// Fades solids toward `targetAlpha`.
class TransparentObject final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void AddRenderer(const Engine::Handle<Engine::Solid>& renderer);
    /// Adds every solid on and below the object, also the hidden ones.
    void AddRenderers(const Engine::Handle<Engine::SceneObject>& root);
    /// Sets the opacity at once. It then goes on toward `targetAlpha`.
    void SetAlpha(float alpha);
    float currentAlpha() const { return shownAlpha; }

    float targetAlpha = 1;
    float alphaDamping = 8; ///< the share of the remaining way that a second covers
    bool disable = false;   ///< switches the solids off when they are nearly invisible

private:
    void onLateFrame() override;

    std::vector<Engine::Handle<Engine::Solid>> renderers;
    float shownAlpha = 1;
};

} // namespace GameCore
