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
/// disguise that isn't worn, follows the player's condition but plays no actions.
class AnimationController final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    // These refer to the player's current model, and are missing if the player has no view.
    static Engine::Handle<AnimationController> Of(const Data::GameInstance& character);
    static Engine::Handle<Engine::SceneObject> GetHead(const Data::GameInstance& character);

    void Init(Data::PlayerObject& shown);

    /// Where a part is when the figure doesn't step aside, as the simulation has it.
    Engine::Vector3 SimulatedPlaceOf(const Engine::SceneObject& part) const;

    bool active() const { return object()->activeInTree(); }
    /// Does nothing while the figure is already dying or dead.
    void PlayDeadAnim();

    Engine::Handle<Engine::Animator> animator;
    Engine::Handle<Engine::SceneObject> body; ///< all that is drawn
    Engine::Handle<Engine::SceneObject> head, footLeft, footRight, handThrow, pelvis;

private:
    void onDestroy() override { tails->Dispose(); }
    bool needsFrames() const override { return false; }

    void FollowCondition();
    void FollowActions();

    void OnChangeState(Data::PlayerState previous, Data::PlayerState current);
    void OnChangeActivity(Data::PlayerActivity activity);
    void OnChangeSpeed(float speed);
    void OnAttack(const Data::GameInstance* target);
    void OnSuccessAttack(Multiplayer::HitResultTypes result);
    void OnStunned(bool stunned);
    void OnHit();
    void Play(std::string_view state);
    Engine::Routine WaitForAnimationEnd();

    Engine::Handle<Engine::SceneObject> wounds, stars;
    Data::PlayerObject* playerObject = nullptr;
    Engine::NotCloned<ConnectionCollector> tails;
};

} // namespace GameCore
