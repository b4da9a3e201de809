#pragma once

#include "app/common/flow/Panels.h"
#include "engine/scene/SceneObject.h"

#include <optional>
#include <string>

namespace Engine {
class TextLabel;
}

namespace GameCore::UI {

/// A panel with a message about the connection.
class UIConnectionMessage final : public Engine::Component, public IUIRootNode {
public:
    static const Engine::FieldTable fields;

    /// The panel in the panel pool.
    static Engine::Handle<UIConnectionMessage> inst();

    /// Without a text, the label shows the default message.
    void Set(const std::optional<std::string>& text);

private:
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::TextLabel> mainLabel;
};

} // namespace GameCore::UI
