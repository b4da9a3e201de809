/*
 * Takes an object from the pool, sets up its `NameBubble` with the name and the scene object it
 * belongs to, and returns the handle, through which the caller can go on changing the tag.
 */
#include "app/match/hud/top/UIMapPlayerName.h"

#include "app/common/kit/NameBubble.h"
#include "app/common/kit/SimpleObjectPool.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIMapPlayerName::fields = Engine::Describe<UIMapPlayerName>("UIMapPlayerName")
    .Field("pool", &UIMapPlayerName::pool);
// clang-format on

Engine::Handle<NameBubble>
UIMapPlayerName::InitName(std::string name, const Engine::Handle<Engine::SceneObject>& target) {
    const auto tag = pool->GetObject()->Get<NameBubble>();
    tag->InitBubble(std::move(name), target);
    return tag;
}

} // namespace GameCore::UI
