#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/input/PointerListener.h"

#include <map>

namespace Engine {

class Input;
class UIRoot;

/// Turns the touches, the mouse and the movement keys of a frame into the events of PointerListeners.
class PointerRouter {
public:
    /// The finger that the movement keys stand for.
    static constexpr int KeyFinger = 100;
    /// A press becomes a drag once it has moved this many units.
    static constexpr float DragThreshold = 15;

    void Route(UIRoot& root, const Input& input);

private:
    struct Contact {
        Handle<SceneObject> pressed;
        Handle<SceneObject> dragTaker{}; ///< the pressed object, an ancestor, or missing
        Vector2 position{};              ///< of the press, then of the last drag event
        bool isDragging = false;
    };

    void Press(UIRoot& root, int finger, Vector2 position, const Handle<SceneObject>& hit);
    void Move(UIRoot& root, int finger, Vector2 position);
    void Release(UIRoot& root, int finger, Vector2 position, bool isCanceled = false);
    void RouteMouse(UIRoot& root, const Input& input);
    void RouteKeys(UIRoot& root, const Input& input);

    std::map<int, Contact> contacts;
    Handle<SceneObject> hovered;
    Vector2 keyOrigin;
};

} // namespace Engine
