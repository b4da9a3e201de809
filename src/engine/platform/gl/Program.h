#pragma once

#include "engine/core/math/Vector2.h"
#include "engine/core/math/Vector3.h"

#include <GLES3/gl3.h>
#include <string_view>

namespace Engine::Gl {

/// A pair of GLSL ES 3.00 shaders, written without the version line; floats have high precision.
class Program {
public:
    /// Throws a std::runtime_error with the compiler's messages.
    Program(std::string_view vertexShader, std::string_view fragmentShader);
    ~Program() { glDeleteProgram(name); }
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    void Use() const { glUseProgram(name); }

    // Uniforms are set while the program is in use.
    GLint Location(const char* uniform) const { return glGetUniformLocation(name, uniform); }
    void Set(const char* uniform, int value) const { glUniform1i(Location(uniform), value); }
    void Set(const char* uniform, float value) const { glUniform1f(Location(uniform), value); }
    void Set(const char* uniform, Vector2 v) const { glUniform2f(Location(uniform), v.x, v.y); }
    void Set(const char* uniform, Vector3 v) const { glUniform3f(Location(uniform), v.x, v.y, v.z); }

private:
    void Attach(GLenum stage, std::string_view source) const;

    GLuint name = glCreateProgram();
};

} // namespace Engine::Gl
