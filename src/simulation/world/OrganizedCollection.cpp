/*
 * Sorts the registered objects into typed lists, each made by one scan with a dynamic_cast and
 * then cached. Register feeds two lists: the raw pointers that scans and id lookups read, and the
 * shared pointers that keep the objects alive. ClearLevel empties the first and the cached views
 * but not the second, so disposal still reaches objects that can no longer be looked up.
 */
#include "simulation/world/OrganizedCollection.h"

#include "messages/events.pb.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/DropObject.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "tools/Extensions.h"

#include <functional>

namespace GameCore::Common::Game {

namespace {

/// Returns the view, after filling it with the instances of its class that pass the test.
template <class T, class Test>
const std::vector<T*>&
ViewOf(std::optional<std::vector<T*>>& view, const std::vector<GameInstance*>& instances, Test test) {
    // An engaged view counts as built even if it is empty, so a kind with no objects isn't scanned
    // for again.
    if (view) return *view;
    view.emplace();
    for (GameInstance* instance : instances) {
        T* const typed = dynamic_cast<T*>(instance);
        // The test runs only after a successful cast. Through std::invoke it may be a lambda or a
        // pointer to a member function.
        if (typed && std::invoke(test, typed)) view->push_back(typed);
    }
    return *view;
}

template <class T>
const std::vector<T*>&
ViewOf(std::optional<std::vector<T*>>& view, const std::vector<GameInstance*>& instances) {
    return ViewOf(view, instances, [](const T*) { return true; });
}

} // namespace

const std::vector<PlayerObject*>& OrganizedCollection::players() const {
    return ViewOf(views.players, registered);
}

const std::vector<PlayerObject*>& OrganizedCollection::survivors() const {
    return ViewOf(views.survivors, registered, std::not_fn(&PlayerObject::IsManiac));
}

const std::vector<PlayerObject*>& OrganizedCollection::maniacs() const {
    return ViewOf(views.maniacs, registered, &PlayerObject::IsManiac);
}

const std::vector<GameInstance*>& OrganizedCollection::mapObjects() const {
    return ViewOf(views.mapObjects, registered, &GameInstance::IsMapObject);
}

const std::vector<Generator*>& OrganizedCollection::generators() const {
    return ViewOf(views.generators, registered);
}

const std::vector<Door*>& OrganizedCollection::doors() const { return ViewOf(views.doors, registered); }
const std::vector<Cage*>& OrganizedCollection::cages() const { return ViewOf(views.cages, registered); }
const std::vector<Gate*>& OrganizedCollection::gates() const { return ViewOf(views.gates, registered); }
const std::vector<Exit*>& OrganizedCollection::exits() const { return ViewOf(views.exits, registered); }
const std::vector<DropObject*>& OrganizedCollection::drops() const { return ViewOf(views.drops, registered); }

// Built anew on each call, unlike the views, because a drop's item can change. Drops without one
// are skipped.
std::vector<Items::BaseItem*> OrganizedCollection::items() const {
    std::vector<Items::BaseItem*> held;
    for (const DropObject* drop : drops()) {
        if (Items::BaseItem* const item = drop->Item()) held.push_back(item);
    }
    return held;
}

PlayerObject* OrganizedCollection::maniac() const { return maniacs().empty() ? nullptr : maniacs().front(); }

// Searches the registered objects rather than a view, so it also finds those registered after the
// views were built.
GameInstance* OrganizedCollection::GetTarget(std::int32_t id) const {
    return Tools::Extensions::FirstMatch(
        registered, [id](const GameInstance* instance) { return instance->instanceId == id; });
}

DropObject* OrganizedCollection::GetDrop(std::int32_t id) const {
    // An id of another kind of object gives null, just as an unknown id does.
    return dynamic_cast<DropObject*>(GetTarget(id));
}

void OrganizedCollection::ClearLevel() {
    registered.clear();
    // The views hold raw pointers to the same objects and would go on listing them. This destroys
    // the vectors, so references returned earlier by the list getters mustn't be used afterwards.
    views = {};
}

Events::GameInstanceType OrganizedCollection::GetInstanceType() const { return Events::Level; }

void OrganizedCollection::Register(std::shared_ptr<GameInstance> instance) {
    registered.push_back(instance.get());
    // A shared pointer to itself would keep the collection alive for as long as it held it.
    if (instance.get() != this) owned.push_back(std::move(instance));
}

void OrganizedCollection::DisposeInstances() {
    // Goes by ownership, which leaves out the collection itself.
    for (const auto& instance : owned) instance->Dispose();
}

} // namespace GameCore::Common::Game
