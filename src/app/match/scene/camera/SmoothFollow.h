#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore {

class MoveController;

/// Carries its object after a character. A damping is the share of the remaining way that a second covers.
class SmoothFollow final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Jumps to the target.
    void SetStartPosition();

    Engine::Handle<MoveController> target;
    float moveDamping = 5;
    float rotationDamping = 5;
    bool rotate = false; ///< also follows the character's heading

private:
    void onLateFrame() override;
};

} // namespace GameCore
