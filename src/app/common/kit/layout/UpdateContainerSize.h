#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// Makes its widget cover the part of the screen that no notch covers.
class UpdateContainerSize final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
};

} // namespace GameCore::UI
