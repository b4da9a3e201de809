#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"
#include "tools/geometry/Rectangle.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace GameCore::Data {

/// An object of a match, with its replicated states. `Engine::Make` makes it, and its level owns it.
///
/// The level calls `Prepare` and then `Init` when the match starts, and `Dispose` when it ends.
class GameInstance : public std::enable_shared_from_this<GameInstance> {
public:
    GameInstance();
    virtual ~GameInstance();
    void Constructed();

    std::int16_t instanceId = 0; ///< 0 until a level registers it
    std::string uniqueId;        ///< names its view in the map's scene
    Level* level = nullptr;
    std::shared_ptr<SpawnData> spawnPoint; ///< null for what the level's data doesn't place
    bool isLocal = false;                  ///< the player of this device
    ConnectionCollector tails;             ///< subscriptions that end when it is disposed

    /// Whether the rules run on this side.
    virtual bool isServer() const;
    bool isRemote() const { return !isLocal && !isServer(); }
    bool IsOfflineLocal() const { return isLocal && isServer(); }

    virtual bool IsPlayer() const { return false; }
    virtual bool IsMapObject() const { return false; }
    virtual Events::GameInstanceType GetInstanceType() const;
    /// The one number that tells most about it, such as its progress.
    virtual float GetState() const { return 0; }

    virtual const ICell<Point>& Position() const = 0;
    virtual Point GetPosition() const;
    float Distance(Point target) const { return GetPosition().Distance(target); }
    float Distance(const GameInstance& target) const { return Distance(target.GetPosition()); }
    float Direction(Point target) const { return GetPosition().Direction(target); }
    float Direction(const GameInstance& target) const { return Direction(target.GetPosition()); }

    /// Its footprint, if it has one.
    std::optional<Tools::Rectangle> Rect() const;
    /// The spots from which players work on it.
    const std::vector<Point>& anchors() const;
    void anchors(std::vector<Point> v) { knownAnchors = std::move(v); }
    /// Returns the anchor nearest to the player, or its own position if it has none.
    Point GetAnchor(const PlayerObject& player) const;
    bool IsPositionNearAnyAnchor(Point point, float precision) const;

    /// The players who work on it with this property.
    AbilityActors& GetAbilityActors(CharacterPropertyEnum property);
    void AddActor(PlayerObject& player, CharacterPropertyEnum property);
    void RemoveActor(PlayerObject& player, CharacterPropertyEnum property);

    virtual void Prepare() {}
    /// Subscribes `Update` to the level's clock.
    void Init();
    virtual void Update(float /*delta*/) {}
    /// Ends its subscriptions. It stays registered, and keeps its states.
    void Destroy() { tails.Dispose(); }
    virtual void Dispose();
    bool Disposed() const { return disposed; }

    /// Returns its start record.
    Events::GameInstanceCreateInfo Create();
    /// Applies a start record.
    virtual void Create(const Events::GameInstanceCreateInfo& info);
    /// Returns what has changed since the last record.
    Events::GameInstanceUpdateInfo Serialize();
    void Deserialize(const Events::GameInstanceUpdateInfo& info, float time);
    /// Adds what the viewer lacks. The first object that has something to add makes the message.
    void CollectUpdate(std::optional<Events::UpdateStateMessage>& message, const ViewerTurn& turn);
    /// Has its views show the current values at once, without smoothing.
    void ForceUpdateCurrentState();

    /// Writes to the console of the level's host.
    void Log(std::string_view text) const;
    std::string ToString() const;

protected:
    /// Makes the states that need the whole object.
    virtual void PreInit() {}
    /// Returns the states in the order of their keys: `GatherStateFieldsSortedByPhaseAndName` of the class's
    /// table.
    virtual std::vector<IGameInstanceState*> GatherStates() { return {}; }

private:
    std::vector<IGameInstanceState*> states;
    std::vector<std::unique_ptr<AbilityActors>> actorLists;
    mutable std::vector<Point> knownAnchors;
    bool disposed = false;
};

/// Returns the id under which messages name the object: 0 for none.
inline std::int16_t IdOf(const GameInstance* instance) { return instance ? instance->instanceId : 0; }
inline std::string ToText(const GameInstance& instance) { return instance.ToString(); }

} // namespace GameCore::Data
