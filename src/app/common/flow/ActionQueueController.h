#pragma once

#include "engine/scene/SceneObject.h"

#include <functional>
#include <queue>

namespace GameCore {

/// Runs UI actions one at a time. Each opens dialogs, and the dialog that ends it calls `CallAction`.
class ActionQueueController final : public Engine::Component {
public:
    /// That of the current stage, which is created on first use.
    static ActionQueueController& Inst();

    /// Runs the action inside this call, unless another one is active or the queue is locked.
    void AddAction(std::function<void()> action);
    /// Reports the end of the active action, and starts the next.
    void CallAction();

    /// Holds back all actions, as during a match.
    void Lock() { locked = true; }
    void Unlock();

    bool IsLocked() const { return locked; }
    bool HasActive() const { return hasActive; }

private:
    // The dialogs that are destroyed with the stage must not open further ones.
    void onQuit() override { Lock(); }

    std::queue<std::function<void()>> pendingActions;
    bool locked = false;
    bool hasActive = false;
};

} // namespace GameCore
