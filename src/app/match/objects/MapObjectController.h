#pragma once

#include "app/match/authoring/IMapObjectController.h"
#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace GameCore {

class SpawnPoint;

/// The started views of one class, by the id of their spawn point.
template <class View>
using ViewTable = std::map<std::string, Engine::Handle<View>>;

/// The base of the views of doors, gates, generators, cages and exits. A view owns no match state: it shows
/// the simulation object that it is bound to, once per match.
class MapObjectController : public Engine::Component, public IMapObjectController {
public:
    static const Engine::FieldTable fields;

    Engine::Handle<SpawnPoint> spawnPoint;

    void ExportPrepare(Data::GameInstance&) const override {}
    Engine::Handle<Engine::SceneObject> GetParent() const override { return object(); }
    Engine::Handle<Engine::SceneObject> GetSceneObject() const final;
    std::shared_ptr<Data::SpawnData> GetSpawnData() final;

protected:
    /// The view's key in the table of its class.
    const std::string& spawnId();
    /// Replaces the instance's spawn data by the scene's.
    void AdoptSpawnPoint(Data::GameInstance& instance) const;
    /// Plays a sound at the view's position.
    void PlaySound(std::string_view sound) const;
    /// Returns false for further calls in a frame. A blow arrives twice where its outcome is decided.
    bool IsNewBlow();

    /// Wraps a member function as a listener that does nothing once the view is destroyed. The simulation
    /// object, which keeps the subscription, may outlive the scene.
    template <class View, class... Arguments>
    auto WhileAlive(void (View::*reaction)(Arguments...)) {
        return [view = Engine::Handle<View>(static_cast<View*>(this)), reaction](Arguments... arguments) {
            if (view) (view.get()->*reaction)(arguments...);
        };
    }

private:
    std::string ownSpawnId;
    std::int64_t frameOfLastBlow = -1;
};

} // namespace GameCore
