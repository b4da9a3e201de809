#pragma once

#include "simulation/gameplay/abilities/items/BaseItemAbility.h"

namespace GameCore::Common::Game::Abilities {

/// An item use that throws a missile, which follows its target and never misses. The use is done at the
/// release; the item is applied when the missile arrives.
class BaseThrowItemAbility : public BaseItemAbility {
public:
    static constexpr const char* ActionName = "Throw";

    float range() const override { return 6; }

protected:
    using BaseItemAbility::BaseItemAbility;

    virtual float PrepareTime() const { return 0.25f; } ///< from the start of the animation to the release
    virtual float MissileSpeed() const { return 12; }
    virtual bool Explosion() const { return false; }
    /// Whether the missile will stun this player, who then can't start abilities from the throw on.
    virtual bool WillStun(const PlayerObject&) const { return false; }

private:
    void OnTriggered(GameInstance* target) final;
    Engine::Routine ProcessInner() final;
    Engine::Routine FlyingCoro(PlayerObject* target, Items::BaseItem* item);
};

} // namespace GameCore::Common::Game::Abilities
