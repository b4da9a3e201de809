/*
 * Sets the scale of two widgets from the screen's proportion in every frame, so a resized screen
 * needs no event of its own.
 */
#include "app/menus/character/UICharacterSelection_DesignCorrection.h"

#include "app/common/kit/layout/VarnickComonTool.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

constexpr float minProportion = 1.766f;
constexpr float customProportion = 1; // where the scale is `customScale`
constexpr float customScale = 0.56f;

} // namespace

const Engine::FieldTable UICharacterSelection_DesignCorrection::fields =
    Engine::Describe<UICharacterSelection_DesignCorrection>("UICharacterSelection_DesignCorrection")
        .Field("wgtBottomLine", &UICharacterSelection_DesignCorrection::wgtBottomLine)
        .Field("wgtStart", &UICharacterSelection_DesignCorrection::wgtStart);

void UICharacterSelection_DesignCorrection::onFrame() {
    const float missing = std::max(minProportion - Varnick::Tools::VarnickComonTool::screenProportion(), 0.f);
    // The scale falls in a straight line from 1 at 1.766 to 0.56 at 1. At 1.383 `missing` is
    // 0.383, half of the 0.766 between them, which gives 0.78. Wider screens have nothing missing
    // and keep 1.
    const float scale = 1 - (1 - customScale) * missing / (minProportion - customProportion);
    for (const auto& widget : {wgtBottomLine, wgtStart})
        widget->transform().localScale(Engine::Vector3::One * scale);
}

} // namespace GameCore::UI
