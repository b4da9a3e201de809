#pragma once

#include "app/common/audio/LoopingSound.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <string_view>
#include <typeindex>

namespace GameCore {

/// The sounds that go with a model's animations: changes of state, blows, screams and items. An inactive
/// model is silent.
class ModelSounds final : public Engine::Component {
public:
    explicit ModelSounds(Data::PlayerObject& shown) : player(shown) {}

private:
    enum class Heard { In3D, Everywhere };

    void onCreate() override;
    void onDestroy() override { tails.Dispose(); }
    bool needsFrames() const override { return false; }

    void ListenAsManiac();
    void ListenAsSurvivor();
    void PlayOnItemUse(std::type_index effect, std::string_view tag, Heard heard);

    void OnChangeState(Data::PlayerState previous, Data::PlayerState current);
    void OnSuccessAttack(Multiplayer::HitResultTypes result);
    void OnBurning(bool burns);
    void Play(std::string_view name, Heard heard = Heard::In3D) const;
    /// Goes through the player's `soundStream`, so that a change of model doesn't cut it off.
    void Scream(std::string_view pattern) const;

    Data::PlayerObject& player;
    LoopingSound fire;
    double lastChange = -1; // of the state, in game time
    ConnectionCollector tails;
};

} // namespace GameCore
