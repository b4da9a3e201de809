#include "app/match/hud/actions/DropView.h"

#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable DropView::fields = Engine::Describe<DropView>("DropView")
    .Field("item", &DropView::item);
// clang-format on

void DropView::Init() {
    object()->active(true);
    enabled(true);
}

} // namespace GameCore::UI
