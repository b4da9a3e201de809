/*
 * Counts down a player's item cooldowns, with one state per item group. SetCooldown starts a
 * group, Update lowers it step by step, and the cells handed out follow it. The server publishes
 * only the start and the end through CooldownSync; between them, a client counts down its own
 * Cooldown. NoCooldown has no state: setting it does nothing and its cells stay at 0.
 */
#include "simulation/gameplay/items/ItemGroupCooldowns.h"

#include "engine/core/Make.h"
#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Merge.h"
#include "tools/serialization/ReflectionUtil.h"

#include <algorithm>
#include <array>
#include <stdexcept>
#include <string>

namespace GameCore::Common::Game::Items {

namespace {

using enum ItemGroupTypes;

/// The position in this list is the replication key.
constexpr std::array ReplicatedGroups{
    Maniac_Compass,
    Maniac_Heart,
    Maniac_Invisiblity,
    Maniac_Knife,
    Maniac_Mask,
    Maniac_Spear,
    Maniac_Stimulator,
    Maniac_Stone,
    Survivor_Compass,
    Survivor_Flashlight,
    Survivor_Grenade,
    Survivor_HealItem,
    Survivor_HolyWater,
    Survivor_Invisibility,
    Survivor_RepairItem,
    Survivor_Stimulator,
    Survivor_UnlockItem};

// A total of 0 counts as no cooldown, which also avoids a division by zero.
float RemainingPart(float remaining, float total) {
    return remaining > 0 && total > 0 ? remaining / total : 0;
}

} // namespace

ItemGroupCooldownState::ItemGroupCooldownState(ItemGroupTypes key)
    : Key(key), CooldownPart(Merge(Cooldown, TotalCooldown, &RemainingPart)) {}

std::vector<Data::IGameInstanceState*> ItemGroupCooldownState::GatherStates() {
    using enum Tools::GameInstanceStatePhase;
    // Cooldown is left out: it changes with each step, and a client sets it from CooldownSync.
    static const Tools::StateFields<IGameInstanceState, ItemGroupCooldownState> fields{
        {"TotalCooldown", Normal, &ItemGroupCooldownState::TotalCooldown},
        {"CooldownSync", Normal, &ItemGroupCooldownState::CooldownSync}};
    return Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

void ItemGroupCooldownState::InitClient() {
    CooldownSync.Bind([this](float seconds) { Cooldown.value(seconds); }).AddTo(tails);
}

void ItemGroupCooldownState::StartCooldown(float cooldown, float cooldownMod) {
    // Undoes the modifier to get the configured length: 16 with modifier 0.8 gives 20, so the part
    // starts at 0.8. Setting the total first keeps a start from rest from showing the new time
    // against the old total.
    TotalCooldown.value(cooldownMod > 0 ? cooldown / cooldownMod : 0);
    Cooldown.value(cooldown);
    if (isServer) CooldownSync.value(cooldown);
}

void ItemGroupCooldownState::Update(float deltaTime) {
    if (Cooldown.value() <= 0) return;
    // The clamp makes the last step land exactly on 0, which the test below relies on: 0.1 left
    // and a step of 0.25 give 0, not -0.15.
    Cooldown.value(std::max(0.0f, Cooldown.value() - deltaTime));
    if (isServer && Cooldown.value() == 0) CooldownSync.value(0);
}

void ItemGroupCooldownState::Dispose() {
    tails.Dispose();
    GameInstanceStateComplex::Dispose();
}

ItemGroupCooldowns::ItemGroupCooldowns() {
    for (const ItemGroupTypes group : ReplicatedGroups) {
        Cooldowns.push_back(Engine::Make<ItemGroupCooldownState>(group));
    }
}

void ItemGroupCooldowns::InitServer() {
    for (const auto& state : Cooldowns) state->InitServer();
}

void ItemGroupCooldowns::InitClient() {
    for (const auto& state : Cooldowns) state->InitClient();
}

void ItemGroupCooldowns::SetCooldown(ItemGroupTypes group, float cooldown, float cooldownMod) {
    if (group != NoCooldown) StateOf(group).StartCooldown(cooldown, cooldownMod);
}

void ItemGroupCooldowns::Update(float delta) {
    for (const auto& state : Cooldowns) state->Update(delta);
}

std::shared_ptr<ICell<float>> ItemGroupCooldowns::GetGroupCooldownCell(ItemGroupTypes group) const {
    return group == NoCooldown ? StaticCell<float>::Intern(0) : Shared(StateOf(group).Cooldown);
}

std::shared_ptr<ICell<float>> ItemGroupCooldowns::GetGroupCooldownPartCell(ItemGroupTypes group) const {
    return group == NoCooldown ? StaticCell<float>::Intern(0) : StateOf(group).CooldownPart;
}

// Throws for a group that isn't in ReplicatedGroups, so a new group has to be entered there before
// an item uses it.
ItemGroupCooldownState& ItemGroupCooldowns::StateOf(ItemGroupTypes group) const {
    const auto found = std::ranges::find(Cooldowns, group, &ItemGroupCooldownState::Key);
    if (found != Cooldowns.end()) return **found;
    throw std::logic_error(
        "You should implement ItemGroupCooldownState in ItemGroupCooldowns with group key: " +
        std::to_string(static_cast<int>(group)));
}

} // namespace GameCore::Common::Game::Items
