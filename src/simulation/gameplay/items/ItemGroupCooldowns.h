#pragma once

#include "simulation/gameplay/items/ItemGroupTypes.h"
#include "simulation/replication/GameInstanceState.h"
#include "simulation/replication/GameInstanceStateComplex.h"

#include <memory>
#include <vector>

namespace GameCore::Common::Game::Items {

/// The cooldown of one group. Only its start and its end are replicated; every copy counts down by itself.
class ItemGroupCooldownState final : public Data::GameInstanceStateComplex {
public:
    explicit ItemGroupCooldownState(ItemGroupTypes key);

    void InitServer() { isServer = true; }
    void InitClient();
    /// `cooldown` already includes the factor `cooldownMod`.
    void StartCooldown(float cooldown, float cooldownMod);
    void Update(float deltaTime);
    void Dispose() override;

    const ItemGroupTypes Key;
    Data::GameInstanceState<float> TotalCooldown;
    Data::GameInstanceState<float> CooldownSync; ///< the start value, or 0 once it has run out
    Cell<float> Cooldown;                        ///< the remaining seconds
    const std::shared_ptr<ICell<float>> CooldownPart;

private:
    std::vector<IGameInstanceState*> GatherStates() override;

    bool isServer = false;
    ConnectionCollector tails;
};

/// The cooldowns of all item groups of one player. `NoCooldown` never cools down.
class ItemGroupCooldowns final : public Data::GameInstanceStateComplex {
public:
    ItemGroupCooldowns();

    void InitServer();
    void InitClient();
    void SetCooldown(ItemGroupTypes group, float cooldown, float cooldownMod);
    void Update(float delta);

    /// The remaining seconds.
    std::shared_ptr<ICell<float>> GetGroupCooldownCell(ItemGroupTypes group) const;
    /// The remaining part of the total.
    std::shared_ptr<ICell<float>> GetGroupCooldownPartCell(ItemGroupTypes group) const;

private:
    std::vector<IGameInstanceState*> GatherStates() override { return NumberInOrder(Cooldowns); }
    ItemGroupCooldownState& StateOf(ItemGroupTypes group) const;

    std::vector<std::shared_ptr<ItemGroupCooldownState>> Cooldowns;
};

} // namespace GameCore::Common::Game::Items
