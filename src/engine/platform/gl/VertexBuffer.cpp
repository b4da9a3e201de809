#include "engine/platform/gl/VertexBuffer.h"

#include <cstdint>
#include <numeric>

namespace Engine::Gl {

VertexBuffer::VertexBuffer(
    const VertexArray& array, Step step, GLuint firstLocation, std::initializer_list<GLint> widths) {
    constexpr GLsizei FloatSize = sizeof(float);
    const GLsizei stride = std::reduce(widths.begin(), widths.end()) * FloatSize;
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);

    GLuint location = firstLocation;
    std::intptr_t offset = 0;
    for (const GLint width : widths) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location, width, GL_FLOAT, GL_FALSE, stride, reinterpret_cast<void*>(offset));
        glVertexAttribDivisor(location++, step == Step::PerInstance ? 1 : 0);
        offset += width * FloatSize;
    }
}

void VertexBuffer::UploadBytes(std::span<const std::byte> bytes) const {
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, std::ssize(bytes), bytes.data(), GL_DYNAMIC_DRAW);
}

} // namespace Engine::Gl
