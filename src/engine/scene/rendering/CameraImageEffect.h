#pragma once

#include "engine/scene/SceneObject.h"

#include <map>
#include <string>
#include <string_view>

namespace Engine {

/// How a picture is drawn anew: a fragment shader, which reads the sampler `picture` at `source` and writes
/// `pixel`, and the values of its uniform numbers.
struct ImageMaterial {
    std::string shader;
    std::map<std::string, float> numbers{};
};

/// The resource path of a .glsl file.
void ParseField(std::string_view text, ImageMaterial& value);

/// Passes each picture of the camera on its object through a material.
class CameraImageEffect : public Component {
public:
    static const FieldTable fields;

    /// What the next picture is drawn with.
    virtual const ImageMaterial& material() { return mat; }

    ImageMaterial mat;

private:
    bool needsFrames() const override { return false; }
};

class BrightnessEffect final : public CameraImageEffect {
public:
    static const FieldTable fields;

    BrightnessEffect();

    const ImageMaterial& material() override;

    void SetBrightness(float v) { _Brightness = v; }
    void SetContrast(float v) { _Contrast = v; }

private:
    float _Brightness = 1; // multiplies the picture
    float _Contrast = 1;   // scales its distance from middle grey
};

} // namespace Engine
