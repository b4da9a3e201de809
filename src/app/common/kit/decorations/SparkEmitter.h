#pragma once

#include "engine/core/Random.h"
#include "engine/core/math/Vector2.h"
#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Widget;
}

namespace Varnick::Tools {

/// Particles among the widgets: the objects of the SimpleObjectPool beside it fly outwards, slow down and
/// fade.
class SparkEmitter final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Emit(int count);

    float rate = 0; ///< sparks per second

private:
    struct Spark {
        Engine::Handle<Engine::Widget> widget;
        Engine::Vector3 goal;
        float progress = 0;
    };

    void onFrame() override;
    void onDisable() override { sparks.clear(); }

    void Move(Spark& spark) const;

    float lifetime = 1;
    Engine::Vector2 distance; // the least and the greatest

    std::vector<Spark> sparks;
    Engine::Random random{0};
    float due = 0; // sparks, with the fraction that earlier frames left over
};

} // namespace Varnick::Tools
