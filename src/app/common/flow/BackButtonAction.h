#pragma once

#include "engine/scene/SceneObject.h"

#include <optional>

namespace GameCore::UI {

/// Gives the back key to an open bubble, else to the dialog on the screen, else to the state machine.
class BackButtonAction final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onFrame() override;

    std::optional<double> lastPress;
};

} // namespace GameCore::UI
