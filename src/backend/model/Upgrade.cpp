/*
 * Derives activity, readiness and the skip price of an upgrade from its type, data and remaining
 * time. A running upgrade counts down from the synced time, while one made by `Create` has a fixed
 * time.
 */
#include "backend/model/Upgrade.h"

#include "backend/common/TimerInstance.h"
#include "config/Config.h"
#include "engine/core/math/Numbers.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"

#include <algorithm>
#include <cmath>

namespace GameCore::Data::ProfileModel {
namespace {

// Rounds up and costs at least 1 gold, even when the time has run out. At 100 gold an hour, 90
// seconds give 9000 / 3600 = 2.5, so 3. The 64-bit price keeps the product from overflowing.
int GoldToSkip(int seconds) {
    const std::int64_t goldPerHour = Config::Inst().GetCommonProp(CommonProp::UpgradeSpeedUpPrice);
    return std::max(1, Engine::Truncate(std::ceil(static_cast<float>(seconds * goldPerHour) / 3600)));
}

int GoldForSilver(int silver) {
    const auto rate = static_cast<float>(Config::Inst().GetCommonProp(CommonProp::ExchangeSilverRate));
    return Engine::Truncate(std::ceil(static_cast<float>(silver) / rate));
}

} // namespace

std::shared_ptr<Upgrade> Upgrade::Create(UpgradeType type, int data, int timeLeft, int startPriceSilver) {
    const auto forced = std::make_shared<Upgrade>(0);
    forced->type.value(type);
    forced->data.value(data);
    forced->timeLeft = std::shared_ptr<ICell<int>>(MakeCell(timeLeft));
    // The constructor derived these cells from the countdown, so they must be derived again from
    // the fixed time.
    forced->DeriveFromTimeLeft(GoldForSilver(startPriceSilver));
    return forced;
}

Upgrade::Upgrade(int group) : BaseElement(group), timeLeft(TimerInstance::Inst().Countdown(syncedTimeLeft)) {
    isActive = Merge(type, data, [](UpgradeType kind, int id) {
        return kind > UpgradeType::DefaultUpgradeType && id > 0;
    });
    DeriveFromTimeLeft(0);
}

void Upgrade::DeriveFromTimeLeft(int startPrice) {
    // The time goes on below 0, so anything under 1 counts as ready.
    isReady = Merge(isActive, timeLeft, [](bool active, int seconds) { return active && seconds < 1; });
    skipPrice = Map(timeLeft, [startPrice](int seconds) { return GoldToSkip(seconds) + startPrice; });
}

bool Upgrade::IsMatching(UpgradeType otherType, int otherData) const {
    return type.value() == otherType && data.value() == otherData;
}

void Upgrade::OnSync(const Net::Rest::StateUpgrade& state) {
    // The time goes first: an upgrade that became active with the old, expired time would briefly
    // look ready.
    syncedTimeLeft.value(state.timeleft());
    type.value(static_cast<UpgradeType>(state.type()));
    data.value(state.data());
    adsTime.value(state.adstime());
}

void Upgrade::Reset() {
    // Here the type goes first, so that the upgrade is inactive before its time drops to 0.
    ResetCells(type, data, syncedTimeLeft);
    adsTime.value(0);
}

} // namespace GameCore::Data::ProfileModel
