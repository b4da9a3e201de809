/*
 * Ties the widget tree to the screen, the input and the frame. Each frame, onFrame fits the root
 * to the screen and routes the input; DrawFrame, called through `preparingToDraw`, lays out the
 * tree and fills the draw list. Both work on the one `tree`, which is gathered anew before use.
 * Its listeners exist only between onEnable and onDisable.
 */
#include "engine/widgets/UIRoot.h"

#include "engine/scene/Stage.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/localisation/Localisation.h"

namespace Engine {
namespace {

Handle<UIRoot> currentRoot;

void RetranslateLabels() {
    // Inactive labels are included, so that a hidden screen has the right language when it is
    // shown.
    for (const auto& label : Stage::Current().root()->FindAll<TextLabel>(Inactive::Include))
        label->Retranslate();
}

} // namespace

const FieldTable UIRoot::fields = Describe<UIRoot>("UIRoot");

Handle<UIRoot> UIRoot::Current() { return currentRoot; }

void UIRoot::onCreate() {
    screens = object()->FindPath("Camera", Inactive::Include);
    if (!screens) screens = object()->Create("Camera");
}

void UIRoot::onEnable() {
    currentRoot = this;
    // Sets the size and scale at once, so that they are usable before the first onFrame.
    FitScreen();
    drawing = Stage::Current().preparingToDraw.Add([this] { DrawFrame(); });
    retranslating = Localisation::retranslating().Add(RetranslateLabels);
}

void UIRoot::onDisable() {
    // Another root may have been enabled in the meantime; its entry must stay.
    if (currentRoot.get() == this) currentRoot = nullptr;
    // The listener captures `this`, so it must not outlive the time in which the root is enabled.
    Stage::Current().preparingToDraw.Remove(drawing);
    Localisation::retranslating().Remove(retranslating);
}

void UIRoot::onFrame() {
    FitScreen();
    router.Route(*this, Input::Current());
}

// The smaller ratio makes the design area fit on both sides. At 1280x960 the ratios are 0.667 and
// 0.889, so the root becomes 1920x1440 units. A screen without width or height, which would lead
// to a division by zero, leaves the last fit in place.
void UIRoot::FitScreen() {
    const Vector2 pixels = Input::Current().screenSize;
    if (pixels == screenSize || pixels.x <= 0 || pixels.y <= 0) return;
    screenSize = pixels;
    pixelScale = std::min(pixels.x / DesignSize.x, pixels.y / DesignSize.y);
    size(pixels / pixelScale);
    // Needs the width just set: the scale turns half of it into WorldHalfWidth.
    transform().localScale(Vector3::One * (2 * WorldHalfWidth / width()));
}

// Moves the origin from the corner to the centre. At 1920x1080 the pixel (0, 0) becomes (-960,
// -540) units. WorldToScreen reverses these steps and drops the depth.
Vector3 UIRoot::ScreenToWorld(Vector2 point) const {
    const Vector2 units = (point - screenSize / 2) / pixelScale;
    return transform().TransformPoint({units.x, units.y, 0});
}

Vector2 UIRoot::WorldToScreen(Vector3 point) const {
    const Vector3 units = transform().InverseTransformPoint(point);
    return Vector2{units.x, units.y} * pixelScale + screenSize / 2;
}

Handle<SceneObject> UIRoot::HitAt(Vector2 point, const SceneObject* held) {
    // Objects may have come or gone since the last frame, so the list is made anew. Sizes and
    // positions are taken as they are, without a layout.
    tree.Gather(*object());
    tree.Project(screenSize, pixelScale);
    return tree.HitAt(point, held);
}

// For an unmoved mouse the answer is the one from the last drawing, even if objects have changed
// since. Any other position is searched for at once.
Handle<SceneObject> UIRoot::Hovered() {
    const std::optional<Vector2> hover = Input::Current().hover();
    if (hover == drawnHover) return drawnHovered; // spares a mouse at rest a search in every frame
    return hover ? HitAt(*hover) : nullptr;
}

const WidgetTree& UIRoot::LayOut() {
    tree.Gather(*object());
    tree.LayOut();
    // Has to follow the layout, as it turns the final positions into screen coordinates.
    tree.Project(screenSize, pixelScale);
    return tree;
}

void UIRoot::DrawFrame() {
    LayOut();
    // Uses the tree while it is freshly laid out, and keeps the position with the result so that
    // Hovered can tell whether it still applies.
    drawnHover = Input::Current().hover();
    drawnHovered = drawnHover ? tree.HitAt(*drawnHover) : nullptr;

    list.screenSize = screenSize;
    tree.Draw(list, pixelScale);
    // If the atlas ran full, it is emptied and the frame is drawn once more. WidgetTree::Draw
    // clears the quads and pictures first, so nothing appears twice.
    if (!list.atlas.overflowed()) return;
    list.atlas.Clear();
    tree.Draw(list, pixelScale);
}

} // namespace Engine
