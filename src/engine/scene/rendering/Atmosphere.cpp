/*
 * Binds the names of the atmosphere's settings to the members that it inherits from Air. A setting
 * added to Air needs its own entry here before the table knows it.
 */
#include "engine/scene/rendering/Atmosphere.h"

#include "engine/scene/templates/Describe.h"

namespace Engine {

const FieldTable Atmosphere::fields = Describe<Atmosphere>("Atmosphere")
                                          .Field("ambient", &Air::ambient)
                                          .Field("ambientIntensity", &Air::ambientIntensity)
                                          .Field("fog", &Air::fog)
                                          .Field("fogStart", &Air::fogStart)
                                          .Field("fogEnd", &Air::fogEnd)
                                          .Field("mist", &Air::mist);

} // namespace Engine
