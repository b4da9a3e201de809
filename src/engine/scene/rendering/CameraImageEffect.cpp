/*
 * Supplies the materials of effects that redraw a camera's picture. The base effect reads its
 * shader from a file named in a field, while BrightnessEffect brings its own and passes its two
 * numbers along whenever its material is requested.
 */
#include "engine/scene/rendering/CameraImageEffect.h"

#include "engine/core/Resources.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/templates/Describe.h"

namespace Engine {
namespace {

// Contrast spreads colours around middle grey: with brightness 1.2 and contrast 1.5, 0.6 becomes
// 0.72 and then 0.83.
constexpr const char* BrightnessShader = R"(
in vec2 source;
uniform sampler2D picture;
uniform float _Brightness, _Contrast;
out vec4 pixel;

void main() {
    vec3 color = texture(picture, source).rgb * _Brightness;
    pixel = vec4((color - 0.5) * _Contrast + 0.5, 1.0);
}
)";

} // namespace

void ParseField(std::string_view text, ImageMaterial& value) {
    const auto shader = Resources::Load(text, ".glsl");
    if (!shader) ThrowExpected("a .glsl file", text);
    // Replaces the whole material, not just its shader.
    value = {*shader};
}

const FieldTable CameraImageEffect::fields = Describe<CameraImageEffect>("CameraImageEffect")
                                                 .Requires(Camera::fields)
                                                 .Field("mat", &CameraImageEffect::mat);

const FieldTable BrightnessEffect::fields = Describe<BrightnessEffect>("BrightnessEffect")
                                                .Extends(CameraImageEffect::fields)
                                                .Field("brightness", &BrightnessEffect::_Brightness)
                                                .Field("contrast", &BrightnessEffect::_Contrast);

BrightnessEffect::BrightnessEffect() { mat.shader = BrightnessShader; }

const ImageMaterial& BrightnessEffect::material() {
    // Refilled on each call, so that changed values take effect. The names must match the shader's
    // uniforms.
    mat.numbers = {{"_Brightness", _Brightness}, {"_Contrast", _Contrast}};
    return mat;
}

} // namespace Engine
