#include "engine/platform/gl/Program.h"

#include <stdexcept>
#include <string>

namespace Engine::Gl {
namespace {

void Require(
    GLuint object, GLenum status, decltype(glGetShaderiv) query, decltype(glGetShaderInfoLog) readLog) {
    GLint succeeded = GL_FALSE;
    query(object, status, &succeeded);
    if (succeeded) return;
    char log[2048] = "";
    readLog(object, sizeof log, nullptr, log);
    throw std::runtime_error(std::string("A shader was refused: ") + log);
}

} // namespace

Program::Program(std::string_view vertexShader, std::string_view fragmentShader) {
    Attach(GL_VERTEX_SHADER, vertexShader);
    Attach(GL_FRAGMENT_SHADER, fragmentShader);
    glLinkProgram(name);
    Require(name, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);
}

void Program::Attach(GLenum stage, std::string_view source) const {
    const std::string text = "#version 300 es\nprecision highp float;\n" + std::string(source);
    const char* const start = text.c_str();
    const GLuint shader = glCreateShader(stage);
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    glAttachShader(name, shader);
    glDeleteShader(shader); // takes effect when the program is deleted
    Require(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
}

} // namespace Engine::Gl
