/*
 * Handles one choice of the wheel: Unfold plays its tween forwards or backwards and lets it take
 * taps only while open, and a confirmed choice goes out through `onChosen` with its id.
 */
#include "app/match/hud/emotions/Emotion.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/tweens/Tweener.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable Emotion::fields = Engine::Describe<Emotion>("Emotion")
    .Field("emotionId", &Emotion::emotionId)
    .Field("str", &Emotion::str)
    .Field("color", &Emotion::color)
    .Field("button", &Emotion::button)
    .Field("unfolding", &Emotion::unfolding)
    .Field("firstHit", &Emotion::firstHit);
// clang-format on

void Emotion::onCreate() { button->onClick.Add(this, &Emotion::OnClick); }

void Emotion::Unfold(bool isOpen) {
    button->interactable = isOpen;
    if (isOpen)
        unfolding->PlayForward();
    else
        unfolding->PlayReverse();
}

void Emotion::OnClick() {
    // The mark's visibility is itself the memory of the first tap. The first tap shows it, and the
    // second hides it and raises the event, so a third starts over.
    const bool isSecondTap = firstHit->active();
    firstHit->active(!isSecondTap);
    if (isSecondTap) onChosen.Raise(emotionId);
}

} // namespace GameCore::UI
