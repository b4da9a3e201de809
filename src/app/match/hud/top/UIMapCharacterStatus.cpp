/*
 * Keeps the portrait, name and state icon of one player up to date. Both ways to initialise it
 * begin with ShowPlayer and then bind the player's state, survivors to SwitchState and maniacs to
 * SwitchManiacState. Both of these go through FlipTo, which turns the icon and reports whether it
 * changes at all; colour changes and sounds follow only if it does. The icon to come is stored at
 * once but drawn half way through the flip.
 */
#include "app/match/hud/top/UIMapCharacterStatus.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/kit/NameBubble.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Aggregates.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {
namespace {

constexpr int FirstManiac = 100;
constexpr float RisenStatePitch = 0.65f;
constexpr float FallenStatePitch = 1.5f;

// One cell for all five effects, so that the end of one does not count as the end of the buff
// while another is still active.
std::shared_ptr<ICell<bool>> IsBuffed(const Data::PlayerObject& maniac) {
    using namespace Common::Game::Effects;
    const PlayerEffects& effects = *maniac.playerEffects;
    return MergeAnyTrue(
        effects.GetEffect<FuryEffect>()->active(),
        effects.GetEffect<MadnessEffect>()->active(),
        effects.GetEffect<AncientMaskEffect>()->active(),
        effects.GetEffect<BrokenHeartEffect>()->active(),
        effects.GetEffect<DrakulaCloakEffect>()->active());
}

} // namespace

// clang-format off
const Engine::FieldTable UIMapCharacterStatus::fields =
    Engine::Describe<UIMapCharacterStatus>("UIMapCharacterStatus")
    .Field("iconPlayer", &UIMapCharacterStatus::iconPlayer)
    .Field("icoState", &UIMapCharacterStatus::icoState)
    .Field("stateRing", &UIMapCharacterStatus::stateRing)
    .Field("deathProgress", &UIMapCharacterStatus::deathProgress)
    .Field("playerName", &UIMapCharacterStatus::playerName)
    .Field("playerLevel", &UIMapCharacterStatus::playerLevel)
    .Field("aiAction", &UIMapCharacterStatus::aiAction)
    .Field("flip", &UIMapCharacterStatus::flip)
    .Field("nameTween", &UIMapCharacterStatus::nameTween)
    .Field("localFrame", &UIMapCharacterStatus::localFrame)
    .Field("stateIcons", &UIMapCharacterStatus::stateIcons)
    .Field("badColor", &UIMapCharacterStatus::badColor)
    .Field("otherColor", &UIMapCharacterStatus::otherColor);
// clang-format on

void UIMapCharacterStatus::InitSurvivor(
    Data::PlayerObject& player, const Engine::Handle<NameBubble>& nameTag) {
    // This has to precede the binding, because SwitchState relies on the normal colour and the
    // wanted icon that are set here.
    ShowPlayer(player);
    // Also set before the binding, as SwitchState recolours the name tag and disables it.
    nameBubble = nameTag;
    player.state.Bind([this](Data::PlayerState state) { SwitchState(state); }).AddTo(tails);
    SetFill(deathProgress, player.deathProgress).AddTo(tails);
}

void UIMapCharacterStatus::InitManiac(Data::PlayerObject& player) {
    ShowPlayer(player);
    // Whichever of the two has changed last sets the icon.
    player.state.Bind([this](Data::PlayerState state) { SwitchManiacState(ManiacStateOf(state)); })
        .AddTo(tails);
    const auto showBuff = [this](bool isOn) {
        SwitchManiacState(isOn ? ManiacState::Buff : ManiacState::Normal);
    };
    IsBuffed(player)->Bind(showBuff).AddTo(tails);
}

Engine::Sprite UIMapCharacterStatus::GetPlayer(int characterId) {
    const Engine::Sprite avatar = MainResourcesCollection::GetCharacterAvatar(characterId);
    // An empty sprite means that there is no avatar for this id.
    const bool isKnown = avatar != Engine::Sprite{};
    // The flag splits the ids at 100: 99 gives false, 100 gives true.
    return isKnown ? avatar : MainResourcesCollection::GetDefaultAvatar(0, characterId >= FirstManiac);
}

