#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class TextLabel;
}

namespace GameCore::Data {
class PlayerObject;
}

namespace GameCore::UI {

/// A plain name tag in the colour of the player's role.
class PlayerStatusbar final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init(const Data::PlayerObject& player);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::TextLabel> label;
};

} // namespace GameCore::UI
