#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <vector>

namespace Engine {
class Button;
class Image;
class TextLabel;
class Tweener;
} // namespace Engine

namespace GameCore::Common::Game::Abilities {
class IAbilityTargetStatus;
}

namespace GameCore::UI {

class AbilityRing;
class UIFollowTarget;

/// The button over a target, by which the local player walks there and uses an ability on it. It shows and
/// colours itself as the ability's status for that target says.
class UIAbilityButton final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Init(Data::GameInstance& target, Common::Game::Abilities::BaseAbility& ability);
    /// Floats a change, in percent, over the first button that was made for the target, if there is one.
    static void PlayNumericAnimation(const Data::GameInstance& target, float value);

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    void BindToStatus();
    void SetColored(bool isColored);
    void SetShown(bool isShown);
    void OnProgress(float progress);
    /// Plays the done animation where the action has ended. The status is ignored meanwhile.
    void DoneAction();
    void FinishingTweens();
    void OnClick();
    bool isCurrentAbility() const;

    Engine::Handle<UIFollowTarget> follower;
    Engine::Handle<Engine::SceneObject> container, title;
    /// Active while the ability is in use: a tap that misses the button must not walk the player away.
    Engine::Handle<Engine::SceneObject> surroundings;
    Engine::Handle<Engine::Button> button;
    Engine::Handle<Engine::Image> picture;
    Engine::Handle<AbilityRing> border;
    Engine::Handle<Engine::TextLabel> text;
    Engine::Handle<Engine::Tweener> tweenAlphaMain; // the longest of the done animation
    std::vector<Engine::Handle<Engine::Tweener>> doneTweens;

    Common::Game::Abilities::IAbilityTargetStatus* status = nullptr;
    ConnectionCollector _showStatusConnector;
    ConnectionCollector tails;
};

} // namespace GameCore::UI
