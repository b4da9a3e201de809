#pragma once

#include "engine/core/Event.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/Input.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/SceneObject.h"

#include <functional>
#include <memory>
#include <mutex>
#include <vector>

namespace Engine {

/// The tree of the game's objects, and the loop that steps them. Only one stage exists at a time. It has
/// no display and waits for nothing, so a test steps it as fast as it likes:
///
///     Engine::ManualTime time;
///     Engine::Stage stage;
///     time.Advance(0.02);
///     stage.Step();
class Stage {
public:
    Stage();
    /// Destroys all objects.
    ~Stage();
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    static Stage& Current();

    /// The top of the tree, which holds everything.
    Handle<SceneObject> root() const { return top.get(); }
    FrameClock& clock() { return frameClock; }
    Input& input() { return playerInput; }

    /// Runs one frame:
    ///
    /// 1. what was posted since the last one: input, answers from other threads
    /// 2. `onStart` of the components that haven't had a frame yet
    /// 3. the fixed steps that are due: for each `onFixedStep`, then the routines that wait for one
    /// 4. `onFrame`
    /// 5. the routines that wait for a frame, for seconds or for each other
    /// 6. `onLateFrame`
    /// 7. `preparingToDraw`, then `drawing`
    /// 8. the routines that wait for the end of the frame
    /// 9. destructions
    ///
    /// Components are called in the order in which they began to work. A component that begins to work
    /// during a frame is first called in the next.
    void Step();

    /// Runs `action` at the beginning of the next frame. Any thread may call this.
    void Post(std::function<void()> action);

    /// Raised just before `drawing`, for the last changes to what is drawn, such as the layout of widgets.
    Event<> preparingToDraw;
    /// Raised when the frame is ready to be drawn.
    Event<> drawing;

    // The application's events. Time that passes without frames during a pause doesn't count as game time.

    void Pause();
    void Resume();
    /// During a frame, `onQuit` waits for its end: the rest of the frame still needs what that releases.
    void Quit();
    bool hasQuit() const { return quit; }

private:
    friend class Component;
    friend class SceneObject;
    friend std::shared_ptr<RunningRoutine> Start(const Handle<Component>&, Routine);
    friend std::shared_ptr<RunningRoutine>
    CallLater(const Handle<Component>&, Seconds, std::function<void()>);
    friend void Stop(const std::shared_ptr<RunningRoutine>&);

    void Enter(Component& component);
    void Leave(Component& component);
    void RunPosted();
    template <class Action>
    void ForEachWorking(Action action);
    void Tell(Component::Hook callback, const char* name);
    void TellStarted(Component::Hook callback, const char* name);
    void DestroyDoomed();
    void CompactComponents();

    static Stage* current;

    FrameClock frameClock;
    Input playerInput;
    RoutineRunner routines{frameClock};
    std::shared_ptr<SceneObject> top;
    std::vector<Component*> working; // null where a component has stopped working
    std::vector<Handle<SceneObject>> doomedObjects;
    std::vector<Handle<Component>> doomedComponents;
    std::mutex postedSync;
    std::vector<std::function<void()>> posted;
    bool busy = false; // inside a frame, a callback or a routine
    bool inFrame = false;
    bool paused = false;
    bool quit = false;
};

} // namespace Engine
