#pragma once

#include "engine/core/NotCloned.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <string_view>

namespace Engine {
class Animator;
}

namespace GameCore {

/// On the root of a character's model: drives its animator from the player. An inactive model, such as a
/// disguise that isn't worn, ignores all events.
class AnimationController final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Returns the head of the player's current model; missing if the player has no view.
    static Engine::Handle<Engine::SceneObject> GetHead(const Data::GameInstance& character);

    void Init(Data::PlayerObject& shown);

    bool active() const { return object()->activeInTree(); }

    Engine::Handle<Engine::Animator> animator;
    Engine::Handle<Engine::SceneObject> head, footLeft, footRight, handThrow, pelvis;

private:
    void onEnable() override;
    void onDestroy() override { tails->Dispose(); }
    bool needsFrames() const override { return false; }

    void OnChangeState(Data::PlayerState previous, Data::PlayerState current);
    void OnChangeActivity(Data::PlayerActivity activity);
    void OnChangeSpeed(float speed);
    void OnAttack(const Data::GameInstance* target);
    void OnSuccessAttack(Multiplayer::HitResultTypes result);
    void OnStunned(bool stunned);
    void OnHit();
    void Play(std::string_view state);
    Engine::Routine WaitForAnimationEnd();

    Data::PlayerObject* playerObject = nullptr; // used only in the reactions to that player
    Engine::NotCloned<ConnectionCollector> tails;
};

} // namespace GameCore
