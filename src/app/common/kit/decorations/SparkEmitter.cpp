/*
 * Throws pooled widgets outwards in random directions and switches each off when its lifetime is
 * over. Each frame emits what the rate has made due, moves all sparks, the new ones included, and
 * then forgets those whose object is inactive. Other components can call Emit directly for a burst
 * on top of the rate.
 */
#include "app/common/kit/decorations/SparkEmitter.h"

#include "app/common/kit/SimpleObjectPool.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"

#include <cmath>

namespace Varnick::Tools {

// clang-format off
const Engine::FieldTable SparkEmitter::fields = Engine::Describe<SparkEmitter>("SparkEmitter")
    .Requires(SimpleObjectPool::fields)
    .Field("rate", &SparkEmitter::rate)
    .Field("lifetime", &SparkEmitter::lifetime)
    .Field("distance", &SparkEmitter::distance);
// clang-format on

void SparkEmitter::Emit(int count) {
    const auto pool = object()->Get<SimpleObjectPool>();
    for (int i = 0; i < count; ++i) {
        const float angle = 2 * Engine::Mathf::Pi * float(random.NextDouble());
        const float length = Engine::Mathf::Lerp(distance.x, distance.y, float(random.NextDouble()));
        const Engine::Vector3 direction{std::cos(angle), std::sin(angle), 0};
        sparks.push_back({pool->GetObject()->Get<Engine::Widget>(), direction * length});
    }
}

void SparkEmitter::onFrame() {
    due += rate * clock().frameTime();
    Emit(Engine::Truncate(due));
    // At a rate of 30 and a frame of 0.05 seconds, 1.5 are due: one leaves now, and the half left
    // over makes it two in the next frame.
    due -= std::floor(due);

    for (Spark& spark : sparks) Move(spark);
    std::erase_if(sparks, [](const Spark& spark) { return !spark.widget->object()->active(); });
}

void SparkEmitter::Move(Spark& spark) const {
    spark.progress += clock().frameTime() / lifetime;
    const float rest = 1 - spark.progress;
    spark.widget->object()->active(rest > 0);
    spark.widget->alpha(rest);
    // Halfway through its life a spark has already covered 1 - 0.25 = 0.75 of its way.
    spark.widget->transform().localPosition(spark.goal * (1 - rest * rest));
}

} // namespace Varnick::Tools
