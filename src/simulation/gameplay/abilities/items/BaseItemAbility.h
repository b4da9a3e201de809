#pragma once

#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/gameplay/items/ItemGroupTypes.h"

namespace GameCore::Common::Game::Abilities {

/// Whether a use ends the carrier's invisibility and disguise.
enum class Concealment { Ends, Stays };

/// The use of an item. The item validates the targets and decides what applying it does; the ability decides
/// when that happens. This class applies it to the carrier at once.
class BaseItemAbility : public BaseAbility {
public:
    static constexpr std::int16_t SurvivorFirstHardCodedId = 1000;
    static constexpr std::int16_t ManiacFirstHardCodedId = 1100;

    void Activate(PlayerObject& player, CellsGraph& parentGraph) override;

    /// The item that the next use applies. The ability is inactive without one.
    Cell<Items::BaseItem*> ItemSource;

    Items::ItemGroupTypes ItemGroup() const { return itemGroup; }
    /// Which of the ability's checks the item supplies.
    virtual bool ItemOverridesCarrierValidation() const { return false; }
    virtual bool ItemOverridesTargetValidation() const { return true; }
    virtual bool ItemOverridesAvailableDistanceValidation() const { return false; }
    bool willTurnOffInvisibility() const final { return concealment == Concealment::Ends; }
    bool mayReturnAfterTriggerThisAbility() const final { return true; }

protected:
    BaseItemAbility(std::int16_t id, Items::ItemGroupTypes group, Concealment onUse = Concealment::Ends);

    Engine::Routine ProcessInner() override;
    void OnTriggered(GameInstance* target) override;
    void CancelInner() override;

    /// Applies the item of the running use to its target. Does nothing off the server.
    void ApplyItem() const;

    /// The item of the running use: `ItemSource` may be cleared right after the trigger.
    Items::BaseItem* lastSource = nullptr;

private:
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    SharedCell<bool> Check_IsCarrierInValidState() final;
    SharedCell<bool> Check_IsInCooldown() final;
    SharedCell<bool> Check_IsActive() final;
    Engine::Routine Process() final;
    Engine::Routine RemoteProcess() final { return Process(); }

    void OnItemSourceChanged(Items::BaseItem* item);
    void Adopt(Items::BaseItem& item);
    void DropValidations();

    const Items::ItemGroupTypes itemGroup;
    const Concealment concealment;
    Cell<bool> carrierValidation; // must also be true for the carrier to be in a valid state
    ConnectionCollector itemDisp;
};

/// Returns the item of a use's source, or null if that is no drop with an item.
Items::BaseItem* ItemOf(const GameInstance* source);

/// Whether a use of the ability may name this source: one of its items for an item ability, else none.
bool IsSourceOf(const BaseAbility& ability, const GameInstance* source);

/// Makes one ability of each class, with consecutive ids.
template <class... Ability>
std::vector<std::shared_ptr<BaseItemAbility>> MakeNumbered(std::int16_t id) {
    return {std::make_shared<Ability>(id++)...};
}

} // namespace GameCore::Common::Game::Abilities
