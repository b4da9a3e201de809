#pragma once

#include "engine/platform/gl/GlObject.h"

namespace Engine::Gl {

/// A texture with linear filtering. It is bound to unit 0 once constructed, ready for `glTexImage2D`.
class Texture {
public:
    explicit Texture(GLenum kind = GL_TEXTURE_2D, GLint wrap = GL_CLAMP_TO_EDGE);

    /// Also makes the unit the active one.
    void Bind(GLuint unit = 0) const;
    operator GLuint() const { return name; }

private:
    Object<glGenTextures, glDeleteTextures> name;
    GLenum target;
};

} // namespace Engine::Gl
