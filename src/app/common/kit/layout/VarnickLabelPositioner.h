#pragma once

#include "engine/scene/SceneObject.h"

#include <string>

namespace Engine {
class TextLabel;
}

namespace Varnick::Tools {

/// Centres the label on its object. From three lines on, the text is aligned to the left instead.
class VarnickLabelPositioner final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    const std::string& text() const;
    void text(std::string v);

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void LayOut();
    Engine::TextLabel& label() const;

    int maxWidth = 100;
    Engine::Vector3 startPos;
};

} // namespace Varnick::Tools
