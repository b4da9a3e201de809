#pragma once

#include "engine/core/math/Vector2.h"

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace Engine {

/// Letters are named by their place on a US keyboard. `Back` is the phone's back key, and Escape.
enum class Key { Back, Enter, Backspace, Delete, Home, End, Space, Left, Right, Up, Down, W, A, S, D };

enum class TouchPhase { Began, Moved, Stationary, Ended };

/// Positions on the screen are in pixels from its bottom left corner.
struct Touch {
    int finger = 0; ///< the mouse is finger 0
    TouchPhase phase = TouchPhase::Began;
    Vector2 position{};
    Vector2 delta{}; ///< since the previous frame
    /// Whether the system ended it, and not the player: nothing was tapped or dropped.
    bool isCanceled = false;
};

/// The state of the player's input during one frame. The window or a test reports events at any time; they
/// take effect in the next frame.
class Input {
public:
    /// Returns the input of the current stage.
    static Input& Current();

    /// The fingers that are down, or were lifted in this frame. Every touch begins in one frame and ends in a
    /// later one, however short it was.
    const std::vector<Touch>& touches() const { return currentTouches; }
    /// Where the mouse is; none without a mouse, or while it is outside the window.
    std::optional<Vector2> hover() const { return now.hover; }
    /// Notches of the mouse wheel in this frame; positive is away from the player.
    float scroll() const { return now.scroll; }

    bool isHeld(Key key) const { return now.held.contains(key); }
    /// Whether the key went down in this frame. The editing keys repeat while they are held.
    bool wasPressed(Key key) const { return now.pressed.contains(key); }
    /// The UTF-8 text typed in this frame.
    const std::string& typed() const { return now.typed; }

    /// In pixels.
    Vector2 screenSize{1280, 720};
    /// How much of the screen a notch or a rounded corner covers, in pixels: at the left and the bottom, and
    /// at the right and the top.
    Vector2 coveredLow, coveredHigh;
    /// Set while a text field has the focus, so that a phone shows its keyboard.
    bool wantsText = false;

    // The events.

    void Press(int finger, Vector2 position) { queued.push_back({finger, TouchPhase::Began, position}); }
    void Move(int finger, Vector2 position) { queued.push_back({finger, TouchPhase::Moved, position}); }
    void Release(int finger, Vector2 position) { queued.push_back({finger, TouchPhase::Ended, position}); }
    /// Ends all touches where they are. What their fingers do before they are lifted is ignored.
    void CancelTouches();
    void Hover(std::optional<Vector2> position) { next.hover = position; }
    void Scroll(float notches) { next.scroll += notches; }
    void PressKey(Key key);
    void ReleaseKey(Key key) { next.held.erase(key); }
    void Type(const std::string& text) { next.typed += text; }

private:
    friend class Stage;

    struct State {
        std::optional<Vector2> hover;
        float scroll = 0;
        std::set<Key> held;
        std::set<Key> pressed;
        std::string typed;
    };

    void BeginFrame();
    void AgeTouches();
    /// Returns false if the event has to wait for the next frame.
    bool Apply(const Touch& event);

    State now;
    State next;
    std::vector<Touch> currentTouches;
    std::vector<Touch> queued;
};

} // namespace Engine
