/*
 * Converts the object's scene position into a map point each time it is asked for.
 */
#include "app/match/effects/AnchorPoint.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable AnchorPoint::fields = Engine::Describe<AnchorPoint>("AnchorPoint");

Tools::Point AnchorPoint::position() const { return Tools::Point::FromScene(transform().position()); }

} // namespace GameCore
