#pragma once

#include "engine/core/math/Bounds.h"

#include <optional>

namespace Engine {
class Collider;
}

namespace GameCore {

/// The nodes under a collider, on the path graph of the scene.
class BlockedArea {
public:
    void Block(const Engine::Collider& collider);
    /// Does nothing before `Block`.
    void Free() const;

private:
    std::optional<Engine::Bounds> area;
};

} // namespace GameCore
