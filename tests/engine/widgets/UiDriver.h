#pragma once

#include "engine/core/math/Vector2.h"
#include "engine/scene/SceneObject.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class ManualTime;
enum class Key;

/// Plays the user interface of the current stage as a player does, through real input and hit testing. What a
/// player couldn't do throws a std::runtime_error that says why.
///
///     ui.Tap("MainMenu/Settings");
///     ui.WaitFor("SettingsDialog");
///     EXPECT_THAT(ui.Texts(), Contains("Music"));
///     EXPECT_THAT(ui.LayoutFaults(), IsEmpty());
///
/// A path names an object and any of its ancestors, from the outside in; the levels between may be left out.
/// Of several active objects that match, the first in the tree is meant.
class UiDriver {
public:
    /// Sets the language to English, whatever the system's is.
    explicit UiDriver(ManualTime& clock);

    double frameSeconds = 0.02;

    void Frame();
    void Wait(double seconds);
    void WaitUntil(const std::function<bool()>& condition, double timeoutSeconds = 10);
    /// Waits until the object is shown.
    void WaitFor(std::string_view path, double timeoutSeconds = 10);

    void Tap(std::string_view path) { Tap(Find(path)); }
    void Tap(const Handle<SceneObject>& object) { Hold(object, 0); }
    /// Taps the topmost label that shows exactly this text.
    void TapText(std::string_view text);
    void Hold(const Handle<SceneObject>& object, double seconds);
    /// Drags by so many units, y pointing up, and releases at rest.
    void Drag(std::string_view path, Vector2 units);
    void DragOnto(std::string_view path, std::string_view targetPath);
    /// Scrolls the list around the object until the object is in its middle, or the list at its end.
    void ScrollTo(std::string_view path);
    void Type(const std::string& text);
    void PressKey(Key key);
    void PressBack();
    void ResizeScreen(Vector2 pixels);

    Handle<SceneObject> Find(std::string_view path) const;
    /// Whether an active object matches the path, and isn't fully transparent.
    bool IsShown(std::string_view path) const;
    /// The screen point at which a finger reaches the object.
    Vector2 Reach(const Handle<SceneObject>& object) const;
    /// The texts on the screen without their markup, in tree order: all, or those at and below a path.
    std::vector<std::string> Texts(std::string_view path = {}) const;
    /// Describes every text that overflows its box, is printed over another of its panel or is a raw term,
    /// every number on several lines, every missing picture, and every control that leaves the screen.
    std::vector<std::string> LayoutFaults() const;
    /// Writes build/shots/<name>.png.
    void Screenshot(const std::string& name);

private:
    void DragBetween(Vector2 from, Vector2 to);

    ManualTime& time;
};

} // namespace Engine
