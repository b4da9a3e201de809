#pragma once

#include "engine/core/Event.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetTree.h"
#include "engine/widgets/drawing/DrawList.h"
#include "engine/widgets/input/PointerRouter.h"

#include <optional>

namespace Engine {

/// The top of the user interface, as large as the screen. It routes the input to the widgets below it, and
/// lays them out and draws them at the end of every frame. Its origin is the centre of the screen.
class UIRoot final : public Panel {
public:
    /// This many units always fit the screen; one of the sides may have more.
    static constexpr Vector2 DesignSize{1920, 1080};
    /// The sides of the screen lie at this world x and at its negative, at every aspect.
    static constexpr float WorldHalfWidth = 0.55f;
    static const FieldTable fields;

    /// Missing while no root works.
    static Handle<UIRoot> Current();

    /// The child "Camera", which holds the screens. It is made if the object lacks one.
    Handle<SceneObject> camera() const { return screens; }
    float pixelsPerUnit() const { return pixelScale; }
    /// Screen points are in pixels from the bottom left corner.
    Vector3 ScreenToWorld(Vector2 point) const;
    Vector2 WorldToScreen(Vector3 point) const;

    /// The object that a touch at the screen point goes to. If there is one, the touch isn't for the world.
    /// An object that is `held` keeps its finger unless another one covers it there.
    Handle<SceneObject> HitAt(Vector2 point, const SceneObject* held = nullptr);
    /// The object below the mouse.
    Handle<SceneObject> Hovered();
    /// Applies all anchors and layouts at once, and returns where everything lies.
    const WidgetTree& LayOut();
    /// What the last frame shows.
    const DrawList& drawList() const { return list; }

private:
    void onCreate() override;
    void onEnable() override;
    void onFrame() override;
    void onDisable() override;
    bool needsFrames() const override { return true; }

    void FitScreen();
    void DrawFrame();

    Handle<SceneObject> screens;
    Vector2 screenSize;
    float pixelScale = 1;
    WidgetTree tree;
    DrawList list;
    PointerRouter router;
    std::optional<Vector2> drawnHover; // where the mouse was in the last frame, and on what
    Handle<SceneObject> drawnHovered;
    Event<>::Listener drawing;
    Event<>::Listener retranslating;
};

} // namespace Engine
