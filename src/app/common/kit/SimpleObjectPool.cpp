/*
 * Reuses inactive clones and makes a new one only when all are in use. A clone's active flag is
 * the sole record of whether it is taken.
 */
#include "app/common/kit/SimpleObjectPool.h"

#include "engine/scene/templates/Describe.h"

#include <algorithm>

namespace Varnick::Tools {

// clang-format off
const Engine::FieldTable SimpleObjectPool::fields = Engine::Describe<SimpleObjectPool>("SimpleObjectPool")
    .Optional("anchor", &SimpleObjectPool::anchor)
    .Field("templateObject", &SimpleObjectPool::templateObject);
// clang-format on

Engine::Handle<Engine::SceneObject> SimpleObjectPool::GetObject() {
    // Clones destroyed elsewhere leave empty handles, which must go before the search reads their
    // active flag.
    std::erase(listOfObjects, nullptr);
    const auto spare = std::ranges::find_if(listOfObjects, [](const auto& copy) { return !copy->active(); });
    const auto copy = spare != listOfObjects.end()
        ? *spare
        : listOfObjects.emplace_back(templateObject->Clone(anchor ? anchor : object()));
    // The placement is reset while the clone is still hidden, so it never appears where its last
    // user left it.
    copy->transform().ResetLocal();
    copy->active(true);
    return copy;
}

void SimpleObjectPool::onCreate() { templateObject->active(false); }

void SimpleObjectPool::onDisable() {
    for (const auto& copy : listOfObjects) {
        if (copy) copy->active(false);
    }
}

} // namespace Varnick::Tools
