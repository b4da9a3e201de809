/*
 * Fills one effect entry: Init sets the picture, text and colours, after which ShowRemaining only
 * has to move the bar.
 */
#include "app/match/hud/feedback/UIMapEffectsIcons_Element.h"

#include "app/common/pictures/MainResourcesCollection.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/controls/ProgressBar.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIMapEffectsIcons_Element::fields =
    Engine::Describe<UIMapEffectsIcons_Element>("UIMapEffectsIcons_Element")
    .Field("sprIco", &UIMapEffectsIcons_Element::sprIco)
    .Field("progressBar", &UIMapEffectsIcons_Element::progressBar)
    .Field("labelText", &UIMapEffectsIcons_Element::labelText);
// clang-format on

void UIMapEffectsIcons_Element::Init(const std::string& term) {
    const Engine::Sprite picture = MainResourcesCollection::GetEffect_Icon(term);
    sprIco->sprite(picture);
    labelText->term(term);
    // The colour comes with the sprite, so text and bar match the icon without a setting of their
    // own.
    labelText->color = progressBar->foreground->color = picture.iconColor;
}

// Takes the share that remains, not the one that has passed, so it falls from 1 towards 0.
void UIMapEffectsIcons_Element::ShowRemaining(float share) { progressBar->value(share); }

} // namespace GameCore::UI
