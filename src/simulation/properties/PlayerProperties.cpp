/*
 * Builds the live cells for a player's numeric properties, flags and visible minimap events, and
 * caches them so that repeated requests share one cell. A numeric property merges its configured
 * setup with sums over the effects, skills and items; a flag merges the carriers that pass a
 * filter. Both reach those sets through FollowWhenReady, which waits for the level. Speed and
 * footprint time are then composed from these properties and flags.
 */
#include "simulation/properties/PlayerProperties.h"

#include "engine/core/math/Mathf.h"
#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Aggregates.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/skills/PlayerSkills.h"
#include "simulation/world/Level.h"

#include <algorithm>

namespace GameCore::Common::Game::Properties {
namespace {

/// Returns the maniac's property that is subtracted from this one.
CharacterPropertyEnum CounterPropertyOf(CharacterPropertyEnum property) {
    using enum Data::CharacterPropertyEnum;
    switch (property) {
    case free:
    case open_gate:
    case repair:
        return repression;
    case step_time:
    case step_wounded_time:
        return pursuit;
    case heal:
    case heal_self:
        return wounds;
    case death_time:
        return death_speedup;
    case scream_pain_chance:
    case scream_fear_chance:
    case explosion_chance:
        return fear;
    default:
        return NoProperty;
    }
}

} // namespace

/// Returns a cell that holds the default of T until the level is ready. Effects, items and skills are only
/// complete by then, and some cells are requested earlier.
template <class T, class MakeInput>
std::shared_ptr<ICell<T>> PlayerProperties::FollowWhenReady(MakeInput makeInput) {
    const auto cell = std::make_shared<Cell<T>>();
    const auto follow = [cell, makeInput](bool ready) {
        // The input is made only now, not when the cell is requested. A false value leaves the
        // present input in place.
        if (ready) cell->SetInputCell(makeInput());
    };
    player->level->ReadyStream.Bind(follow).AddTo(connections);
    return cell;
}

template <class T, class Key>
std::shared_ptr<ICell<T>>
PlayerProperties::SumOfAllSets(std::shared_ptr<ICell<T>> (PropertyCarrierSet::*sum)(Key), Key key) {
    // A value-initialized key selects nothing, so a shared constant replaces a subscription to
    // every set.
    if (key == Key{}) return StaticCell<T>::Intern(0);
    return FollowWhenReady<T>([this, sum, key] {
        return MergeSum(
            CellsOf(SetsOf(Sources::All), [&](PropertyCarrierSet* set) { return (set->*sum)(key); }));
    });
}

std::shared_ptr<ICell<float>> PlayerProperties::GetProperty(CharacterPropertyEnum property) {
    // Making a property can add another entry to this same map, when the player is itself the
    // maniac and the property has a counter. References into a std::map survive insertions, so
    // this one stays valid. The counters have no counter of their own, which ends the recursion
    // after one step.
    auto& cell = propertyCells[property];
    if (!cell) cell = MakeProperty(property);
    return cell;
}

BasicPropertySetup PlayerProperties::GetPropertySetup(CharacterPropertyEnum property) const {
    return BasicPropertySetup::Of(property, player->data(), player->playerData()->level);
}

std::shared_ptr<ICell<float>> PlayerProperties::MakeProperty(CharacterPropertyEnum property) {
    // The setup is copied into the cell's function, so a cell keeps the level and configuration it
    // was made with. GetPropertySetup itself reads them anew on each call.
    const BasicPropertySetup setup = GetPropertySetup(property);
    const auto counter = CounterOf(property);
    const auto attributeBonus = SumOfAllSets(&PropertyCarrierSet::GetAttributeBonus, setup.Attribute);
    const auto attributeModifier = SumOfAllSets(&PropertyCarrierSet::GetAttributeModifier, setup.Attribute);
    const auto propertyBonus = SumOfAllSets(&PropertyCarrierSet::GetPropertyBonus, property);
    const auto propertyModifier = SumOfAllSets(&PropertyCarrierSet::GetPropertyModifier, property);

    // The counter is no input: it is only sampled when the player's own bonuses change.
    const auto finalValue = [setup, counter](int points, float bonus, float modifier) {
        return setup.GetFinalValue(counter->value(), points, bonus, modifier);
    };
    // The two modifiers are added before they scale the value: 0.1 and 0.2 give a factor of 1.3,
    // not 1.32.
    return Merge(
        attributeBonus, propertyBonus, MergeSumParams(attributeModifier, propertyModifier), finalValue);
}

std::shared_ptr<ICell<float>> PlayerProperties::CounterOf(CharacterPropertyEnum property) const {
    const CharacterPropertyEnum counter = CounterPropertyOf(property);
    // The maniac is looked up once, when the property cell is made. Without one at that moment,
    // the cell keeps a counter of 0.
    const PlayerObject* const maniac = player->level->maniac();
    if (counter == CharacterPropertyEnum::NoProperty || !maniac) return StaticCell<float>::Intern(0);
    return maniac->GetProperty(counter);
}

std::shared_ptr<ICell<bool>> PlayerProperties::CanSeeEvent(Data::MinimapEvent event) {
    // These cases never change, so they need neither a cache entry nor a wait for the level.
    if (event == Data::MinimapEvent::Compass || player->IsManiac()) return StaticCell<bool>::Intern(true);
    auto& cell = canSeeEventCells[event];
    if (cell) return cell;
    // Only effects and skills are asked here; items have no say in which events are seen.
    return cell = FollowWhenReady<bool>([this, event] {
               return MergeAnyTrue(
                   player->playerEffects->GetCanSeeEventProperty(event),
                   player->playerSkills->GetCanSeeEventProperty(event));
           });
}

std::shared_ptr<ICell<bool>> PlayerProperties::GetFlag(Sources sources, const CarrierFilter& filter) {
    // The key holds the sources as well as the interface, so the same interface asked of all sets
    // and of effects alone gives two separate flags.
    auto& flag = flags[{sources, filter.type}];
    if (flag) return flag;
    // The filter is captured by copy because the function may run long after the caller's
    // temporary filter is gone.
    return flag = FollowWhenReady<bool>([this, sources, filter] {
               PropertyCarrierSet::CarrierCells carriers;
               for (PropertyCarrierSet* set : SetsOf(sources)) {
                   // The carriers of all chosen sets go into one list, so a single merged cell
                   // answers for them together.
                   std::ranges::move(set->GetPropertyCarriers(filter), std::back_inserter(carriers));
               }
               return MergeAnyNotNullAndTrue(carriers, filter.passes);
           });
}

// The pointers do not own the sets; the player does, so they are meant for immediate use.
std::vector<PropertyCarrierSet*> PlayerProperties::SetsOf(Sources sources) const {
    if (sources == Sources::Effects) return {player->playerEffects.get()};
    if (sources == Sources::Skills) return {player->playerSkills.get()};
    return {player->playerEffects.get(), player->playerSkills.get(), player->playerItems.get()};
}

std::shared_ptr<ICell<float>> PlayerProperties::speed() {
    if (speedCell) return speedCell;
    const auto isDenied = GetPropertyAny<IDenyProperty<IMoveAction>>();
    const auto fullSpeed = GetProperty(CharacterPropertyEnum::speed);
    const auto slow = GetProperty(CharacterPropertyEnum::slow);
    return speedCell = Merge(isDenied, fullSpeed, slow, [](bool denied, float full, float slowedBy) {
               // A full speed of 4 slowed by 0.25 gives 3. The clamp stops a slow above 1 from
               // making the speed negative, and one below 0 from raising it. A denied move
               // overrides both.
               return denied ? 0 : full * (1 - Engine::Mathf::Clamp01(slowedBy));
           });
}

std::shared_ptr<ICell<float>> PlayerProperties::steps() {
    if (stepsCell) return stepsCell;
    // The cell must exist before the bindings below, since SampleSteps writes to it.
    stepsCell = std::make_shared<Cell<float>>();
    player->state.Bind([this] { SampleSteps(); }).AddTo(connections);
    // The flags only know the skills once the level is ready.
    player->level->ReadyStream.OnChanged([this] { SampleSteps(); }, Priority::Post).AddTo(connections);
    return stepsCell;
}

// Chooses the source of the footprint time on a state change or when the level's readiness
// changes. The flag is only sampled, so a change to it in between waits for the next call, whereas
// the chosen property stays connected as an input.
void PlayerProperties::SampleSteps() {
    // Every state except Normal uses the wounded variants, not just Wounded.
    const bool isUnhurt = player->CheckState(PlayerState::Normal);
    const auto leavesNone =
        isUnhurt ? GetPropertyAny<INoNormalStepsProperty>() : GetPropertyAny<INoWoundedStepsProperty>();
    if (leavesNone->value()) return stepsCell->value(0);
    stepsCell->SetInputCell(
        GetProperty(isUnhurt ? CharacterPropertyEnum::step_time : CharacterPropertyEnum::step_wounded_time));
}

std::shared_ptr<ICell<float>> PlayerProperties::fearMultiplier() {
    return player->playerEffects->GetEffect<Effects::BrokenHeartEffect>()->fearMultiplier();
}

// For a maniac the answer follows the mask effect's active cell; any other player gets a constant
// true.
std::shared_ptr<ICell<bool>> PlayerProperties::canOpenDoors() {
    if (!player->IsManiac()) return StaticCell<bool>::Intern(true);
    return player->playerEffects->GetEffect<Effects::AncientMaskEffect>()->active();
}

std::shared_ptr<ICell<bool>> PlayerProperties::CanHoldDoors() { return StaticCell<bool>::Intern(true); }

void PlayerProperties::Dispose() {
    // Connections go first: their callbacks capture this object and could otherwise give a cell a
    // new input after its disposal.
    connections.Dispose();
    for (const auto& [key, flag] : flags) flag->Dispose();
    for (const auto& [property, cell] : propertyCells) cell->Dispose();
}

} // namespace GameCore::Common::Game::Properties
