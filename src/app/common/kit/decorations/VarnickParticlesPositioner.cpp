/*
 * Turns its object against its parent by as much as the parent has turned since enabling.
 */
#include "app/common/kit/decorations/VarnickParticlesPositioner.h"

#include "engine/scene/templates/Describe.h"

namespace Varnick::Tools {

const Engine::FieldTable VarnickParticlesPositioner::fields =
    Engine::Describe<VarnickParticlesPositioner>("VarnickParticlesPositioner");

void VarnickParticlesPositioner::onEnable() { lockAngle = transform().parent()->localEulerAngles(); }

void VarnickParticlesPositioner::onFrame() {
    // If the parent goes from 10 to 30 degrees, this goes from 10 to -10, and the sum stays 20.
    transform().localEulerAngles(lockAngle * 2 - transform().parent()->localEulerAngles());
}

} // namespace Varnick::Tools
