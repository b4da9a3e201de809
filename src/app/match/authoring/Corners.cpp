#include "app/match/authoring/Corners.h"

#include "engine/scene/Stage.h"
#include "engine/scene/physics/CapsuleController.h"

namespace GameCore {

using Engine::Vector3;

std::vector<Vector3> Corners::Find(const Engine::WalkMap& paths, int area) {
    const auto figure = Engine::Stage::Current().root()->Create("Figure")->Add<Engine::CapsuleController>();
    figure->object()->layer(Engine::Layers::Number("Character"));

    constexpr int fineness = 4;
    const Engine::GridLayout& nodes = paths.graph().layout();
    const Engine::GridLayout cells{
        nodes.width * fineness, nodes.depth * fineness, nodes.nodeSize / fineness, nodes.left, nodes.bottom};
    std::vector<bool> isFound(static_cast<std::size_t>(cells.nodeCount()));
    std::vector<Vector3> found;

    const auto walk = [&](Vector3 from, float distance) {
        for (const auto [x, z] : Engine::GridSteps) {
            figure->transform().position(from);
            figure->Move(Vector3{static_cast<float>(x), 0, static_cast<float>(z)} * distance);
            const Vector3 place = figure->transform().position();
            const int node = nodes.NodeAt(place);
            if (node < 0 || paths.area(node) == area) continue;
            const int cell = cells.NodeAt(place);
            if (!isFound[cell]) found.push_back(place);
            isFound[cell] = true;
        }
    };
    for (int node = 0; node < nodes.nodeCount(); ++node) {
        const Vector3 center = nodes.ToScene(nodes.Center(node), paths.graph().nodes()[node].height);
        if (paths.area(node) == area) walk(center, nodes.nodeSize);
    }
    for (std::size_t i = 0; i < found.size(); ++i) walk(found[i], cells.nodeSize);
    figure->object()->Destroy();
    return found;
}

} // namespace GameCore
