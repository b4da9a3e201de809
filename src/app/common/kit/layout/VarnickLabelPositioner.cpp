/*
 * Stores the object's first position, then aligns the label by its height each time the label
 * reports a new size. The text setter therefore only passes the text on.
 */
#include "app/common/kit/layout/VarnickLabelPositioner.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace Varnick::Tools {

const Engine::FieldTable VarnickLabelPositioner::fields =
    Engine::Describe<VarnickLabelPositioner>("VarnickLabelPositioner")
        .Requires(Engine::TextLabel::fields)
        .Field("maxWidth", &VarnickLabelPositioner::maxWidth);

void VarnickLabelPositioner::onCreate() {
    startPos = transform().localPosition();
    label().overflow(Engine::Overflow::ResizeFreely);
    label().maxWidth(float(maxWidth));
    label().onResized.Add(this, &VarnickLabelPositioner::LayOut);
    LayOut();
}

const std::string& VarnickLabelPositioner::text() const { return label().text(); }

void VarnickLabelPositioner::text(std::string v) { label().text(std::move(v)); }

void VarnickLabelPositioner::LayOut() {
    // With a font size of 20, a label counts as long from a height of 60.
    const bool isLong = label().height() >= 3 * label().fontSize();
    label().pivot = isLong ? Engine::Pivot::Left : Engine::Pivot::Center;
    // At a `maxWidth` of 100 the left edge goes 50 to the left, which keeps a full-width block
    // centred. Starting from `startPos` stops repeated calls from adding up.
    transform().localPosition(startPos - Engine::Vector3{isLong ? float(maxWidth) / 2 : 0, 0, 0});
}

Engine::TextLabel& VarnickLabelPositioner::label() const { return *object()->Get<Engine::TextLabel>(); }

} // namespace Varnick::Tools
