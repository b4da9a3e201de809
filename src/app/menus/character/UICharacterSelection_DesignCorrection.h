#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class Widget;
}

namespace GameCore::UI {

/// Shrinks two widgets, with all below them, on a screen that is narrower than 16:9.
class UICharacterSelection_DesignCorrection final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onFrame() override;

    Engine::Handle<Engine::Widget> wgtBottomLine, wgtStart;
};

} // namespace GameCore::UI
