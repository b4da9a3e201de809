/*
 * Defines the maniac's item abilities as thin classes over two bases, one for items applied to
 * himself and one for throws at survivors. A class mostly just picks its cooldown group and
 * whether a use ends concealment; the throws differ in whom they will stun. Both bases let the
 * abilities be silenced.
 */
#pragma once

#include "simulation/gameplay/abilities/items/BaseThrowItemAbility.h"

namespace GameCore::Common::Game::Abilities {

/// Makes a new set of the maniac's item abilities, in the order of their ids.
std::vector<std::shared_ptr<BaseItemAbility>> ManiacItemAbilities();

class BaseManiacItemAbility : public BaseItemAbility {
public:
    // The mask follows the same choice as invisibility: a use with Concealment::Ends removes both,
    // one with Concealment::Stays keeps both.
    bool willTurnOffAncientMask() const final { return willTurnOffInvisibility(); }

protected:
    using BaseItemAbility::BaseItemAbility;

private:
    bool canBeSilenced() const final { return true; }
};

// CollectTargets is final, so a subclass can change the stun rule or the missile but not who is
// aimed at.
class BaseManiacThrowItemAbility : public BaseThrowItemAbility {
protected:
    using BaseThrowItemAbility::BaseThrowItemAbility;

private:
    std::vector<GameInstance*> CollectTargets() final;
    bool canBeSilenced() const final { return true; }
};

// Keeps the default WillStun of false, so the victim isn't marked as expecting a stun while the
// stone flies.
class UseStoneAbility final : public BaseManiacThrowItemAbility {
public:
    explicit UseStoneAbility(std::int16_t id)
        : BaseManiacThrowItemAbility(id, Items::ItemGroupTypes::Maniac_Stone) {}
};

class UseThrowingKnifeAbility final : public BaseManiacThrowItemAbility {
public:
    explicit UseThrowingKnifeAbility(std::int16_t id)
        : BaseManiacThrowItemAbility(id, Items::ItemGroupTypes::Maniac_Knife) {}

private:
    // Evaluated at the trigger, so the victim's state at that moment decides, even if it changes
    // during the flight.
    bool WillStun(const PlayerObject& target) const override;
};

class UseSpearAbility final : public BaseManiacThrowItemAbility {
public:
    explicit UseSpearAbility(std::int16_t id)
        : BaseManiacThrowItemAbility(id, Items::ItemGroupTypes::Maniac_Spear) {}

private:
    // Needs no look at the victim's state, unlike the knife.
    bool WillStun(const PlayerObject&) const override { return true; }
};

// Applied to the carrier at once through the inherited ProcessInner, without revealing him.
class UseManiacCompassAbility final : public BaseManiacItemAbility {
public:
    explicit UseManiacCompassAbility(std::int16_t id)
        : BaseManiacItemAbility(id, Items::ItemGroupTypes::Maniac_Compass, Concealment::Stays) {}
};

class UseManiacStimulatorAbility final : public BaseManiacItemAbility {
public:
    explicit UseManiacStimulatorAbility(std::int16_t id)
        : BaseManiacItemAbility(id, Items::ItemGroupTypes::Maniac_Stimulator, Concealment::Stays) {}
};

// Leaves the concealment argument at its default, so using a mask ends an invisibility or mask
// already in place.
class UseAncientMaskAbility final : public BaseManiacItemAbility {
public:
    explicit UseAncientMaskAbility(std::int16_t id)
        : BaseManiacItemAbility(id, Items::ItemGroupTypes::Maniac_Mask) {}
};

class UseInvisibleCloakAbility final : public BaseManiacItemAbility {
public:
    explicit UseInvisibleCloakAbility(std::int16_t id)
        : BaseManiacItemAbility(id, Items::ItemGroupTypes::Maniac_Invisiblity) {}
};

class UseBrokenHeartAbility final : public BaseManiacItemAbility {
public:
    explicit UseBrokenHeartAbility(std::int16_t id)
        : BaseManiacItemAbility(id, Items::ItemGroupTypes::Maniac_Heart, Concealment::Stays) {}
};

} // namespace GameCore::Common::Game::Abilities
