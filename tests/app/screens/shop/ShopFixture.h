/*
 * Base of the shop's tests: starts an account with a chosen balance, taps with a wait, and counts
 * the requests sent. The balance can be read from the profile and, for gold, from the interface,
 * so that a test can compare the two.
 */
#pragma once

#include "app/AppFixture.h"
#include "app/client/flow/StateMachine.h"
#include "app/ui/menus/UIReferenceResources.h"
#include "backend/profile/Profile.h"
#include "engine/net/FaultyHttp.h"
#include "standin/backend/Player.h"
#include "standin/sdk/Sdks.h"

#include <algorithm>

namespace GameCore::UI {

class ShopFixture : public AppFixture {
protected:
    void StartWith(int gold, int silver = 0) {
        Start([=](Standin::Player& player) {
            player.user.mutable_balance()->set_gold(gold);
            player.user.mutable_balance()->set_silver(silver);
        });
    }

    /// Also waits for the answers and transitions that follow.
    void Tap(std::string_view path) {
        ui.Tap(path);
        ui.Wait(0.5);
    }

    long CountRequests(std::string_view path) {
        // Compares only the end of the address, so the server's base address doesn't matter. A
        // path that is the ending of a longer one counts both.
        return std::ranges::count_if(
            http().requests, [&](const auto& request) { return request.url.ends_with(path); });
    }

    static Data::Profile& profile() { return Data::Profile::Current(); }
    static int gold() { return profile().Gold().value(); }
    static int silver() { return profile().Silver().value(); }
    static int shownGold() { return UIReferenceResources::Instance()->Gold(); }
};

} // namespace GameCore::UI
