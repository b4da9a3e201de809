#include "standin/backend/rules/Accounts.h"

#include "engine/core/text/ParseInteger.h"
#include "engine/core/text/Strings.h"
#include "standin/backend/rules/Inventory.h"
#include "standin/backend/rules/Quests.h"
#include "standin/backend/rules/Shop.h"
#include "standin/backend/rules/Upgrades.h"
#include "standin/backend/rules/Workshop.h"

#include <algorithm>
#include <cctype>

namespace Standin::Accounts {
namespace {

struct StartingItem {
    int id, count;
    int charId = 0, slot = 0; // where it is equipped
};
// The Runner keeps a slot free, for the golden lockpick.
constexpr StartingItem StartingItems[] = {
    {1, 5, 1, 1}, {4, 5, 1, 2}, {2, 3}, {12, 3}, {103, 5, 101, 1}, {104, 3, 101, 2}, {110, 3}};

std::string DefaultName(std::int64_t id) { return "player" + std::to_string(id); }

/// Whether another account starts with this name, and so couldn't be created once it is taken.
bool IsReserved(const std::string& name, std::int64_t ownId) {
    const auto id = Engine::ParseInteger<std::int64_t>(name.substr(name.find_last_not_of("0123456789") + 1));
    return id && id != ownId && Engine::ToLower(name) == DefaultName(*id);
}

/// Lets the account's time go on from where it was while the system's clock is behind it. Once the clock has
/// caught up, it counts again: the account must not leap ahead when a wrong clock is set right.
void KeepTimeRunning(Player& player) {
    Account& account = player.account;
    const std::int64_t behind = account.refreshedat() - (player.now() - account.clocklag());
    account.set_clocklag(behind > 0 ? std::max(behind, account.clocklag()) : 0);
    account.set_refreshedat(player.now());
}

void RestartDailyBonuses(Player& player) {
    player.user.clear_dailybonuses();
    for (const auto& offer : player.config.specialoffers()) {
        if (offer.value().group() == 0) player.user.add_dailybonuses()->set_id(offer.key());
    }
}

void BeginDay(Player& player, std::int64_t day) {
    Quests::StartDay(player, day == player.account.day() + 1);
    player.account.set_day(day);
    player.user.set_dailygoldavailable(player.Setting(CommonProp::DailyGoldLimit));
    player.user.set_premiumrewardavailable(true);
    if (std::ranges::all_of(player.user.dailybonuses(), &Rest::StateUser::StateDailyBonus::used))
        RestartDailyBonuses(player);
}

void GiveStartingItems(Player& player) {
    for (const StartingItem& item : StartingItems) {
        Inventory::Add(player, item.id, item.count);
        if (item.charId == 0) continue;
        Messages::Add(*player.Character(item.charId).mutable_items(), item.slot, {})
            .mutable_value()
            ->set_id(item.id);
    }
}

} // namespace

void Create(Player& player, std::int64_t id, bool isAdmin) {
    Rest::StateUser& user = player.user;
    user.set_id(id);
    user.set_name(DefaultName(id));
    user.set_isadmin(isAdmin);
    user.set_level(1);
    user.set_unlockedmaps(1);
    user.set_botlevelsurvivor(1);
    user.set_botlevelmaniac(1);
    user.set_newbie(true);
    user.set_adsavailable(true);
    user.set_canunlockforgold(true);
    player.account.set_createdat(player.now());
    player.account.set_day(-2);
    player.account.set_dailybonusday(-1);

    player.AddGold(player.Setting(CommonProp::StartGold));
    player.AddSilver(player.Setting(CommonProp::StartSilver));
    player.UnlockCharacter(1);
    player.UnlockCharacter(101);
    GiveStartingItems(player);
    for (const auto& bench : player.config.workbenches()) {
        if (bench.value().goldprice() > 0) break;
        Workshop::AddBench(player, false);
        Workshop::AddBench(player, true);
    }
    Quests::StartChapter(player, 1);
}

void Refresh(Player& player) {
    const bool hadPremium = player.account.refreshedat() < player.account.premiumend();
    KeepTimeRunning(player);
    if (hadPremium && !player.premium()) Workshop::EndPremium(player);
    const std::int64_t day = player.now() / Player::SecondsPerDay;
    if (day > player.account.day()) BeginDay(player, day);
    Rest::StateUser& user = player.user;
    user.set_lifetimedays(
        static_cast<int>((player.now() - player.account.createdat()) / Player::SecondsPerDay));
    user.set_dailyquestsresettimeremaining(player.SecondsUntil((day + 1) * Player::SecondsPerDay));
    if (!player.premium()) user.set_premiumrewardavailable(false);
    Inventory::FillFreeCells(player);
    Quests::Review(player);
    Upgrades::Present(player);
    Workshop::Present(player);
    Shop::Present(player);
}

void Rename(Player& player, const Rest::User::SaveName& request) {
    const std::string& name = request.name();
    const auto isAllowed = [](unsigned char c) { return c == ' ' || (c < 128 && std::isalnum(c)); };
    Require(
        name.size() >= 2 && name.size() <= 15 && std::ranges::all_of(name, isAllowed),
        Refusal::Malformed,
        "Not a valid name");
    Require(!IsReserved(name, player.user.id()), Refusal::NameTaken, "The name is reserved");
    player.user.set_name(name);
}

void Convert(Player& player) {
    player.AddGold(player.user.convertgold());
    player.user.set_convertgold(0);
}

} // namespace Standin::Accounts
