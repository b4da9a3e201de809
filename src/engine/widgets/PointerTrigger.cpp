/*
 * Makes the component known to templates, without fields, and asks for a TouchArea on its object
 * when it is created.
 */
#include "engine/widgets/PointerTrigger.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/input/TouchArea.h"

namespace Engine {

const FieldTable PointerTrigger::fields = Describe<PointerTrigger>("PointerTrigger");

void PointerTrigger::onCreate() { TouchArea::Require(*object()); }

} // namespace Engine
