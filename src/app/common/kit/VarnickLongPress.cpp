/*
 * Follows one finger from its press and shows the item's description once it has rested long
 * enough. OnPress starts a hold, onFrame checks the finger and counts down, and release, movement
 * or disabling ends it through Drop. The tooltip manager's objPressDescription names the object
 * whose description is held open.
 */
#include "app/common/kit/VarnickLongPress.h"

#include "app/common/kit/layout/VarnickComonTool.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/testers/UILogList.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/Input.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/input/TouchArea.h"

#include <algorithm>

namespace Varnick::Tools {
namespace {

constexpr float MaxDivPressPosition = 20;

} // namespace

using GameCore::UI::TooltipManager;

const Engine::FieldTable VarnickLongPress::fields =
    Engine::Describe<VarnickLongPress>("VarnickLongPress")
        .Field("longPressTimerValue", &VarnickLongPress::longPressTimerValue);

void VarnickLongPress::onCreate() { Engine::TouchArea::Require(*object()); }

void VarnickLongPress::OnPress(const Engine::PointerEventData& data) {
    // A later finger replaces the earlier hold and restarts the timer.
    hold = {data.pointer, VarnickComonTool::GetTouchPosition(data.position), longPressTimerValue};
    if (itemId < 0) return;
    const auto touches = Engine::Input::Current().touches().size();
    GameCore::UILogList::Log(Engine::Format("Input.touchCount = {0}", touches));
    GameCore::UILogList::Log(Engine::Format("Finger founded = {0}", data.pointer));
}

void VarnickLongPress::OnRelease(const Engine::PointerEventData& data) {
    // Lifting another finger doesn't end the hold.
    if (hold && hold->fingerId == data.pointer) Drop();
}

void VarnickLongPress::onFrame() {
    if (!hold) return;
    const auto finger = restingFinger();
    // The finger is looked up every frame, so a touch that vanishes without a release ends the
    // hold too.
    if (!finger || itemId < 0) return Drop();

    hold->timer -= clock().frameTime();
    // The timer stays below zero while the finger rests, so the description is requested again
    // each frame at the finger's current position. At 0.25 and frames of 0.1 seconds, this starts
    // on the third.
    if (hold->timer > 0) return;
    TooltipManager::Instance()->objPressDescription = object();
    TooltipManager::Instance()->ShowItemDescription(itemId, *finger);
}

std::optional<Engine::Vector3> VarnickLongPress::restingFinger() const {
    const auto& touches = Engine::Input::Current().touches();
    const auto touch = std::ranges::find(touches, hold->fingerId, &Engine::Touch::finger);
    if (touch == touches.end()) return {};
    const Engine::Vector3 position = VarnickComonTool::GetTouchPosition(touch->position);
    // Measured from where the press began, not from the last frame, so a slow drift adds up.
    if (position.Distance(hold->pressFingerPosition) > MaxDivPressPosition) return {};
    return position;
}

void VarnickLongPress::Drop() {
    hold.reset();
    const auto tooltips = TooltipManager::Instance();
    // Another object may have taken over the description since, and then its claim must stay.
    if (tooltips && tooltips->objPressDescription == object()) tooltips->objPressDescription = nullptr;
}

} // namespace Varnick::Tools
