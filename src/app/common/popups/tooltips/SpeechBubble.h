#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Geometry.h"

#include <string>

namespace Engine {
class TextLabel;
class Widget;
} // namespace Engine

namespace GameCore::UI {

enum class BubbleDir;

/// A text whose tail points at an object. It stays inside its parent, changes sides where it has no room, and
/// closes when its target is hidden.
class SpeechBubble : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    bool isOpen() const { return object()->active(); }
    void Open(Engine::SceneObject& target, std::string text, BubbleDir dir, Engine::Vector3 offset);
    void Close() { object()->active(false); }

private:
    void onLateFrame() override;

    Engine::Rect RectOf(const Engine::SceneObject& target) const;
    void Place(const Engine::Rect& target, bool isAbove, bool isLeft);
    bool FitsBeside(const Engine::Rect& target, bool isAbove) const;
    float CentreHeight(const Engine::Rect& target, bool isAbove) const;

    Engine::Handle<Engine::SceneObject> shownTarget;
    Engine::Handle<Engine::Widget> body;
    Engine::Handle<Engine::TextLabel> label;
    Engine::Handle<Engine::SceneObject> bottomTail;
    Engine::Handle<Engine::SceneObject> topTail;
};

} // namespace GameCore::UI
