#pragma once

namespace GameCore::UI {

enum class StateOfManager { Awaiting, Running };

/// Lets one manager wait for another, as the dialogs wait for the reward effects.
class IManager {
public:
    virtual ~IManager() = default;

    virtual StateOfManager State() const = 0;
    virtual void SwitchState(StateOfManager newState) = 0;
};

} // namespace GameCore::UI
