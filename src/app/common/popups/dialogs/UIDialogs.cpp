/*
 * Shows queued messages one at a time on a single line, and short-lived toasts beside them.
 * AddMessageToList only fills the queue; onFrame either advances the message on display through
 * Fade or, when the line is hidden, takes the next one with ShowNext. Whether the line's object is
 * active is the state that decides between the two. Toasts bypass the queue: each is an own
 * instance under the popups object.
 */
#include "app/common/popups/dialogs/UIDialogs.h"

#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

// In seconds, from the moment a message appears.
constexpr float MessageFadeTime = 0.25f;
// Fully visible for 3 s: from 0.25 to 3.25, with the end at 3.5.
constexpr float MessageFadeOutStart = MessageFadeTime + 3;
constexpr float MessageEnd = MessageFadeOutStart + MessageFadeTime;
constexpr float MessageLastProlonging = 2.75f;
/// A message skips to here while others wait, which leaves it one second.
constexpr float MessageHurriedStart = MessageFadeOutStart - 1;

constexpr double ToastPauseAfterClear = 3;

} // namespace

// clang-format off
const Engine::FieldTable UIDialogs::fields = Engine::Describe<UIDialogs>("UIDialogs")
    .Field("messageLine", &UIDialogs::messageLine)
    .Field("labelGlobalMessage", &UIDialogs::labelGlobalMessage)
    .Field("popups", &UIDialogs::popups)
    .Field("popup", &UIDialogs::popup);
// clang-format on

void UIDialogs::AddMessageToList(std::string text) {
    // The shown text has already left the queue, so it is compared separately, and only while
    // nothing waits behind it.
    if (listOfMessages.empty() && isShowing() && labelGlobalMessage->text() == text) {
        // Back to the end of the fade-in, so the text stays opaque and gets its full 3 s again.
        // From 2.75 on, a repeat changes nothing.
        if (currentTimer < MessageLastProlonging) currentTimer = MessageFadeTime;
    } else if (listOfMessages.empty() || listOfMessages.back() != text) {
        listOfMessages.push_back(std::move(text));
    }
}

void UIDialogs::InitPopup(std::string text) {
    if (clock().realTime() - timeOfClear < ToastPauseAfterClear) return;
    const auto toast = popup.Instantiate(popups);
    toast->Find<Engine::TextLabel>()->text(std::move(text));
    // The toast lives exactly as long as its alpha tween.
    toast->Get<Engine::TweenAlpha>()->onFinished.Add([toast] { toast->Destroy(); });
}

void UIDialogs::ForcedFinish() {
    timeOfClear = clock().realTime();
    for (const auto& toast : popups->children()) toast->Destroy();
    DeactivateLabel();
    // Without this, onFrame would show the next waiting message.
    listOfMessages.clear();
}

void UIDialogs::DeactivateLabel() { messageLine->object()->active(false); }

void UIDialogs::onFrame() {
    if (isShowing()) {
        Fade();
    } else if (!listOfMessages.empty()) {
        ShowNext();
    }
}

bool UIDialogs::isShowing() const { return messageLine->object()->active(); }

void UIDialogs::ShowNext() {
    labelGlobalMessage->text(std::move(listOfMessages.front()));
    listOfMessages.pop_front();
    messageLine->alpha(0);
    messageLine->object()->active(true);
    currentTimer = 0;
}

void UIDialogs::Fade() {
    if (currentTimer > MessageEnd) return DeactivateLabel();
    // Rises and falls with the nearer end: at 3.4 s, 0.1 / 0.25 gives an alpha of 0.4.
    messageLine->alpha(std::min(std::min(currentTimer, MessageEnd - currentTimer) / MessageFadeTime, 1.f));
    currentTimer += clock().frameTime();
    // The maximum only moves time forward, so a message already past 2.25 s isn't set back.
    if (!listOfMessages.empty()) currentTimer = std::max(currentTimer, MessageHurriedStart);
}

} // namespace GameCore::UI
