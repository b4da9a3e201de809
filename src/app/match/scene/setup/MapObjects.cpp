/*
 * Connects the level's simulated objects to what stands for them in the scene. Fixed objects
 * already have views, which `BindAll` finds by unique id and hands to the `Bind` overload for
 * their type. Drops have none, so `ShowDrop` creates one when the drop first gets an entity and
 * hides it once the drop is collected. Drop subscriptions go into the caller's collector and hold
 * references to the driver and the drop, which must both outlive them.
 */
#include "app/common/flow/StateMachine.h"
#include "app/common/prefabs/PrefabObject.h"
#include "app/match/authoring/SpawnPoint.h"
#include "app/match/hud/actions/DropView.h"
#include "app/match/hud/actions/GoToButton.h"
#include "app/match/hud/actions/PlayerStatusbarManager.h"
#include "app/match/objects/CageController.h"
#include "app/match/objects/DoorController.h"
#include "app/match/objects/ExitController.h"
#include "app/match/objects/GateController.h"
#include "app/match/objects/GeneratorController.h"
#include "app/match/scene/LevelBehaviour.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/setup/MatchSetUp.h"
#include "config/Map.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/DropObject.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/Level.h"

namespace GameCore::MatchSetUp {
namespace {

void AddAbilityButtons(Data::GameInstance& target, const Engine::Handle<Engine::SceneObject>& anchor) {
    UI::PlayerStatusbarManager::inst()->InitTarget(target, anchor);
}

void Bind(DoorController& view, Data::Door& door) {
    view.door(door);
    AddAbilityButtons(door, view.spawnPoint->object());
}

void Bind(GateController& view, Data::Gate& gate) {
    view.gateType = AudioList::GetMapGateType(Data::Maps::Map{StateMachine::currentMap});
    view.DisableWalkability(); // an open gate frees its area again once it is bound
    view.gate(gate);
    AddAbilityButtons(gate, view.spawnPoint->object());
}

void Bind(GeneratorController& view, Data::Generator& generator) {
    view.generator(generator);
    AddAbilityButtons(generator, view.object());
}

void Bind(CageController& view, Data::Cage& cage) {
    view.cage(cage);
    AddAbilityButtons(cage, view.object());
    view.DisableWalkability();
}

// An exit is the one kind bound here that gets no ability buttons.
void Bind(ExitController& view, Data::Exit& exit) { view.exit(exit); }

// An object without a view is skipped, and a view without an object stays unbound. A `Bind`
// overload for a new kind must stand above this template: one declared below, in this namespace,
// would not be found for types from other namespaces.
void BindAll(const auto& views, const auto& objects) {
    for (auto* object : objects) {
        if (const auto found = views.find(object->uniqueId); found != views.end())
            Bind(*found->second, *object);
    }
}

Engine::Handle<UI::DropView> CreateDropView(LevelController& driver, Data::DropObject& drop) {
    const auto view = driver.levelData->drop.Instantiate(driver.container)->Get<UI::DropView>();
    // A drop without an item is shown as gold.
    UI::PrefabObject::InstantiatePrefabTransfromPrepare(
        drop.Item() ? drop.Item()->item.name : "Gold", view->item);
    view->object()->active(false);
    UI::GoToButton::Init(drop, view);
    return view;
}

void ShowDrop(LevelController& driver, Data::DropObject& drop, IConnectionCollector& tails) {
    // The view doesn't exist yet when the two lambdas are made, so they share a slot that starts
    // empty. `create` fills it once, and a later entity finds it filled and makes no second view.
    // `hide` may run while it is still empty, and then does nothing.
    const auto view = std::make_shared<Engine::Handle<UI::DropView>>();
    const auto create = [&driver, &drop, view](const std::shared_ptr<Data::DropEntity>& entity) {
        if (entity && !*view) *view = CreateDropView(driver, drop);
    };
    drop.entity.Bind(create).AddTo(tails);
    const auto hide = [view](bool isCollected) {
        if (isCollected && *view) (*view)->object()->active(false);
    };
    drop.collected.ListenUpdates(hide).AddTo(tails);
}

} // namespace

void BindMapObjects(Data::Level& level) {
    BindAll(DoorController::doors, level.doors());
    BindAll(GateController::gates, level.gates());
    BindAll(GeneratorController::generators, level.generators());
    BindAll(CageController::cages, level.cages());
    BindAll(ExitController::exits, level.exits());
}

void InitDrops(LevelController& driver, Data::Level& level, IConnectionCollector& tails) {
    for (Data::DropObject* drop : level.drops()) {
        // This is decided once, at the time of the call: a drop whose item is being carried then
        // gets no view here, even if it is put down later. Gold has no item, and so no carrier to
        // check.
        if (!drop->Item() || !drop->Item()->carrier.value()) ShowDrop(driver, *drop, tails);
    }
}

} // namespace GameCore::MatchSetUp
