/*
 * Translates what the simulation reports about a player into sounds for one model. `onCreate`
 * subscribes to the shown state, damage, screams and special actions, then to attacks and items
 * that differ between maniac and survivor; `tails` keeps it all until `onDestroy`. The
 * subscriptions stay while the model is inactive, so the handlers ask `works()` at the moment of
 * playing. Most sounds go straight to the audio manager, but screams take the detour through the
 * player's `soundStream`, where `CharacterSounds` plays them.
 */
#include "app/match/views/ModelSounds.h"

#include "app/common/audio/AudioManager.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/CharacterSounds.h"
#include "app/match/views/ShownState.h"
#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/FrameClock.h"
#include "reactive/operators/BindHistoric.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/CompassEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/PlayerObject.h"

#include <utility>

namespace GameCore {
namespace {

/// Within this time, changes of state belong together.
constexpr double ChangeSeconds = 0.1;

} // namespace

using Data::PlayerState;
using Multiplayer::HitResultTypes;

void ModelSounds::onCreate() {
    const auto onState = [this](PlayerState previous, PlayerState current) {
        OnChangeState(previous, current);
    };
    const auto onScream = [this](const Data::Scream& scream) {
        Scream(scream.type == Data::ScreamType::Pain ? AudioList::ScreamPain : AudioList::ScreamFear);
    };
    const auto onAction = [this](const std::string& action) {
        if (action == "Evil Lift") Play(AudioList::GameTeleportStart);
    };
    // The shown state is followed and not the real one, so the start and end of an adrenaline rush
    // also arrive as changes.
    BindHistoric(ShownState(player), onState).AddTo(tails);
    player.damageStream.Listen([this](Data::DamageType) { Scream(AudioList::ScreamTakeDamage); })
        .AddTo(tails);
    player.screamInternalStream.Listen(onScream).AddTo(tails);
    player.specialActionStream.Listen(onAction).AddTo(tails);
    if (player.IsManiac())
        ListenAsManiac();
    else
        ListenAsSurvivor();
}

void ModelSounds::ListenAsManiac() {
    using namespace Common::Game::Effects;
    player.successAttack.Listen([this](HitResultTypes result) { OnSuccessAttack(result); }).AddTo(tails);
    PlayOnItemUse(typeid(MadnessEffect), "potion", Heard::In3D);
    // A sound that is heard everywhere has no place in the scene, so it tells the listener nothing
    // about where the maniac is.
    PlayOnItemUse(typeid(BrokenHeartEffect), "heart", Heard::Everywhere);
    PlayOnItemUse(typeid(DrakulaCloakEffect), "cloak", Heard::Everywhere);
    PlayOnItemUse(typeid(AncientMaskEffect), "mask", Heard::Everywhere);
    PlayOnItemUse(typeid(ShowSurvivorEffect), "maniac_compass", Heard::In3D);
    const auto burning = player.playerEffects->GetEffect<HolyWaterEffect>()->active();
    burning->ListenUpdates([this](bool burns) { OnBurning(burns); }).AddTo(tails);
}

void ModelSounds::ListenAsSurvivor() {
    using namespace Common::Game::Effects;
    PlayOnItemUse(typeid(InvisibilityEffect), "invisibility", Heard::In3D);
    PlayOnItemUse(typeid(HealItemEffect), "medkit", Heard::In3D);
    PlayOnItemUse(typeid(RepairItemEffect), "repairkit", Heard::In3D);
    PlayOnItemUse(typeid(EnergyDrinkEffect), "drink", Heard::In3D);
    PlayOnItemUse(typeid(ShowManiacEffect), "compass", Heard::In3D);
}

// The effect is looked up by its runtime type, so one method serves all items. The tag is kept as
// a view in the subscription and must outlive it, as the string literals passed here do.
void ModelSounds::PlayOnItemUse(std::type_index effect, std::string_view tag, Heard heard) {
    const auto play = [this, tag, heard](bool on) {
        if (on) Play(Engine::Format(AudioList::GameItemUse, tag), heard);
    };
    player.playerEffects->GetEffect(effect)->active()->ListenUpdates(play).AddTo(tails);
}

void ModelSounds::OnChangeState(PlayerState previous, PlayerState current) {
    using enum PlayerState;
    // Leaving here also leaves `lastChange` alone, so these changes can't silence a later one. The
    // fall from Adrenaline to Wounded is only the end of the rush, not a new wound.
    if (current == Escaped || current == Disconnected || (previous == Adrenaline && current == Wounded))
        return;

    const Data::PlayerObject* const me = LevelController::me();
    if (!me) return; // the level is being disposed
    // The order of the enum's values decides, seen from the side of whoever is listening and not
    // of the player shown. A survivor hears a step up as bad news, the maniac a step down. Equal
    // states are no bad news to either, so the first call gives the click.
    const bool isBadNews = me->IsManiac() ? current < previous : current > previous;
    const std::string_view news = isBadNews ? AudioList::GamePlayerStatusChange : AudioList::MenuClick;
    // The first call isn't a change. All players get theirs at once, and share one click.
    const bool mayOverlap = current != previous;
    // A critical hit wounds and stuns, and a caging may kill: each is one piece of news.
    const double now = clock().gameTime();
    // The time is stored even if nothing is played, so each change is measured from the one before
    // it and not from the last sound. Changes at 5.00, 5.08 and 5.16 seconds give one sound, for
    // the first. The initial -1 lets a change at time 0 through, as 0 - (-1) is more than 0.1.
    const bool isNews = now - std::exchange(lastChange, now) > ChangeSeconds;
    if (works() && isNews) AudioManager::Play(news, 0, mayOverlap);
    // The scream stands outside the test for news: a stun that comes together with a wound must
    // still be heard.
    if (current == Stunned && !player.IsManiac()) Scream(AudioList::ScreamStun);
}

void ModelSounds::OnSuccessAttack(HitResultTypes result) {
    // Results without a case here make no sound.
    switch (result) {
    case HitResultTypes::SuccessNormal:
        return Play(CharacterSounds::InVoiceOf(player, AudioList::ManiacHit));
    case HitResultTypes::SuccessCritical:
        return Play(CharacterSounds::InVoiceOf(player, AudioList::ManiacCriticalHit));
    case HitResultTypes::MissRange:
        return Play(AudioList::GameHitPlayerMiss);
    case HitResultTypes::MissDodge:
        return Play(AudioList::GameHitPlayerDodge);
    }
}

void ModelSounds::OnBurning(bool burns) {
    // Shared by all instances, so the log counts the fires of the whole process. It has no effect
    // on the sound.
    static int counter = 0;
    const bool isHeard = burns && works();
    if (isHeard) Engine::LogInfo(Engine::Format("HOLY_WATER_FIRE_SOUND_PLAY times:{0}", ++counter));
    // When the burning ends, `isHeard` is false whatever the model's activity, so a loop that was
    // started is also switched off on a model that has since become inactive.
    fire.Switch(isHeard, Engine::Format(AudioList::GameItemHitFireloop, "holywater"), object());
}

void ModelSounds::Play(std::string_view name, Heard heard) const {
    if (!works()) return;
    if (heard == Heard::In3D)
        AudioManager::PlayIn3D(name, object());
    else
        AudioManager::Play(name);
}

void ModelSounds::Scream(std::string_view pattern) const {
    if (works()) player.soundStream.Send(CharacterSounds::InVoiceOf(player, pattern), 0);
}

} // namespace GameCore
