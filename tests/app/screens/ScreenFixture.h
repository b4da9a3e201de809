#pragma once

#include "app/AppFixture.h"
#include "backend/profile/Profile.h"
#include "standin/backend/Player.h"

namespace GameCore {

/// What the tests of the meta-game's screens share.
class ScreenFixture : public AppFixture {
protected:
    /// Taps, and waits for what follows: the backend's answer, an ad, a dialog.
    void Tap(std::string_view path) {
        ui.Tap(path);
        ui.Wait(0.5);
    }

    static Data::Profile& profile() { return Data::Profile::Current(); }
    static int gold() { return profile().Gold().value(); }
    static int silver() { return profile().Silver().value(); }
};

} // namespace GameCore
