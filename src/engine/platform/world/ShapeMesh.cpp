/*
 * Builds the triangles of a shape from stacked cross sections and draws many instances of them in
 * one call. SectionsOf gives the outlines, and TrianglesOf closes the bottom and top and joins
 * neighbouring sections with side faces. Vertices aren't shared between faces, so each keeps its
 * own flat normal.
 */
#include "engine/platform/world/ShapeMesh.h"

#include "engine/core/math/Mathf.h"

#include <cmath>
#include <vector>

namespace Engine {
namespace {

struct MeshVertex {
    Vector3 position;
    Vector3 normal;
};

using Polygon = std::vector<Vector3>;

constexpr int RoundSides = 8;

/// Counterclockwise from above.
Polygon Circle(float radius, float height) {
    Polygon corners;
    for (int i = 0; i < RoundSides; ++i) {
        const float angle = 2 * Mathf::Pi * static_cast<float>(i) / RoundSides;
        corners.push_back({radius * std::cos(angle), height, radius * std::sin(angle)});
    }
    return corners;
}

/// Counterclockwise from above.
Polygon Square(float nearHeight, float farHeight) {
    return {
        {-0.5f, nearHeight, -0.5f},
        {0.5f, nearHeight, -0.5f},
        {0.5f, farHeight, 0.5f},
        {-0.5f, farHeight, 0.5f}};
}

/// The cross sections of a shape from the bottom up.
std::vector<Polygon> SectionsOf(Shape shape) {
    switch (shape) {
    case Shape::Box:
        return {Square(-0.5f, -0.5f), Square(0.5f, 0.5f)};
    case Shape::Cylinder:
        return {Circle(0.5f, -0.5f), Circle(0.5f, 0.5f)};
    case Shape::Cone:
        // The tip is a circle of radius 0, so that the cone has as many corners above as below;
        // AppendFace drops the triangles that collapse.
        return {Circle(0.5f, -0.5f), Circle(0, 0.5f)};
    case Shape::Sphere:
        return {Circle(0.24f, -0.5f), Circle(0.5f, -0.19f), Circle(0.5f, 0.19f), Circle(0.24f, 0.5f)};
    case Shape::Wedge:
        return {Square(-0.5f, -0.5f), Square(-0.5f, 0.5f)};
    case Shape::Quad:
        break;
    }
    // A single section is both bottom and top, which makes a quad visible from both sides.
    return {Square(0, 0)};
}

/// Appends a convex face that is clockwise from outside, without its degenerate triangles.
void AppendFace(std::vector<MeshVertex>& mesh, const Polygon& face) {
    // Fans out from the first corner: four corners give two triangles.
    for (std::size_t i = 2; i < face.size(); ++i) {
        const Vector3 normal = Vector3::Cross(face[i - 1] - face[0], face[i] - face[0]).Normalized();
        // Coinciding corners give a zero normal. The near side of a wedge has no height and
        // vanishes entirely.
        if (normal != Vector3{})
            mesh.insert(mesh.end(), {{face[0], normal}, {face[i - 1], normal}, {face[i], normal}});
    }
}

std::vector<MeshVertex> TrianglesOf(Shape shape) {
    const std::vector<Polygon> sections = SectionsOf(shape);
    std::vector<MeshVertex> mesh;
    AppendFace(mesh, sections.front());
    // The outline is clockwise only from below, so the top has to be reversed.
    AppendFace(mesh, {sections.back().rbegin(), sections.back().rend()});
    for (std::size_t level = 1; level < sections.size(); ++level) {
        const Polygon& lower = sections[level - 1];
        const Polygon& upper = sections[level];
        // Corners are paired by index, so all sections of a shape need the same number.
        for (std::size_t i = 0; i < lower.size(); ++i) {
            const std::size_t next = (i + 1) % lower.size();
            AppendFace(mesh, {lower[i], upper[i], upper[next], lower[next]});
        }
    }
    return mesh;
}

} // namespace

// The instance attributes start at location 2: four columns of the matrix, two colours, and a pair
// for glow and grain. They must match SolidInstance and the locations in the shaders.
ShapeMesh::ShapeMesh(Shape shape)
    : vertices(array, Gl::VertexBuffer::Step::PerVertex, 0, {3, 3}),
      instances(array, Gl::VertexBuffer::Step::PerInstance, 2, {3, 3, 3, 3, 4, 4, 2}) {
    const std::vector<MeshVertex> mesh = TrianglesOf(shape);
    vertices.Upload(mesh);
    vertexCount = static_cast<GLsizei>(mesh.size());
}

void ShapeMesh::Draw(std::span<const SolidInstance> solids) const {
    if (solids.empty()) return;
    instances.Upload(solids);
    glBindVertexArray(array);
    glDrawArraysInstanced(GL_TRIANGLES, 0, vertexCount, static_cast<GLsizei>(solids.size()));
}

} // namespace Engine
