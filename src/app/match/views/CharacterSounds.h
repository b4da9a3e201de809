#pragma once

#include "app/common/audio/LoopingSound.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <string>
#include <string_view>

namespace GameCore {

/// The sounds of a character that don't depend on its model: its voice, being healed, and the warning that
/// the maniac is near.
class CharacterSounds final : public Engine::Component {
public:
    /// Fills a pattern of `AudioList` with the prefix of the player's character.
    static std::string InVoiceOf(const Data::PlayerObject& speaker, std::string_view pattern);

    explicit CharacterSounds(Data::PlayerObject& shown) : player(shown) {}

private:
    static constexpr float distanceWarningSound = 6;
    static constexpr float timeBetweenWarningSound = 6;

    void onCreate() override;
    void onFrame() override;
    void onDestroy() override { tails.Dispose(); }

    void LoopWhileHealed();
    void GloatOverDeaths();
    void WarnOfManiac();

    Data::PlayerObject& player;
    LoopingSound healing;
    float lastManiakEvent = 0; // counts down to the next possible warning
    ConnectionCollector tails;
};

} // namespace GameCore
