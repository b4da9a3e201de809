#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

namespace GameCore {
class LevelController;
class MoveController;
} // namespace GameCore

/// The steps by which `LevelController` connects a level to the scene and the HUD. The subscriptions that
/// they put into `tails` must end before the level is disposed.
namespace GameCore::MatchSetUp {

/// Creates the player's view, and registers it with the camera and the HUD.
Engine::Handle<MoveController> CreateCharacter(LevelController& driver, Data::PlayerObject& player);
/// Points the camera at the local player, and shows it what happens to it.
void InitLocalCharacter(
    LevelController& driver, const Engine::Handle<MoveController>& view, IConnectionCollector& tails);

/// Hands each door, gate, generator, cage and exit to its view in the scene, if it has one.
void BindMapObjects(Data::Level& level);
/// Shows each drop that isn't carried, as soon as it holds something.
void InitDrops(LevelController& driver, Data::Level& level, IConnectionCollector& tails);

/// Marks the screams of all survivors on everybody's minimap, and passes them on to the views.
void RelayScreams(Data::Level& level, IConnectionCollector& tails);
/// Fades the four layers of the chase music in, one after the other, as the fear grows.
void MixChaseMusic(float fear);
/// Whether the viewer gets a footprint for this foot contact.
bool LeavesFootprint(const Data::Step& step, const Data::PlayerObject& viewer);

} // namespace GameCore::MatchSetUp
