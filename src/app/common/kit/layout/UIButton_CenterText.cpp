/*
 * Shifts its object left by half the width of the text, at creation and whenever the text is
 * resized.
 */
#include "app/common/kit/layout/UIButton_CenterText.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIButton_CenterText::fields = Engine::Describe<UIButton_CenterText>("UIButton_CenterText")
    .Field("text", &UIButton_CenterText::text)
    .Field("offsetX", &UIButton_CenterText::offsetX);
// clang-format on

void UIButton_CenterText::onCreate() {
    text->onResized.Add(this, &UIButton_CenterText::UpdateBtn);
    UpdateBtn();
}

// With offsetX at 210, a text 100 wide puts the content at 160.
void UIButton_CenterText::UpdateBtn() { transform().localPosition({offsetX - text->width() / 2, 0, 0}); }

} // namespace GameCore::UI
