#pragma once

#include "engine/scene/SceneObject.h"

namespace Varnick::Tools {

/// Shrinks its object on a screen that is narrower than `minWidth`, or enlarges it with `isReverce`.
class VarnickSmartResizer final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onFrame() override;

    float minWidth = 1920;
    bool isReverce = false;
};

} // namespace Varnick::Tools
