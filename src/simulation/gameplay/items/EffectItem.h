#pragma once

#include "simulation/gameplay/items/BaseItem.h"

#include <typeindex>

namespace GameCore::Common::Game::Items {

/// An item that starts one effect on its target, and can't be used on a target who has that effect.
class EffectItem : public BaseItem {
public:
    bool OverridesTargetValidation() const final { return true; }

protected:
    EffectItem(const ItemData& data, Family itemFamily, std::type_index startedEffect)
        : BaseItem(data, itemFamily), effect(startedEffect) {}

    Validation CreateTargetValidation(PlayerObject& target) const override { return Lacks(target, effect); }
    /// Runs before the effect starts, to write the item's values into it.
    virtual void Prepare(PlayerObject&) const {}
    virtual float EffectDuration() const { return values().duration; }

private:
    void ApplyInternal(PlayerObject& target) final;

    const std::type_index effect;
};

} // namespace GameCore::Common::Game::Items
