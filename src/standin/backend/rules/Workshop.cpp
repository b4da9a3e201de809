#include "standin/backend/rules/Workshop.h"

#include "engine/core/math/Numbers.h"
#include "standin/backend/rules/Inventory.h"
#include "standin/backend/rules/Quests.h"

#include <cmath>

namespace Standin::Workshop {
namespace {

constexpr int GiftItems = 3;

int BenchCount(const Player& player, bool ofManiac) {
    return ofManiac ? player.user.maniacworkbenches_size() : player.user.survivorworkbenches_size();
}

int BenchId(bool ofManiac, int number) { return (ofManiac ? 100 : 0) + number; }

int SecondsPerPiece(const Player& player, int itemId, const Rest::GameConfig::NewPremium* premium) {
    const float factor = premium ? 1 - static_cast<float>(premium->craftspeedbonus()) / 100 : 1;
    const auto seconds = static_cast<float>(Lookup(player.config.items(), itemId).creationtime() * 60);
    return std::max(Engine::Truncate(std::ceil(seconds * factor)), 1);
}

int SecondsPerPiece(const Player& player, int itemId) {
    return SecondsPerPiece(player, itemId, player.premium());
}

int Capacity(const Player& player, const Rest::StateWorkbench& bench) {
    return Lookup(player.config.weightlevels(), bench.weightlevel()).value() /
        std::max(Lookup(player.config.items(), bench.itemid()).weight(), 1);
}

/// Moves the finished pieces to the stock. The piece under way keeps its progress, unless the bench was full.
void Harvest(Player& player, Rest::StateWorkbench& bench) {
    if (bench.itemid() == 0) return;
    const int period = SecondsPerPiece(player, bench.itemid()), capacity = Capacity(player, bench);
    const auto pieces =
        static_cast<int>(std::clamp<std::int64_t>((player.now() - bench.starttime()) / period, 0, capacity));
    bench.set_starttime(pieces == capacity ? player.now() : bench.starttime() + pieces * period);
    Inventory::Add(player, bench.itemid(), pieces);
    Quests::Advance(player, Quests::Story::CraftItem, pieces, bench.itemid());
}

void Restart(Player& player, Rest::StateWorkbench& bench, int itemId) {
    Harvest(player, bench);
    if (bench.itemid() == itemId) return; // dropped on its own workbench, it goes on
    bench.set_itemid(itemId);
    bench.set_starttime(itemId == 0 ? 0 : player.now());
}

bool HasCellFor(const Player& player, int itemId) {
    const std::set<int> kinds = Inventory::ClaimedKinds(player, IsManiacId(itemId));
    return kinds.contains(itemId) || std::ssize(kinds) < Inventory::StockSlots;
}

std::int64_t GiftTime(const Player& player, bool forManiac) {
    return forManiac ? player.account.maniacgiftat() : player.account.survivorgiftat();
}

std::vector<Inventory::DrawnItem> NextGift(const Player& player, bool forManiac) {
    const int count = GiftItems + (player.premium() ? player.premium()->dailyitemsbonus() : 0);
    return Inventory::DrawItems(player, forManiac, GiftTime(player, forManiac) + 1, count);
}

} // namespace

Rest::StateWorkbench& Bench(Player& player, int id) {
    if (auto* const entry = Messages::Find(*player.user.mutable_survivorworkbenches(), id))
        return *entry->mutable_value();
    auto* const entry = Messages::Find(*player.user.mutable_maniacworkbenches(), id);
    Require(entry, Refusal::Locked, "The workbench is locked");
    return *entry->mutable_value();
}

void AddBench(Player& player, bool forManiac) {
    Rest::StateWorkbench bench;
    bench.set_weightlevel(1);
    const int id = BenchId(forManiac, BenchCount(player, forManiac) + 1);
    if (forManiac)
        Messages::Add(*player.user.mutable_maniacworkbenches(), id, bench);
    else
        Messages::Add(*player.user.mutable_survivorworkbenches(), id, bench);
}

void Present(Player& player) {
    for (const bool forManiac : {false, true}) {
        auto& gift =
            *(forManiac ? player.user.mutable_maniacdailygift() : player.user.mutable_survivordailygift());
        gift.set_timeremaining(player.SecondsUntil(GiftTime(player, forManiac)));
        gift.clear_items();
        for (const auto& item : NextGift(player, forManiac)) gift.add_items(item.piece);
    }
}

void EndPremium(Player& player) {
    const auto& premium = Lookup(player.config.newpremium(), 1);
    const std::int64_t end = player.account.premiumend();
    const auto slowDown = [&](auto& benches) {
        for (auto& entry : benches) {
            Rest::StateWorkbench& bench = *entry.mutable_value();
            if (bench.itemid() == 0 || bench.starttime() >= end) continue;
            const int fast = SecondsPerPiece(player, bench.itemid(), &premium);
            const int slow = SecondsPerPiece(player, bench.itemid(), nullptr);
            bench.set_starttime(end - (end - bench.starttime()) * slow / fast);
        }
    };
    slowDown(*player.user.mutable_survivorworkbenches());
    slowDown(*player.user.mutable_maniacworkbenches());
}

void Build(Player& player, const Rest::User::Workshop::BuildItem& request) {
    const int item = request.itemid();
    const bool fits = player.ItemLevel(item) > 0 && IsManiacId(item) == IsManiacId(request.workbenchid());
    Require(item == 0 || fits, Refusal::Locked, "The item is locked for this workbench");
    Require(
        item == 0 || HasCellFor(player, item), Refusal::NotAvailable, "The stock has no cell for the item");
    Restart(player, Bench(player, request.workbenchid()), item);
}

void BuildForAds(Player& player, const Rest::User::Workshop::BuildItemForAds& request) {
    Rest::StateWorkbench& bench = Bench(player, request.workbenchid());
    Require(bench.itemid() != 0, Refusal::NotAvailable, "The workbench is idle");
    const int period = SecondsPerPiece(player, bench.itemid());
    bench.set_starttime(bench.starttime() - (period - (player.now() - bench.starttime()) % period));
}

void Move(Player& player, const Rest::User::Workshop::MoveItem& request) {
    Require(
        IsManiacId(request.from()) == IsManiacId(request.to()),
        Refusal::Malformed,
        "The workbenches belong to different roles");
    Rest::StateWorkbench &from = Bench(player, request.from()), &to = Bench(player, request.to());
    Harvest(player, from);
    Harvest(player, to);
    // The productions change places with their progress; the benches keep their levels.
    const int fromLevel = from.weightlevel(), toLevel = to.weightlevel();
    from.Swap(&to);
    from.set_weightlevel(fromLevel);
    to.set_weightlevel(toLevel);
}

void Collect(Player& player, const Rest::User::Workshop::CollectItem& request) {
    Harvest(player, Bench(player, request.workbenchid()));
}

void CollectAll(Player& player, const Rest::User::Workshop::CollectAllItems& request) {
    for (int number = 1; number <= BenchCount(player, request.role()); ++number)
        Harvest(player, Bench(player, BenchId(request.role(), number)));
}

void Unlock(Player& player, const Rest::User::Workshop::UnlockWorkbenchSlot& request) {
    const int number = BenchCount(player, request.role()) + 1;
    player.PayGold(Lookup(player.config.workbenches(), number, Refusal::NotAvailable).goldprice());
    AddBench(player, request.role());
}

void TakeGift(Player& player, const Rest::User::Workshop::GetDailyGift& request) {
    Require(
        GiftTime(player, request.role()) <= player.now(), Refusal::NotAvailable, "The gift isn't due yet");
    for (const auto& item : NextGift(player, request.role())) Inventory::Add(player, item, 1);
    if (request.role())
        player.account.set_maniacgiftat(player.now() + Player::SecondsPerDay);
    else
        player.account.set_survivorgiftat(player.now() + Player::SecondsPerDay);
}

} // namespace Standin::Workshop
