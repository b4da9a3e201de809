#pragma once

#include "engine/platform/gl/VertexBuffer.h"
#include "engine/scene/rendering/WorldDrawList.h"

#include <span>

namespace Engine {

/// The triangles of one shape, clockwise from outside, with a normal per face.
class ShapeMesh {
public:
    explicit ShapeMesh(Shape shape);

    void Draw(std::span<const SolidInstance> solids) const;

private:
    Gl::VertexArray array;
    Gl::VertexBuffer vertices;
    Gl::VertexBuffer instances;
    GLsizei vertexCount;
};

} // namespace Engine
