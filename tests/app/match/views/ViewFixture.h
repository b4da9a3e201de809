#pragma once

#include "app/MatchFixture.h"
#include "app/match/views/AnimationController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/SoundJournal.h"
#include "engine/scene/animation/Animator.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>

namespace GameCore {

class ViewFixture : public MatchFixture {
protected:
    static AnimationController& ModelOf(const Data::PlayerObject& player) {
        return *AnimationController::Of(player);
    }
    static std::string_view ClipOf(const Data::PlayerObject& player) {
        return ModelOf(player).animator->currentState();
    }
    /// The active object of that name on the character.
    static Engine::Handle<Engine::SceneObject>
    PartOf(const Data::PlayerObject& player, std::string_view name) {
        return ViewOf(player).object()->FindNamed(name);
    }

    /// Counts the sounds since the last call whose names contain the text.
    std::ptrdiff_t TimesHeard(std::string_view text) {
        return std::ranges::count_if(
            sounds.Take(), [&](const std::string& name) { return name.find(text) != std::string::npos; });
    }

    Engine::SoundJournal sounds;
};

} // namespace GameCore
