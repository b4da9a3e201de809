#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

namespace GameCore::Testing {

/// Shortcuts to the situations of a running match, whoever runs it.
class MatchControls {
public:
    static constexpr float TickSeconds = 0.05f;

    virtual ~MatchControls() = default;

    virtual Common::Game::Level& level() const = 0;
    virtual void Run(float seconds) = 0;

    Data::PlayerObject& maniac() const;

    /// Moves a player at once, then ticks until distances and visibility have followed.
    void Place(Data::PlayerObject& player, Tools::Point position);
    /// Does what a successful hit of the maniac does, then ticks once.
    void Wound(Data::PlayerObject& survivor) { Hit(survivor, false); }
    void Stun(Data::PlayerObject& survivor) { Hit(survivor, true); }
    /// Stuns the survivor and locks it into a free cage.
    void LockUp(Data::PlayerObject& survivor);
    /// Completes as many generators as the power needs.
    void PowerOn();

private:
    void Hit(Data::PlayerObject& survivor, bool instant);
};

} // namespace GameCore::Testing
