#pragma once

#include "app/ScreenFixture.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "backend/profile/Profile.h"
#include "engine/net/FaultyHttp.h"
#include "standin/backend/Player.h"
#include "standin/sdk/Sdks.h"

#include <algorithm>

namespace GameCore::UI {

class ShopFixture : public ScreenFixture {
protected:
    void StartWith(int gold, int silver = 0) {
        Start([=](Standin::Player& player) {
            player.user.mutable_balance()->set_gold(gold);
            player.user.mutable_balance()->set_silver(silver);
        });
    }

    long CountRequests(std::string_view path) {
        return std::ranges::count_if(
            http().requests, [&](const auto& request) { return request.url.ends_with(path); });
    }

    static int shownGold() { return UIReferenceResources::Instance()->Gold(); }
};

} // namespace GameCore::UI
