#pragma once

#include "simulation/gameplay/items/EffectItem.h"

#include <memory>

namespace GameCore::Common::Game::Items {

/// A weapon that is thrown at a survivor who is still on his feet.
class ManiacThrowItem : public BaseItem {
public:
    bool OverridesTargetValidation() const final { return true; }
    /// The throwing abilities don't apply it: they reach as far as the maniac sees.
    float Range() const final { return 8; }

protected:
    using BaseItem::BaseItem;
    Validation CreateTargetValidation(PlayerObject& target) const override;
};

/// Slows a survivor who isn't slowed yet.
class Stone final : public ManiacThrowItem {
public:
    explicit Stone(const ItemData& data);
    float speedModifier() const { return -values().param1 * Percent; }

private:
    Validation CreateTargetValidation(PlayerObject& target) const override;
    void ApplyInternal(PlayerObject& target) override;
};

/// Wounds a healthy survivor, and stuns a wounded one.
class ThrowingKnife final : public ManiacThrowItem {
public:
    explicit ThrowingKnife(const ItemData& data);

private:
    void ApplyInternal(PlayerObject& target) override;
};

/// Wounds and stuns at once.
class Spear final : public ManiacThrowItem {
public:
    explicit Spear(const ItemData& data);

private:
    void ApplyInternal(PlayerObject& target) override;
};

class ManiacPotionItem : public EffectItem {
public:
    float strengthBonus() const { return values().param1; }

protected:
    ManiacPotionItem(const ItemData& data, std::type_index startedEffect);
};

class FuryPotion final : public ManiacPotionItem {
public:
    explicit FuryPotion(const ItemData& data);
    float speedBonus() const { return values().param2; }

private:
    void Prepare(PlayerObject& target) const override;
};

class MadnessPotion final : public ManiacPotionItem {
public:
    explicit MadnessPotion(const ItemData& data);
    float speedBonus() const { return values().param2 * Percent; }

private:
    void Prepare(PlayerObject& target) const override;
};

/// Never used: while a charge is left every hit is critical, and each critical hit takes one. The charges
/// aren't reported to the host, and the empty potion stays in its slot.
class MassacrePotion final : public BaseItem,
                             public Properties::IAllowProperty<Properties::IInstantStunProperty> {
public:
    explicit MassacrePotion(const ItemData& data);

    bool OverridesTargetValidation() const override { return true; }
    std::shared_ptr<ICell<bool>> Allow() override;

private:
    void OnCarrierChangedInternal(PlayerObject& player) override;

    std::shared_ptr<ICell<bool>> allow;
};

/// A cloak, which can't be put on over either kind.
class ManiacInvisibleItem : public EffectItem {
protected:
    ManiacInvisibleItem(const ItemData& data, std::type_index startedEffect);

private:
    Validation CreateTargetValidation(PlayerObject& target) const override;
};

class InvisibleCloak final : public ManiacInvisibleItem {
public:
    explicit InvisibleCloak(const ItemData& data);
};

class DraculaCloak final : public ManiacInvisibleItem {
public:
    explicit DraculaCloak(const ItemData& data);
};

class BrokenHeart final : public EffectItem {
public:
    explicit BrokenHeart(const ItemData& data);
};

class ManiacCompass final : public EffectItem {
public:
    explicit ManiacCompass(const ItemData& data);
};

class AncientMask final : public EffectItem {
public:
    explicit AncientMask(const ItemData& data);
};

} // namespace GameCore::Common::Game::Items
