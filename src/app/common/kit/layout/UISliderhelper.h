#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// Holds its object at the local x 0, whatever moves it.
class UISliderhelper final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onFrame() override;
};

} // namespace GameCore::UI
