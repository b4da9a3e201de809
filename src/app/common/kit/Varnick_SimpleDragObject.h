#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Handlers.h"

namespace Varnick::Tools {

/// Lifts the target of the DragObject beside it above its neighbours while it is dragged. The handlers may
/// give the target another parent: it returns to its own at the end.
class Varnick_SimpleDragObject final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    bool isinDrag() const { return bool(dragObj); }

    int depthChange = 1000;
    Engine::Handlers<> onDragStart;
    Engine::Handlers<> onDragUpdate;
    /// Notified while the target still lies where it was dropped.
    Engine::Handlers<> onDragEnd;

private:
    void onCreate() override;
    void onFrame() override;
    void onDisable() override { ForceReturn(); }

    void Lift();
    void ForceReturn();

    Engine::Handle<Engine::SceneObject> dragObj; // during a drag
    Engine::Handle<Engine::SceneObject> lastParent;
    Engine::Vector3 lastPos;
};

} // namespace Varnick::Tools
