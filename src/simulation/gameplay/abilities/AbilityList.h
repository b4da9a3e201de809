#pragma once

#include "config/Role.h"
#include "simulation/gameplay/abilities/BaseAbility.h"

#include <functional>

namespace GameCore::Common::Game::Abilities {

class BaseItemAbility;

/// Owns the abilities of one role: those of the configuration, followed by the item abilities. The lookups
/// return the first match, or null.
class AbilityList {
public:
    explicit AbilityList(Data::Role role);

    BaseAbility* GetAbilityById(int id) const;
    /// Finds it by the item's cooldown group.
    BaseItemAbility* GetAbilityByItem(const Items::BaseItem& item) const;
    /// Accepts subclasses of `TAbility`.
    template <class TAbility>
    TAbility* GetAbility() const;

    /// Visits the auto abilities first, whereas iterating yields them last.
    void ForEachAbility(const std::function<void(BaseAbility&)>& action) const;
    auto begin() const { return clickThenAuto.begin(); }
    auto end() const { return clickThenAuto.end(); }

protected:
    /// Iterating yields nothing afterwards. The objects stay, since views may still point to them.
    void DisposeAbilities();

private:
    void AddAbility(std::shared_ptr<BaseAbility> ability);

    std::vector<std::shared_ptr<BaseAbility>> allAbilities; // in the order of their creation
    std::vector<BaseAbility*> clickThenAuto;
};

template <class TAbility>
TAbility* AbilityList::GetAbility() const {
    for (const auto& ability : allAbilities) {
        if (auto* found = dynamic_cast<TAbility*>(ability.get())) return found;
    }
    return nullptr;
}

} // namespace GameCore::Common::Game::Abilities
