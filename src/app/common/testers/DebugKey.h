#pragma once

namespace GameCore::UI {

/// The key A, by which a tester replays effects. It does nothing in a release build.
class DebugKey {
public:
    /// Whether the key has been released since the previous call. Call it every frame.
    bool WasReleased();

private:
    bool isHeld = false;
};

} // namespace GameCore::UI
