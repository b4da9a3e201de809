#pragma once

#include "engine/core/Routine.h"
#include "reactive/cells/CellsGraph.h"
#include "simulation/fwd.h"
#include "simulation/gameplay/items/ItemGroupCooldowns.h"
#include "simulation/properties/PropertyCarrierSet.h"
#include "simulation/replication/GameInstanceStateComplex.h"

#include <cstddef>
#include <cstdint>
#include <memory>
#include <typeindex>
#include <vector>

namespace GameCore::Common::Game::Items {

/// The item slots and item cooldowns of one player. A slot only refers to its item, which a drop object owns.
class PlayerItems final : public Data::GameInstanceStateComplex, public Properties::PropertyCarrierSet {
public:
    using Slot = Cell<BaseItem*>;
    static constexpr std::size_t SlotCount = 4;

    explicit PlayerItems(PlayerObject& owner);

    void Start();
    void Dispose() override;

    /// Uses an item on its first available target, or toggles it as the auto-cast item. Returns false if the
    /// use was refused or the item was unselected.
    bool TriggerItem(BaseItem* item);
    /// Makes the item the source of its ability until another one is selected.
    void SelectItemAsAutocast(BaseItem& item);
    void UnselectItemAsAutoCast();
    /// Puts an item into a slot, counted from 0. Does nothing off the server, or without such a slot.
    void AddItem(BaseItem& item, std::size_t slotNumber);
    /// Consumes one unit and reports it to the host. The last one empties the slot.
    void UseItem(BaseItem& item);

    const std::vector<std::shared_ptr<Slot>>& slots() const { return slotCells; }
    /// Considers only as many slots as the player's `slot` property allows. Returns null if those are full.
    Slot* GetEmptySlot() const;
    std::shared_ptr<ICell<bool>> HasEmptySlotCell() const { return hasEmptySlot; }
    bool HasEmptySlot() const { return hasEmptySlot->value(); }
    /// Whether the player's state lets him pick up drops.
    std::shared_ptr<ICell<bool>> carrierCanPickDrop() const;

    /// Matches the exact class. Returns null if no slot holds one.
    BaseItem* GetItemOfType(std::type_index type) const;
    template <class TItem>
    TItem* GetItemOfType() const {
        return static_cast<TItem*>(GetItemOfType(typeid(TItem)));
    }
    bool HasItem(const BaseItem& item) const;
    /// The items in slot order, without the empty slots.
    std::vector<BaseItem*> items() const;

    /// Every class of items.
    static const std::vector<std::type_index>& AllItemTypes();

    bool IsServer() const;
    bool IsLocal() const;
    bool IsRemote() const { return !IsLocal() && !IsServer(); }

    const std::shared_ptr<ItemGroupCooldowns> GroupCooldowns;
    CellsGraph UpdateGraph; ///< the parent graph of this player's drop statuses

private:
    std::vector<IGameInstanceState*> GatherStates() override { return NumberInOrder(members); }
    std::vector<Contributor> Contributors() override;
    CarrierCells Places() override;

    BaseItem* ReceiveItem(std::int32_t instanceId);
    void OnSlotChanged(BaseItem* before, BaseItem* now);
    bool StartAbilityOf(BaseItem& item);
    bool ToggleAutoCast(BaseItem& item);
    void SendUseItem(std::int32_t itemId) const;
    Engine::Routine UpdateGraphCoro(float period);
    Engine::Routine UpdateGroupCooldowns();

    PlayerObject* player;
    std::vector<std::shared_ptr<Slot>> slotCells;
    std::vector<std::shared_ptr<IGameInstanceState>> members; ///< in the order of their replication keys
    std::shared_ptr<ICell<bool>> hasEmptySlot;
    BaseItem* autoCastItem = nullptr;
    ConnectionCollector tails;
};

} // namespace GameCore::Common::Game::Items
