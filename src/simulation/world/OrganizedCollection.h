#pragma once

#include "reactive/cells/StaticCell.h"
#include "simulation/replication/GameInstance.h"

namespace GameCore::Common::Game {

/// Owns the objects of a match, and lists them by kind in the order of their registration.
///
/// Each list is built when it is first read, and lacks what is registered later.
class OrganizedCollection : public GameInstance {
public:
    const std::vector<GameInstance*>& instances() const { return registered; }
    const std::vector<PlayerObject*>& players() const;
    const std::vector<PlayerObject*>& survivors() const;
    const std::vector<PlayerObject*>& maniacs() const;
    const std::vector<GameInstance*>& mapObjects() const;
    const std::vector<Generator*>& generators() const;
    const std::vector<Door*>& doors() const;
    const std::vector<Cage*>& cages() const;
    const std::vector<Gate*>& gates() const;
    const std::vector<Exit*>& exits() const;
    const std::vector<DropObject*>& drops() const;
    /// The items that the drops hold now.
    std::vector<Items::BaseItem*> items() const;

    // These return null when there is none.
    PlayerObject* maniac() const;
    GameInstance* GetTarget(std::int32_t id) const;
    DropObject* GetDrop(std::int32_t id) const;

    /// Forgets all objects. They are freed with the collection, since others may still point to them.
    virtual void ClearLevel();

    Events::GameInstanceType GetInstanceType() const override;
    const ICell<Point>& Position() const override { return origin; }

protected:
    /// Appends an object that has its id. That may be the collection itself.
    void Register(std::shared_ptr<GameInstance> instance);
    void DisposeInstances();
    void FreeInstances() { owned.clear(); }

private:
    template <class T>
    using View = std::optional<std::vector<T*>>;

    struct Views {
        View<PlayerObject> players, survivors, maniacs;
        View<GameInstance> mapObjects;
        View<Generator> generators;
        View<Door> doors;
        View<Cage> cages;
        View<Gate> gates;
        View<Exit> exits;
        View<DropObject> drops;
    };

    std::vector<std::shared_ptr<GameInstance>> owned;
    std::vector<GameInstance*> registered;
    mutable Views views;
    StaticCell<Point> origin;
};

} // namespace GameCore::Common::Game
