#include "engine/widgets/Panel.h"

#include "engine/scene/templates/Describe.h"

namespace Engine {

// clang-format off
const FieldTable Panel::fields = Describe<Panel>("Panel")
    .Extends(Widget::fields)
    .Field("clips", &Panel::clips)
    .Field("clipOffset", &Panel::clipOffset);
// clang-format on

} // namespace Engine
