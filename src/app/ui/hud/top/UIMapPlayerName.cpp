/*
 * Takes a name bubble from a pool, ties it to a name and a target, and gives it to the caller.
 * Nothing here puts it back into the pool.
 */
#include "app/ui/hud/top/UIMapPlayerName.h"

#include "app/ui/framework/NameBubble.h"
#include "app/ui/kit/SimpleObjectPool.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIMapPlayerName::fields = Engine::Describe<UIMapPlayerName>("UIMapPlayerName")
    .Field("pool", &UIMapPlayerName::pool);
// clang-format on

Engine::Handle<NameBubble>
UIMapPlayerName::InitName(std::string name, const Engine::Handle<Engine::SceneObject>& target) {
    const auto tag = pool->GetObject()->Get<NameBubble>();
    // A pooled bubble may have served another target before, so both values are set on each use.
    tag->InitBubble(std::move(name), target);
    return tag;
}

} // namespace GameCore::UI
