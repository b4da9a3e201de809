#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class Widget;
}

namespace GameCore::UI {

/// Moves a button's content to the left as its text grows, so that it stays centred.
class UIButton_CenterText final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void UpdateBtn();

    Engine::Handle<Engine::Widget> text;
    float offsetX = 210; // where an empty text would put the content
};

} // namespace GameCore::UI
