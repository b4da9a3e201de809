/*
 * Adds the reward row to a speech bubble; opening and placing stay with the base class.
 */
#include "app/common/popups/tooltips/ProgressBubble.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable ProgressBubble::fields = Engine::Describe<ProgressBubble>("ProgressBubble")
    .Extends(SpeechBubble::fields)
    .Field("labelXp", &ProgressBubble::labelXp)
    .Field("labelGold", &ProgressBubble::labelGold)
    .Field("gold", &ProgressBubble::gold);
// clang-format on

void ProgressBubble::SetReward(int point, int goldPoint) {
    labelXp->text(std::to_string(point));
    // Text and icon have separate conditions: 50 shows both, 0 neither, and -1 the icon with an
    // empty label.
    labelGold->text(goldPoint > 0 ? std::to_string(goldPoint) : "");
    ActiveGold(goldPoint != 0);
}

} // namespace GameCore::UI