void UIMapCharacterStatus::ShowPlayer(Data::PlayerObject& player) {
    const Data::PlayerData& data = *player.playerData();
    iconPlayer->picture(GetPlayer(data.characterId).picture);
    playerName->text(data.username);
    // The colour is kept because UpdateTextColor later fades from it and back to it.
    playerName->color = normalColor = player.isLocal ? Engine::Color::White : otherColor;
    localFrame->active(player.isLocal);
    SetContent(playerLevel, data.level);
    // The first icon is set without a flip. As it also becomes the wanted one, a state with index
    // 0 then causes no turn.
    wantedIcon = stateIcons.front();
    RenewIcon();
    if (!ActionManager::isReleaseVersion()) SetContent(aiAction, player.aiAction).AddTo(tails);
}

void UIMapCharacterStatus::SwitchState(Data::PlayerState state) {
    using enum Data::PlayerState;
    // Stored before the early return below, so that the next change is compared with the real last
    // state even if the icon stayed the same.
    const Data::PlayerState previous = std::exchange(currentState, state);
    deathProgress->object()->active(state == Locked);
    // Depends on the order of PlayerState: Dead and whatever follows it turn the portrait grey.
    iconPlayer->isGrey = state >= Dead;
    // The bar and the grey portrait above follow the state even if two states share an icon. What
    // comes below happens only along with a flip.
    if (!FlipTo(stateIcons.at(static_cast<std::size_t>(state)))) return;

    // A higher state counts as a turn for the worse, except Escaped. A name that is already red
    // does not fade again.
    if (state != Escaped && previous < state && !IsRed) UpdateTextColor(true);
    // Only Normal ends the red; a step down to some other state keeps it.
    if (state == Normal && IsRed) UpdateTextColor(false);
    if (nameBubble && state >= Dead) nameBubble->DisableName();
}

void UIMapCharacterStatus::UpdateTextColor(bool isBadEvent) {
    IsRed = isBadEvent;
    // The same tween serves both directions, so both of its ends are set each time.
    nameTween->from = isBadEvent ? normalColor : badColor;
    nameTween->to = isBadEvent ? badColor : normalColor;
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(nameTween);
    // The name tag is optional; without it, only the name at the portrait changes.
    if (!nameBubble) return;
    const Engine::Color usual = nameBubble->startColor; // brighter than the name below the portrait
    nameBubble->SetColor(isBadEvent ? usual : badColor, isBadEvent ? badColor : usual);
}

// Reduces the player's state to the few that have an icon for a maniac; whatever is not named here
// counts as Normal.
UIMapCharacterStatus::ManiacState UIMapCharacterStatus::ManiacStateOf(Data::PlayerState state) {
    switch (state) {
    case Data::PlayerState::Wounded:
    case Data::PlayerState::Stunned:
        return ManiacState::Debuff;
    case Data::PlayerState::Disconnected:
        return ManiacState::Disconnected;
    default:
        return ManiacState::Normal;
    }
}

void UIMapCharacterStatus::SwitchManiacState(ManiacState state) {
    const ManiacState previous = std::exchange(currentManiacState, state);
    // The value of the state is an index into the icons, so their order must match the enum. An
    // index beyond the list throws.
    if (!FlipTo(stateIcons.at(static_cast<std::size_t>(state)))) return;
    // Reached only if the icon changes. A step up in ManiacState sounds deeper, at 0.65, and a
    // step down higher, at 1.5.
    AudioManager::Play(AudioList::MenuClick).Pitch(previous < state ? RisenStatePitch : FallenStatePitch);
}

bool UIMapCharacterStatus::FlipTo(const Engine::Sprite& icon) {
    // Compared with the icon to come, not the one still visible, so a repeated request during a
    // flip does not restart it.
    if (icon == wantedIcon) return false;
    wantedIcon = icon;
    Varnick::Tools::VarnickTweensAnimator::PlayFormStart(flip);
    // A flip of 0.4 seconds swaps the picture after 0.2. RenewIcon reads the wanted icon only
    // then, so if it changes again in the meantime, the newest one appears.
    Engine::CallLater(this, Engine::Seconds{flip->duration / 2}, [this] { RenewIcon(); });
    return true;
}

void UIMapCharacterStatus::RenewIcon() {
    icoState->sprite(wantedIcon);
    stateRing->color = wantedIcon.iconColor;
}

} // namespace GameCore::UI
