/*
 * Declares the types of a match without defining them, so that headers can hold pointers and
 * references to them without including each other. Code that calls a method, reads a member or
 * uses dynamic_cast on such a type has to include its real header. The using declarations at the
 * end bring names from one namespace into another, and must stay below the declarations they refer
 * to.
 */
#pragma once

#include "reactive/fwd.h"

#include <cstdint>

/// The classes of a match, for headers that only refer to them.

namespace Engine {
class Routine;
}

namespace Events {
// An enum can be declared ahead only with a fixed underlying type, and this type must be the same
// in the definition.
enum GameEventType : int;
enum GameInstanceType : int;
class CancelAbilityInput;
class EmotionInput;
class GameEventInfo;
class GameInstanceCreateInfo;
class GameInstanceUpdateInfo;
class InspectPlayerInput;
class MoveInput;
class StartGameMessage;
class UpdateStateMessage;
class UseAbilityInput;
} // namespace Events

namespace GameSimulation::Utils {
class Logger;
}

namespace GameCore::Tools {
class Coro;
struct Point;
} // namespace GameCore::Tools

namespace GameCore::Data {
enum class CharacterPropertyEnum : std::int32_t;
// A scoped enum without a stated type has int underneath, so its definition can't choose another
// type unless this line changes too.
enum class MinimapEvent;
enum class PlayerActivity;
enum class PlayerState;
struct CharacterData;
struct LevelData;
struct MinimapNotification;
struct PlayerData;
struct SpawnData;
struct ViewerTurn;
class AbilityActors;
class Anchor;
class DropEntity;
class DropObject;
class GameInstance;
class GameInstanceStateProgress;
class IDropStatus;
class IGameInstanceState;
class MapPoint;
class PlayerObject;
class PlayerRecover;
class Step;
class SurvivorRules;

// Being inline, the namespace lets Data::Cage find MapObjects::Cage, which the using declarations
// below rely on.
inline namespace MapObjects {
class Cage;
class Door;
class Exit;
class Gate;
class Generator;
} // namespace MapObjects
} // namespace GameCore::Data

namespace GameCore::Multiplayer {
enum class HitResultTypes : std::uint8_t;
class IGameHost;
} // namespace GameCore::Multiplayer

namespace GameCore::Common::Game {
enum class VisibilityBlock;
class AStarCarrier;
class IRaycaster;
class Level;
class LevelAbilities;
class LevelDistances;
class LevelSteps;
class LevelVisibility;
class PlayerMovement;

namespace AI {
class PlayerAI;
}
namespace Abilities {
class BaseAbility;
class PlayerAbilities;
} // namespace Abilities
namespace Effects {
class BaseEffect;
class PlayerEffects;
} // namespace Effects
namespace Items {
class BaseItem;
class PlayerItems;
} // namespace Items
namespace Multiplayer {
// This nested Multiplayer hides GameCore::Multiplayer for code inside Common::Game, so names of
// the outer one are written there with their full path.
class PlayerRelay;
class RemoteInput;
class UpdateStatesContext;
} // namespace Multiplayer
namespace Properties {
class PlayerProperties;
}
namespace Skills {
class PlayerSkills;
}
namespace Stats {
enum class PlayerStat : std::int32_t;
class PlayerStats;
} // namespace Stats

// The rules of the game name these all the time.
using Data::Cage;
using Data::CharacterPropertyEnum;
using Data::Door;
using Data::DropObject;
using Data::Exit;
using Data::GameInstance;
using Data::Gate;
using Data::Generator;
using Data::PlayerObject;
using Data::PlayerState;
using ::GameCore::Multiplayer::HitResultTypes;
using Tools::Point;
} // namespace GameCore::Common::Game

namespace GameCore::Data {
using Common::Game::Level;
using Tools::Point;
} // namespace GameCore::Data
