#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"

#include <string>
#include <vector>

namespace Engine {
class TextLabel;
}

namespace Varnick::Tools {
class SimpleObjectPool;
}

namespace GameCore::UI {

/// Texts that rise from the local character, or from another part of the HUD, and fade.
class FloatingTexts final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The text starts at an offset from the part, or else from the character's feet. Without a local
    /// character nothing is shown.
    void Launch(
        std::string text,
        float fontSize,
        Engine::Color color,
        Engine::Vector3 offset,
        const Engine::Handle<Engine::SceneObject>& part = {});
    Engine::Color ColorOf(bool good) const { return good ? colorGood : colorBad; }

private:
    bool needsFrames() const override { return false; }

    /// Moves the start of a text to the right, until it neither lies on another floating text nor has one
    /// over the world in its way.
    void FindRoom(const Engine::TextLabel& label, Engine::Vector3& start) const;

    Engine::Handle<Varnick::Tools::SimpleObjectPool> pool;
    std::vector<Engine::Handle<Engine::SceneObject>> overWorld; ///< the parents of the texts there
    Engine::Color colorGood, colorBad;
};

} // namespace GameCore::UI
