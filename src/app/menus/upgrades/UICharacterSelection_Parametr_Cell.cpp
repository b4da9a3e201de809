/*
 * Animates one row of a level-up summary: the row fades in, its value pulses, and then the number
 * counts up from the previous level's value to the current one. `Init` sets all delays from the
 * row's index, so the rows need no timer or knowledge of each other. The tweens sit on the value
 * label's object, except the fade, which sits on its parent.
 */
#include "app/menus/upgrades/UICharacterSelection_Parametr_Cell.h"

#include "app/common/kit/TweenValue.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/text/AttributionDescription.h"
#include "backend/model/Character.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {

namespace {

using GainRow = UICharacterSelection_Parametr_Cell;

// In seconds.
constexpr float RowInterval = 0.15f;
constexpr float FadeInDelay = 0.7f;
constexpr float PulseDelay = 0.75f;
constexpr float ReverseDelay = 0.15f;

void PlayAfter(const Engine::Handle<Engine::Tweener>& tweener, float delay) {
    // The delay has to be in place before the tween starts.
    tweener->delay = delay;
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(tweener);
}

} // namespace

// clang-format off
const Engine::FieldTable GainRow::fields = Engine::Describe<GainRow>("UICharacterSelection_Parametr_Cell")
    .Field("labelParametrName", &GainRow::labelParametrName)
    .Field("labelCurrentValue", &GainRow::labelCurrentValue)
    .Field("gradient", &GainRow::gradient);
// clang-format on

void GainRow::Init(
    const Data::CharacterAttribute& attribute, const Data::ProfileModel::Character& character, int index) {
    labelParametrName->term(AttributionDescription::tagName(attribute.name));
    gradient->active(index % 2 == 0);

    const auto id = static_cast<Data::CharacterAttributeEnum>(attribute.id);
    const auto value = labelCurrentValue->object();
    const auto counter = value->Get<TweenValue>();
    // The level has already risen by now: at level 5 the count runs from the value of level 4 to
    // that of level 5.
    counter->from = character.Config()->GetAttribute(character.Level().value() - 1, id);
    counter->to = character.Config()->GetAttribute(character.Level().value(), id);

    // The row with index 2 starts at 0.3 s, fades in at 1 s and pulses at 1.05 s.
    const float start = RowInterval * static_cast<float>(index);
    PlayAfter(value->parent()->Get<Engine::TweenAlpha>(), start + FadeInDelay);
    // Without a gain the final value is written at once, and neither pulse nor count is played.
    if (counter->to <= counter->from) return counter->value(counter->to);

    const auto pulse = value->Get<Engine::TweenScale>();
    PlayAfter(pulse, start + PulseDelay);
    PlayAfter(value->Get<Engine::TweenColor>(), start + PulseDelay);
    // Counting waits until the pulse has run its duration.
    PlayAfter(counter, start + PulseDelay + pulse->duration);
}

void GainRow::Reverse() {
    const auto pulse = labelCurrentValue->object()->Get<Engine::TweenScale>();
    // Replaces the staggered delay from `Init`, so rows reversed together move together.
    pulse->delay = ReverseDelay;
    pulse->PlayReverse();
}

} // namespace GameCore::UI
