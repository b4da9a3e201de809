#include "app/menus/quests/CollectedQuestsBar.h"

#include "engine/core/text/Format.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/controls/ProgressBar.h"

#include <algorithm>
#include <cmath>

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable CollectedQuestsBar::fields = Engine::Describe<CollectedQuestsBar>("CollectedQuestsBar")
    .Field("Progress", &CollectedQuestsBar::Progress)
    .Field("ProgressLabel", &CollectedQuestsBar::ProgressLabel);
// clang-format on

void CollectedQuestsBar::Show(int collected, int total) {
    ProgressLabel->text(Engine::Format("{0}/{1}", collected, total));
    ProgressVal = total > 0 ? static_cast<float>(collected) / static_cast<float>(total) : 0;
    if (ProgressVal == 0) Progress->value(0);
}

void CollectedQuestsBar::onEnable() { Progress->value(ProgressVal); }

void CollectedQuestsBar::onFrame() {
    constexpr float Rate = 5;
    Progress->value(std::lerp(Progress->value(), ProgressVal, std::min(Rate * clock().frameTime(), 1.f)));
}

} // namespace GameCore::UI
