/*
 * Once, at the start, converts the covered margins of the screen from pixels to the widget's units
 * and insets the widget's four edges by them.
 */
#include "app/common/kit/layout/UpdateContainerSize.h"

#include "engine/scene/Input.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/UIRoot.h"

namespace GameCore::UI {

const Engine::FieldTable UpdateContainerSize::fields =
    Engine::Describe<UpdateContainerSize>("UpdateContainerSize").Requires(Engine::Widget::fields);

void UpdateContainerSize::onStart() {
    const auto widget = object()->Get<Engine::Widget>();
    // The layout has to run first, because the scale below is taken from the widget's laid-out
    // size.
    Engine::UIRoot::Current()->LayOut();
    const Engine::Input& input = Engine::Input::Current();
    // A widget 1920 units wide on a screen of 960 pixels gives 2, so a covered strip of 40 pixels
    // becomes 80 units.
    const Engine::Vector2 unitsPerPixel{
        widget->width() / input.screenSize.x, widget->height() / input.screenSize.y};
    const Engine::Vector2 low = Engine::Vector2::Scale(input.coveredLow, unitsPerPixel);
    const Engine::Vector2 high = Engine::Vector2::Scale(input.coveredHigh, unitsPerPixel);
    widget->anchors = {
        Engine::Anchor{0, low.x},
        Engine::Anchor{1, -high.x},
        Engine::Anchor{0, low.y},
        Engine::Anchor{1, -high.y}};
}

} // namespace GameCore::UI
