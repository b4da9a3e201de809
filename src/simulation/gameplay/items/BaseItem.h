#pragma once

#include "config/ItemData.h"
#include "reactive/cells/Cell.h"
#include "simulation/gameplay/items/ItemGroupTypes.h"
#include "simulation/objects/DropEntity.h"
#include "simulation/properties/PropertyCarriers.h"

#include <cstdint>
#include <map>
#include <memory>
#include <typeindex>
#include <utility>

namespace GameCore::Common::Game::Abilities {
class BaseItemAbility;
}

namespace GameCore::Common::Game::Items {

/// Something that a player carries in a slot. It is used through an item ability, which asks it which targets
/// are valid and applies it to one. Its drop object owns it and holds its count.
class BaseItem : public Data::DropEntity, public virtual Properties::IPropertyCarrier {
public:
    /// What the items of one family share.
    struct Family {
        ItemGroupTypes group;
        Abilities::BaseItemAbility* (*ability)(PlayerObject& carrier);
    };

    void Constructed();
    void Dispose() override;

    Data::DropEntityTypes Type() const final { return Data::DropEntityTypes::Item; }
    Data::RoleFlags CanBePickedBy() const final { return ToFlag(item.role); }
    std::shared_ptr<Data::IDropStatus> CreateDropStatus(PlayerObject& player) final;

    /// The player's part of a use, on the copy where he acts.
    void ApplyClient() { ApplyClientInternal(*carrier.value()); }
    /// Starts the group's cooldown and consumes one unit. Does nothing off the server.
    void Trigger();
    /// Does nothing off the server.
    void Apply(PlayerObject& target);

    /// Make a cell of the item's ability follow the item's own check, if it has one. The item keeps its
    /// checks, so none outlives the match.
    void OverrideCarrierValidation(GameInstance& user, Cell<bool>& validationCell);
    void OverrideTargetValidation(GameInstance& target, Cell<bool>& validationCell);
    void
    OverrideAvailableDistanceValidation(GameInstance& user, GameInstance& target, Cell<bool>& validationCell);
    virtual bool OverridesCarrierValidation() const { return false; }
    virtual bool OverridesTargetValidation() const { return false; }
    bool OverridesAvailableDistance() const { return Range() > 0; }

    virtual bool Usable() const { return true; } ///< through its own ability
    /// Whether `ApplyClient` is the player's whole part of a use.
    virtual bool DontTriggerAbilityOnClientApply() const { return false; }
    virtual bool AutoCast() const { return false; }
    virtual bool ShownInCage() const { return false; }
    virtual float Range() const { return 0; } ///< 0 for an item without one

    ItemGroupTypes CooldownGroup() const { return family.group; }
    /// Returns null without a carrier.
    Abilities::BaseItemAbility* Ability() const;
    /// The ability with which that player would use it; null for the other role.
    Abilities::BaseItemAbility* AbilityOf(PlayerObject& player) const { return family.ability(player); }
    Cell<int>& count() const;
    Cell<bool>& unlimited() const;
    /// Returns a new cell that is true while the count is above 0.
    std::shared_ptr<ICell<bool>> InStock() const;
    std::int16_t instanceId() const; ///< of the drop object, or 0
    /// The remaining part of the group's cooldown; 0 without a carrier.
    const Cell<float>& GetCooldown() const { return cooldownPart; }
    /// The configured values at the item's level.
    const ItemLevel& values() const { return item.LevelUpTo(level); }

    const ItemData item;
    std::int32_t level = 1;
    Cell<PlayerObject*> carrier;
    PlayerObject* carrierConstant = nullptr; ///< the last carrier, also after the item left its slot
    Cell<bool> SelectedAsAutoCastItem;

protected:
    using Validation = std::shared_ptr<ICell<bool>>;
    static constexpr float Percent = 0.01f;

    BaseItem(ItemData data, Family itemFamily) : item(std::move(data)), family(itemFamily) {}

    /// Called for each new carrier. Subscriptions belong in `carrierTails`.
    virtual void OnCarrierChangedInternal(PlayerObject&) {}
    virtual void ApplyClientInternal(PlayerObject&) {}
    virtual void ApplyInternal(PlayerObject&) {}
    /// By default no carrier and no target is valid.
    virtual Validation CreateCarrierValidationInternal(PlayerObject& user) const;
    virtual Validation CreateTargetValidation(PlayerObject& target) const;
    /// Returns a cell that is true while the effect is off.
    static Validation Lacks(const PlayerObject& target, std::type_index effect);

    ConnectionCollector carrierTails; ///< disposed whenever the carrier changes

private:
    void OnCarrierChanged(PlayerObject* player);

    const Family family;
    Cell<float> cooldownPart;
    std::map<std::int16_t, Validation> carrierValidations, targetValidations;        // by instance id
    std::map<std::pair<std::int16_t, std::int16_t>, Validation> distanceValidations; // by user and target
    ConnectionCollector tails;
};

} // namespace GameCore::Common::Game::Items
