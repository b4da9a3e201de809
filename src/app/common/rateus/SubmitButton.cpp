/*
 * Sits between a Button and its form: every click arrives here, and is passed on through
 * `onSubmit` or answered with a hint, depending on `ready`.
 */
#include "app/common/rateus/SubmitButton.h"

#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/UII2Localize.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"

namespace GameCore::UI {

const Engine::FieldTable SubmitButton::fields =
    Engine::Describe<SubmitButton>("SubmitButton").Field("hint", &SubmitButton::hint);

void SubmitButton::isReady(bool v) {
    ready = v;
    object()->Get<Engine::Image>()->isGrey = !ready;
}

void SubmitButton::onCreate() {
    // `ready` is already false, but the call also turns the image grey.
    isReady(false);
    object()->Get<Engine::Button>()->onClick.Add(this, &SubmitButton::Click);
}

void SubmitButton::Click() {
    // Grey is only a look: the button still takes clicks, which is what lets it explain itself.
    if (ready) return onSubmit.Raise();
    TooltipManager::Instance()->SetSpeachText(
        object(), UII2Localize::GetLocalization(hint), BubbleDir::Up_HorizontalAuto, {0, 40, 0});
}

} // namespace GameCore::UI
