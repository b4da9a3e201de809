/*
 * Turns the player's sound stream, healing abilities, deaths of survivors and the distance to the
 * maniac into calls of the audio manager. `onCreate` makes the subscriptions, and `tails` holds
 * them until `onDestroy`. Only the warning is polled frame by frame, since it rests on a distance
 * and a countdown. `ModelSounds` sends its screams into the same `soundStream`, so they are played
 * here, at this component's object.
 */
#include "app/match/views/CharacterSounds.h"

#include "app/common/audio/AudioManager.h"
#include "app/match/scene/LevelController.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/FrameClock.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/gameplay/abilities/progress/HealSelf.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

#include <functional>

namespace GameCore {

std::string CharacterSounds::InVoiceOf(const Data::PlayerObject& speaker, std::string_view pattern) {
    return Engine::Format(pattern, AudioList::GetCharacterString(speaker.playerData()->characterId));
}

void CharacterSounds::onCreate() {
    const auto play = [this](const std::string& name, float delay) {
        AudioManager::PlayIn3D(name, object(), delay);
    };
    player.soundStream.Listen(play).AddTo(tails);
    LoopWhileHealed();
    if (player.IsManiac()) GloatOverDeaths();
}

void CharacterSounds::onFrame() {
    if (&player == LevelController::me() && !player.Disposed() && !player.IsManiac()) WarnOfManiac();
}

void CharacterSounds::LoopWhileHealed() {
    using namespace Common::Game::Abilities;
    auto& abilities = *player.level->levelAbilities;
    // Joined by an or, the loop runs on when one kind of healing ends while the other still lasts.
    const auto healed = Merge(
        abilities.IsTargetOfAbility<Heal>(player),
        abilities.IsTargetOfAbility<HealSelf>(player),
        std::logical_or{});
    healed->Bind([this](bool on) { healing.Switch(on, AudioList::GameHeal, object()); }).AddTo(tails);
}

void CharacterSounds::GloatOverDeaths() {
    const auto gloat = [this](bool dead) {
        if (dead) AudioManager::PlayIn3D(InVoiceOf(player, AudioList::ManiacSmite), object(), 0, false);
    };
    // The survivors are gone through once, so the level must already have them when this component
    // is created.
    for (Data::PlayerObject* survivor : player.level->survivors()) survivor->isDead->Bind(gloat).AddTo(tails);
}

void CharacterSounds::WarnOfManiac() {
    lastManiakEvent -= clock().frameTime();
    const Data::PlayerObject* const maniac = player.level->maniac();
    if (!maniac || maniac->Distance(player) >= distanceWarningSound) return;
    if (maniac->playerProperties->stealth()->value()) return;

    // The countdown restarts in every frame in which the maniac is near and not stealthy, with or
    // without a sound. One who stays near is thus announced once. If he goes away for 4 seconds, 2
    // of the 6 are left and his return is silent; after 7 seconds it is announced again.
    if (lastManiakEvent <= 0) AudioManager::PlayIn3D(InVoiceOf(*maniac, AudioList::ManiacDetected), object());
    lastManiakEvent = timeBetweenWarningSound;
}

} // namespace GameCore
