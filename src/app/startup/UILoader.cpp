/*
 * Moves the start-up's loading bar and changes the hint below it. Callers report a stage and their
 * progress within it to the static SetStage, which maps both to a position on the whole bar. The
 * hints run in a routine of their own, from the start of the component.
 */
#include "app/startup/UILoader.h"

#include "app/match/lobby/UILoadingScreen.h"
#include "engine/core/Pick.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

#include <array>

namespace GameCore {
namespace {

constexpr Engine::Seconds HintPeriod{5};

// The part of the bar that a stage covers. With a length of 0 the bar stands at the start,
// whatever the progress.
struct BarRange {
    float start;
    float length = 0;
};

/// By stage.
constexpr std::array<BarRange, 9> BarRanges{
    {{0}, {0.02f}, {0.1f}, {0.12f}, {0.15f, 0.25f}, {0.75f, 0.2f}, {0.4f, 0.35f}, {0.95f}, {1}}};

} // namespace

const Engine::FieldTable UILoader::fields = Engine::Describe<UILoader>("UILoader")
                                                .Field("progres", &UILoader::progres)
                                                .Field("gradient", &UILoader::gradient)
                                                .Field("hintField", &UILoader::hintField);

void UILoader::SetStage(Stages stage, float progress) {
    const auto index = static_cast<std::size_t>(stage);
    if (index >= BarRanges.size() || !Instance()) return;
    const auto [start, length] = BarRanges[index];
    // Half of LoadingPopupsPrefabs gives 0.4 + 0.35 * 0.5 = 0.575.
    Instance()->SetProgress(start + length * progress);
}

void UILoader::onStart() { Engine::Start(this, ChangeHints()); }

Engine::Routine UILoader::ChangeHints() {
    while (true) {
        ChangeHint();
        co_yield HintPeriod;
    }
}

void UILoader::ChangeHint() {
    const std::vector<std::string> hints = UI::UILoadingScreen::Hints();
    if (!hints.empty()) hintField->term(Engine::Pick(random, hints));
}

void UILoader::SetProgress(float value) {
    progres->fillAmount = value;
    Engine::Transform& edge = gradient->transform();
    // On a bar 400 wide, a value of 0.5 puts the edge at x = 200.
    edge.localPosition({value * progres->width(), edge.localPosition().y, 0});
}

} // namespace GameCore
