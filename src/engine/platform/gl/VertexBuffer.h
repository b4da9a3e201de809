#pragma once

#include "engine/platform/gl/GlObject.h"

#include <initializer_list>
#include <span>

namespace Engine::Gl {

/// Feeds consecutive shader inputs from records that consist of floats only.
class VertexBuffer {
public:
    enum class Step { PerVertex, PerInstance };

    /// `widths` are the numbers of floats of the inputs of `array`, from `firstLocation` on.
    VertexBuffer(
        const VertexArray& array, Step step, GLuint firstLocation, std::initializer_list<GLint> widths);

    /// Replaces the content by a contiguous range of records.
    void Upload(const auto& records) const { UploadBytes(std::as_bytes(std::span(records))); }

private:
    void UploadBytes(std::span<const std::byte> bytes) const;

    Buffer buffer;
};

} // namespace Engine::Gl
