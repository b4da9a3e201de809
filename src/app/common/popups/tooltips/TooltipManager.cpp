/*
 * Opens speech bubbles and the item panel, and closes them on a release. Each opening goes through
 * Reopen, which closes the bubbles and arms the wait; onLateFrame watches for the release, and
 * OnRelease disarms it and closes the bubbles after a short delay. The item panel works
 * differently: its visibility follows objPressDescription in every late frame, so clearing that
 * handle is what hides it.
 */
#include "app/common/popups/tooltips/TooltipManager.h"

#include "app/common/kit/layout/VarnickComonTool.h"
#include "app/common/popups/tooltips/ItemDescriptionPanel.h"
#include "app/common/popups/tooltips/ProgressBubble.h"
#include "app/common/popups/tooltips/SpeechBubble.h"
#include "app/common/text/UII2Localize.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/text/Format.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {
namespace {

/// So that the release which opens a bubble doesn't close it.
constexpr int SkipFramesAfterInit = 2;
constexpr Engine::Seconds BubbleCloseDelay{0.1f};

} // namespace

// clang-format off
const Engine::FieldTable TooltipManager::fields = Engine::Describe<TooltipManager>("TooltipManager")
    .Field("normalBubble", &TooltipManager::normalBubble)
    .Field("ratingBubble", &TooltipManager::ratingBubble)
    .Field("progressBubble", &TooltipManager::progressBubble)
    .Field("itemDescription", &TooltipManager::itemDescription);
// clang-format on

void TooltipManager::SetSpeachText(
    const Engine::Handle<Engine::SceneObject>& target,
    std::string text,
    BubbleDir dir,
    Engine::Vector3 offset,
    bool isRating) {
    ClouseItemDescription();
    // Comes before the target is tested, so a missing target still closes the bubble that was
    // open.
    Reopen();
    if (target) (isRating ? ratingBubble : normalBubble)->Open(*target, std::move(text), dir, offset);
}

void TooltipManager::SetProgressText(
    const Engine::Handle<Engine::SceneObject>& target,
    std::string text,
    int point,
    Engine::Vector3 offset,
    int goldPoint) {
    Reopen();
    if (!target) return;
    // The reward is set before Open, which measures the bubble with its new content.
    progressBubble->SetReward(point, goldPoint);
    progressBubble->Open(*target, std::move(text), BubbleDir::UpRight, offset);
}

void TooltipManager::ActiveGold(bool visible) { progressBubble->ActiveGold(visible); }

void TooltipManager::CloseSpecthProgressText() { progressBubble->Close(); }

bool TooltipManager::isActive() const { return normalBubble->isOpen() || ratingBubble->isOpen(); }

void TooltipManager::CloseBubble() {
    isInit = false;
    normalBubble->Close();
    ratingBubble->Close();
    CloseSpecthProgressText();
}

void TooltipManager::ShowItemDescription(
    int itemId, Engine::Vector3 positionOfFinger, bool isClick, int itemLevel) {
    // The release that belongs to the click itself is still to come, and must not close the panel.
    Reopen(isClick ? 1 : 0);
    const auto& item = Data::Config::Inst().Items[itemId];
    itemDescription->Open(
        UII2Localize::GetLocalization(item.title()),
        GetItemDescription(item, "", "", itemLevel),
        positionOfFinger,
        itemDescriptionWay);
}

void TooltipManager::ClouseItemDescription() {
    Engine::Stop(delayedClose);
    // The panel itself disappears in the next onLateFrame.
    objPressDescription = nullptr;
}

std::string TooltipManager::GetItemDescription(
    const GameCore::Common::Game::Items::ItemData& data,
    std::string_view color1,
    std::string_view color2,
    int itemLevel) {
    if (itemLevel == 0) itemLevel = Data::Profile::Current().GetItemLevelCell(data.id).value();
    const auto& level = data.LevelUpTo(itemLevel);
    // The translated text takes its values by position: {0} is the duration, {1} and {2} the
    // parameters, {3} and {4} the two colours. A text can thus wrap a value as {3}{1}{4} to return
    // to the colour it began with.
    const std::string format = std::string(color2) + UII2Localize::GetLocalization(data.description());
    return Engine::Format(format, level.duration, level.param1, level.param2, color1, color2);
}

void TooltipManager::Reopen(int releasesToIgnore) {
    // Has to precede the last line, because it clears isInit.
    CloseBubble();
    // A close still pending from an earlier release would otherwise hide the new bubble.
    Engine::Stop(delayedClose);
    ignoredReleases = releasesToIgnore;
    skippedFrames = 0;
    isInit = true;
}

void TooltipManager::onLateFrame() {
    // Overrides what ShowItemDescription activated if the pressed object is missing or hidden.
    itemDescription->object()->active(objPressDescription && objPressDescription->activeInTree());
    if (skippedFrames < SkipFramesAfterInit) {
        ++skippedFrames;
    } else if (isInit && Varnick::Tools::VarnickComonTool::HasAnyTouchEnded()) {
        OnRelease();
    }
}

void TooltipManager::OnRelease() {
    // With 1 to ignore, the first release only lowers the count to 0, and the second one closes.
    if (ignoredReleases-- > 0) return;
    isInit = false;
    objPressDescription = nullptr;
    // Until the delay is over, the bubbles stay visible and isActive stays true. Reopen can still
    // cancel this.
    delayedClose = Engine::CallLater(this, BubbleCloseDelay, [this] { CloseBubble(); });
}

} // namespace GameCore::UI
