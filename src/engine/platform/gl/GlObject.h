#pragma once

#include <GLES3/gl3.h>

namespace Engine::Gl {

/// Owns the name of a GL object. Like everything in `Gl`, it must not outlive its context.
template <void (*Generate)(GLsizei, GLuint*), void (*Delete)(GLsizei, const GLuint*)>
class Object {
public:
    Object() { Generate(1, &name); }
    ~Object() { Delete(1, &name); }
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    operator GLuint() const { return name; }

private:
    GLuint name = 0;
};

using Buffer = Object<glGenBuffers, glDeleteBuffers>;
using Framebuffer = Object<glGenFramebuffers, glDeleteFramebuffers>;
using Renderbuffer = Object<glGenRenderbuffers, glDeleteRenderbuffers>;
using VertexArray = Object<glGenVertexArrays, glDeleteVertexArrays>;

} // namespace Engine::Gl
