/*
 * Each frame, puts the object's local x back to 0 and keeps the y and z that other code gave it.
 */
#include "app/common/kit/layout/UISliderhelper.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable UISliderhelper::fields = Engine::Describe<UISliderhelper>("UISliderhelper");

void UISliderhelper::onFrame() {
    const Engine::Vector3 at = transform().localPosition();
    if (at.x != 0) transform().localPosition({0, at.y, at.z});
}

} // namespace GameCore::UI
