#include "app/menus/workshop/DraggedItem.h"

#include "app/common/audio/AudioManager.h"
#include "app/menus/workshop/UIWorkShop_Machine.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/controls/DragObject.h"

#include <algorithm>

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable DraggedItem::fields = Engine::Describe<DraggedItem>("DraggedItem")
    .Field("dragSpr", &DraggedItem::dragSpr)
    .Field("machines", &DraggedItem::machines);
// clang-format on

void DraggedItem::Lift(const Engine::Image& icon, const Engine::DragObject& drag) {
    AudioManager::Play(AudioList::MenuItemDrag);
    transform().position(drag.fingerAt());
    dragSpr->sprite(icon.sprite());
}

Engine::Handle<UIWorkShop_Machine> DraggedItem::Drop(const Engine::DragObject& drag) {
    dragSpr->sprite({});
    const auto found = std::ranges::find_if(
        machines, [&](const auto& machine) { return machine->Accepts(drag.fingerAt()); });
    return found == machines.end() ? nullptr : *found;
}

} // namespace GameCore::UI
