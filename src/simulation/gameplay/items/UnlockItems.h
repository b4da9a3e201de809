#pragma once

#include "simulation/gameplay/items/BaseItem.h"

#include <memory>

/// The items that let a caged survivor try to free himself. They work through the `FreeSelf` ability.
namespace GameCore::Common::Game::Items {

/// Allows a try and raises its chance, except while its group cools down. `FreeSelf` spends one per try.
class Lockpick : public BaseItem,
                 public Properties::IAllowProperty<Properties::IFreeSelfAction>,
                 public Properties::IPropertyBonusProperty {
public:
    explicit Lockpick(const ItemData& data);

    bool Usable() const override { return false; }
    bool DontTriggerAbilityOnClientApply() const override { return true; }
    bool ShownInCage() const override { return true; }
    std::shared_ptr<ICell<bool>> Allow() override;
    /// What it adds to the carrier's `unlock_chance`.
    std::shared_ptr<ICell<float>> ChanceToUnlock();
    std::shared_ptr<ICell<float>> GetPropertyBonus(CharacterPropertyEnum property) override;

private:
    void ApplyClientInternal(PlayerObject& player) override;

    std::shared_ptr<ICell<bool>> allow;
};
class GoldenLockpick final : public Lockpick {
    using Lockpick::Lockpick;
};

/// Allows any number of tries. It is spent by the one that succeeds, unless an effect or a skill allowed it.
class Key final : public BaseItem, public Properties::IAllowProperty<Properties::IFreeSelfAction> {
public:
    explicit Key(const ItemData& data);

    std::shared_ptr<ICell<bool>> Allow() override;

private:
    void ApplyClientInternal(PlayerObject& player) override;
    void OnCarrierChangedInternal(PlayerObject& player) override;

    bool freeUse = false; ///< the current try doesn't need the key
};

} // namespace GameCore::Common::Game::Items
