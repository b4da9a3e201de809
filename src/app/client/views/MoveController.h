#pragma once

#include "config/CharacterViewTypes.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

#include <memory>
#include <span>

namespace Engine {
class PathRequester;
}

namespace GameCore {

class TransparentObject;
class ViewsController;

/// The view of one player: places and turns the character, and shows what happens to it. It holds no state of
/// the match.
class MoveController : public Engine::Component {
public:
    static constexpr float LOCAL_PLAYER_SLOPE_LIMIT = 35;

    MoveController();
    ~MoveController() override;

    /// Builds the models. `otherViews` are the looks that the player may take on.
    void Init(
        Data::PlayerObject& shown,
        Data::CharacterViewTypes defaultView,
        std::span<const Data::CharacterViewTypes> otherViews = {});
    /// Binds the view to its player. Called once all views of the match exist.
    void Ready();
    /// Lists an effect of the local player on the HUD while it is shown.
    void CheckEffect(Common::Game::Effects::BaseEffect& effect);

    /// Returns null once the player is disposed: a view outlives its level until the end of that frame.
    Data::PlayerObject* playerObject() const;
    /// Returns null once the player is disposed.
    Data::PlayerData* playerData() const;

    Engine::Handle<ViewsController> viewsController;
    Engine::Handle<TransparentObject> transparentObject;
    ConnectionCollector flingSub; ///< for the driver, while the local player inspects this one
    ConnectionCollector tails;

protected:
    virtual void AfterInit() {}
    void onFrame() override;
    void onDestroy() override;

private:
    void FollowMovement(Data::PlayerObject& shown);
    void ShowEffects(Data::PlayerObject& shown);
    void ShowOnHud(Data::PlayerObject& shown);
    void BindModel(Data::PlayerObject& shown);

    void PlaceAt(Tools::Point position);
    void Face(float facing);
    void Turn();
    void SnapIfDrifted(const Data::PlayerObject& shown);

    std::weak_ptr<Data::PlayerObject> player;
    std::unique_ptr<Engine::PathRequester> pathRequester; // `Level::PathfindingControllers` points to it
    float currentRotationAngle = 0;
    float speedCoefficient = 0;
};

} // namespace GameCore
