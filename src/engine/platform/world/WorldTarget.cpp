/*
 * Holds the offscreen picture in one of two arrangements. With samples, drawing goes to
 * multisampled buffers and Resolve averages them into the texture; without, drawing goes straight
 * to the texture. Begin has to come before the drawing, and Resolve after it.
 */
#include "engine/platform/world/WorldTarget.h"

namespace Engine {

WorldTarget::WorldTarget(PixelSize pixels, int sampleCount) : size(pixels), samples(sampleCount) {
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.width, size.height);
    glBindFramebuffer(GL_FRAMEBUFFER, resolved);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
    if (samples > 0) {
        glBindFramebuffer(GL_FRAMEBUFFER, multisampled);
        Attach(multisampledColor, GL_COLOR_ATTACHMENT0, GL_RGBA8);
    }
    // The depth buffer joins the framebuffer bound last, which is the one that Begin will choose:
    // `multisampled` with samples, `resolved` without.
    Attach(depth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24);
}

void WorldTarget::Begin(Color background) const {
    glBindFramebuffer(GL_FRAMEBUFFER, samples > 0 ? multisampled : resolved);
    glViewport(0, 0, size.width, size.height);
    glClearColor(background.r, background.g, background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

const Gl::Texture& WorldTarget::Resolve() const {
    if (samples > 0) {
        const auto [width, height] = size;
        // Only the draw binding changes. The blit reads from the framebuffer that Begin bound, so
        // nothing may bind another one for reading in between.
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resolved);
        glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    return picture;
}

void WorldTarget::Attach(const Gl::Renderbuffer& buffer, GLenum attachment, GLenum format) const {
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.width, size.height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
}

} // namespace Engine
