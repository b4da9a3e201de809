/*
 * Builds and searches the abilities of one role. One vector owns the objects in the order of
 * creation and serves the lookups; the other holds plain pointers to the same objects, sorted for
 * iteration. Disposing empties only the second, so lookups still find the disposed abilities.
 */
#include "simulation/gameplay/abilities/AbilityList.h"

#include "config/Config.h"
#include "simulation/gameplay/abilities/AbilityFactory.h"
#include "simulation/gameplay/abilities/items/ManiacItemAbilities.h"
#include "simulation/gameplay/abilities/items/SurvivorItemAbilities.h"
#include "simulation/gameplay/items/BaseItem.h"

#include <algorithm>
#include <utility>

namespace GameCore::Common::Game::Abilities {

AbilityList::AbilityList(Data::Role role) {
    for (const auto& [id, data] : Data::Config::Inst().Abilities) {
        if (data.role == role) AddAbility(AbilityFactory::CreateAbility(data));
    }
    for (const auto& ability : role == Data::Role::Maniac ? ManiacItemAbilities() : SurvivorItemAbilities()) {
        AddAbility(ability);
    }
    // Stable, so each group keeps its order: click A, auto B, click C becomes A, C, B.
    std::ranges::stable_partition(clickThenAuto, std::not_fn(&BaseAbility::isAuto));
}

void AbilityList::AddAbility(std::shared_ptr<BaseAbility> ability) {
    if (!ability) return;
    // The plain pointer is taken before the move, which leaves the shared pointer null.
    clickThenAuto.push_back(ability.get());
    allAbilities.push_back(std::move(ability));
}

void AbilityList::DisposeAbilities() {
    for (const auto& ability : allAbilities) ability->Dispose();
    clickThenAuto.clear();
}

BaseAbility* AbilityList::GetAbilityById(int id) const {
    const auto found = std::ranges::find(allAbilities, id, [](const auto& each) { return each->ability.id; });
    return found == allAbilities.end() ? nullptr : found->get();
}

BaseItemAbility* AbilityList::GetAbilityByItem(const Items::BaseItem& item) const {
    for (const auto& ability : allAbilities) {
        auto* const itemAbility = dynamic_cast<BaseItemAbility*>(ability.get());
        if (itemAbility && itemAbility->ItemGroup() == item.CooldownGroup()) return itemAbility;
    }
    return nullptr;
}

// Two passes over A, C, B with only B automatic visit B, A, C. The action must not dispose the
// list, since that would clear the vector being iterated.
void AbilityList::ForEachAbility(const std::function<void(BaseAbility&)>& action) const {
    for (const bool automatic : {true, false}) {
        for (BaseAbility* ability : *this) {
            if (ability->isAuto() == automatic) action(*ability);
        }
    }
}

} // namespace GameCore::Common::Game::Abilities
