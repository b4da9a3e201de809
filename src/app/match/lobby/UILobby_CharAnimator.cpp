/*
 * Fills the card of one lobby place and runs the tweens that bring its player in. `InitParams`
 * sets the pictures and texts, after which `PlayFormStart` or `SetFinish` aims the avatar's slide
 * and drives the tweeners. That order matters, as the slide depends on the widths of the texts.
 * `SetNull` resets the same tweeners and marks the place as free.
 */
#include "app/match/lobby/UILobby_CharAnimator.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/CharacterDescription.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/match/PlayerData.h"

#include <algorithm>

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UILobby_CharAnimator::fields = Engine::Describe<UILobby_CharAnimator>("UILobby_CharAnimator")
    .Field("sprCharacter", &UILobby_CharAnimator::sprCharacter)
    .Field("sprLoadingChar", &UILobby_CharAnimator::sprLoadingChar)
    .Field("objAvatar", &UILobby_CharAnimator::objAvatar)
    .Field("labelPlayerName", &UILobby_CharAnimator::labelPlayerName)
    .Field("labelPlayerRank", &UILobby_CharAnimator::labelPlayerRank)
    .Field("labelCharacterName", &UILobby_CharAnimator::labelCharacterName)
    .Field("ownFrame", &UILobby_CharAnimator::ownFrame)
    .Field("animated", &UILobby_CharAnimator::animated);
// clang-format on

void UILobby_CharAnimator::InitParams(const Data::PlayerData& player) {
    isTaken = true;
    CharacterDescription::SetTearmNameById(player.characterId, *labelCharacterName);
    sprCharacter->picture(MainResourcesCollection::GetCharacterImageHd(player.characterId).picture);
    objAvatar->picture(MainResourcesCollection::GetCharacterAvatar(player.characterId).picture);
    labelPlayerName->text(player.username);
    labelPlayerRank->text(std::to_string(player.level));
    // Shown for any player who isn't a bot, not just for the local one.
    ownFrame->active(!player.isBot);
}

void UILobby_CharAnimator::PlayFormStart() {
    // Comes before the tweens start, so that the avatar moves by the distance for this player's
    // texts and not for the last one's.
    ResetPositionTweeners();
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(tweensAnimation());
}

void UILobby_CharAnimator::SetFinish() {
    ResetPositionTweeners();
    Varnick::Tools::VarnickTweensAnimator::SetFinish(tweensAnimation());
}

void UILobby_CharAnimator::SetNull() {
    isTaken = false;
    ownFrame->active(false);
    Varnick::Tools::VarnickTweensAnimator::SetNull(tweensAnimation());
}

// The two fade against each other: with the character at 0.25, the loading picture is at 0.75.
void UILobby_CharAnimator::onLateFrame() { sprLoadingChar->alpha(1 - sprCharacter->alpha()); }

// Collected anew on each call from the objects in `animated`, so a tweener takes part only if its
// object is listed there.
std::vector<Engine::Handle<Engine::Tweener>> UILobby_CharAnimator::tweensAnimation() const {
    std::vector<Engine::Handle<Engine::Tweener>> tweens;
    for (const auto& part : animated)
        std::ranges::copy(part->GetAll<Engine::Tweener>(), std::back_inserter(tweens));
    return tweens;
}

// The avatar slides aside to make room for the names.
void UILobby_CharAnimator::ResetPositionTweeners() {
    constexpr float Margin = 40;
    // Names 120 and 200 wide give (200 + 40) / 2 = 120, so the avatar's target is x = -120. The
    // wider name decides, since both need the room.
    const float width = std::max(labelPlayerName->textSize().x, labelCharacterName->textSize().x);
    objAvatar->object()->Get<Engine::TweenPosition>()->to = {-(width + Margin) / 2, 0, 0};
}

} // namespace GameCore::UI
