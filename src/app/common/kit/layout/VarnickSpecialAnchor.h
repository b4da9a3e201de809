#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class Widget;
}

namespace Varnick::Tools {

/// Follows a neighbour along x, at a distance that leaves room for a widget.
class VarnickSpecialAnchor final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onFrame() override;

    Engine::Handle<Engine::Widget> wgtLength; // is to the left of the neighbour
    Engine::Handle<Engine::SceneObject> nextElement;
    float divPosition = 0;
};

} // namespace Varnick::Tools
