/*
 * Builds one big scene from a template, as a load for tests of drawing. The 5,000 solids are 3,500
 * boxes and 500 each of cylinders, cones and spheres.
 */
#pragma once

#include "engine/scene/templates/Template.h"

namespace Engine {

/// 5,000 static solids on 70 by 70 units, 49 lamps and 5 figures with limbs tagged "Limb", under the camera
/// of a match.
inline Handle<SceneObject> MakeLargeMap() {
    // The raw string needs its own delimiter because the expressions contain a bracket followed by
    // a quote. The lamps form a 7 by 7 grid: i = 9 gives x = 2 * 10 - 30 = -10 and z = 1 * 10 - 30
    // = -20.
    return Template::Parse(R"xml(
        <Object>
          <Define name="Scatter"><Object at="$(random(-35, 35)) 0.5 $(random(-35, 35))" turn="0 $(random(0, 90)) 0"/></Define>
          <Camera at="-46 57 46" turn="41 135 0" fieldOfView="10.8"/>
          <Atmosphere fogStart="10" fogEnd="30" mist="0.3"/>
          <Light kind="directional" turn="50 20 0"/>
          <Quad size="70" shadows="off"/>
          <Repeat count="3500"><Scatter with="Box" size="0.7"/></Repeat>
          <Repeat count="500"><Scatter with="Cylinder" size="0.5"/><Scatter with="Cone"/><Scatter with="Sphere" size="0.5"/></Repeat>
          <Repeat count="49"><Light at="$(i % 7 * 10 - 30) 3 $(floor(i / 7) * 10 - 30)" with="SpriteRenderer"/></Repeat>
          <Repeat count="5">
            <Object at="$i 1 0">
              <Repeat count="6"><Box tag="Limb" size="0.2"><Box at="0 -0.3 0" size="0.2"><Sphere size="0.2"/></Box></Box></Repeat>
            </Object>
          </Repeat>
        </Object>)xml")
        .Instantiate();
}

} // namespace Engine
