#pragma once

#include "engine/platform/Bitmap.h"
#include "engine/platform/gl/Texture.h"

namespace Engine {

/// The picture that the world is drawn into, with its depth buffer.
class WorldTarget {
public:
    /// 0 samples turn multisampling off.
    WorldTarget(PixelSize pixels, int sampleCount);

    /// Binds the framebuffer and its viewport, and clears it.
    void Begin(Color background) const;
    /// Returns the finished picture.
    const Gl::Texture& Resolve() const;

    const PixelSize size;

private:
    void Attach(const Gl::Renderbuffer& buffer, GLenum attachment, GLenum format) const;

    int samples;
    Gl::Texture picture;
    Gl::Renderbuffer depth;
    Gl::Renderbuffer multisampledColor;
    Gl::Framebuffer resolved;
    Gl::Framebuffer multisampled;
};

} // namespace Engine
