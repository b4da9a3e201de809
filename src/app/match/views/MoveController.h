#pragma once

#include "config/CharacterViewTypes.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <cstdint>
#include <span>

namespace GameCore {

class TransparentObject;
class ViewsController;

/// The view of one player: places and turns the character, and shows what happens to it. It holds no state of
/// the match.
class MoveController : public Engine::Component {
public:
    static constexpr float LOCAL_PLAYER_SLOPE_LIMIT = 35;

    /// Builds the models. `otherViews` are the looks that the player may take on.
    void Init(
        Data::PlayerObject& shown,
        Data::CharacterViewTypes defaultView,
        std::span<const Data::CharacterViewTypes> otherViews = {});
    /// Binds the view to its player. Called once all views of the match exist.
    void Ready();
    /// Lists an effect of the local player on the HUD while it is shown.
    void CheckEffect(Common::Game::Effects::BaseEffect& effect);

    /// In the view's last frame the player is already disposed.
    Data::PlayerObject* playerObject() const { return player; }
    Data::PlayerData* playerData() const;
    /// What is drawn of the character. It may stand beside it, so whatever belongs to the picture follows it.
    Engine::Handle<Engine::SceneObject> figure() const;

    Engine::Handle<ViewsController> viewsController;
    Engine::Handle<TransparentObject> transparentObject;
    ConnectionCollector tails;

protected:
    virtual void AfterInit() {}
    void onFrame() override;
    void onDestroy() override;

private:
    void ShowOnHud();
    void FollowMovement();
    void ShowEffects();
    void FollowVisibility();
    void FollowModel();

    void PlaceAt(Tools::Point position);
    void Face(float facing);
    void Turn();
    void SnapIfDrifted();
    void OnInvisibility(bool invisible);
    void OnMorph(bool morph, std::int32_t charId);

    Data::PlayerObject* player = nullptr; // the driver keeps the level alive for its views
    float currentRotationAngle = 0;
    float speedCoefficient = 0;
};

} // namespace GameCore
