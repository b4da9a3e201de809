/*
 * Sells gold packs, special offers and premium by product id, and silver and premium for gold.
 * ListPrices builds the list of products, CheckProduct accepts an id only if it is in that list,
 * and Deliver then grants whatever belongs to it. GrantOffer is shared by paid offers and the
 * daily bonus, whose ids are keys of the same offers in the config. Bought products are remembered
 * in the account, which ends the new buyer's bonus and marks offers as used. Present refreshes the
 * offers and remaining times in the player's state.
 */
#include "standin/backend/rules/Shop.h"

#include "engine/core/Contains.h"
#include "engine/core/math/Numbers.h"
#include "standin/backend/rules/Inventory.h"
#include "standin/backend/rules/Quests.h"

#include <algorithm>
#include <cmath>

namespace Standin::Shop {
namespace {

struct GoldPack {
    // Matched against the product id of a purchase, and remembered in the account once bought.
    std::string_view id;
    int gold;
    float price;
};
// The order matters: GoldOf finds a pack's bonus under its position plus one, so a pack inserted
// in between would shift the bonuses of those after it.
constexpr GoldPack GoldPacks[] = {
    {"gold_100", 100, 99},
    {"gold_320", 320, 299},
    {"gold_550", 550, 499},
    {"gold_1200", 1200, 999},
    {"gold_2600", 2600, 1990},
    {"gold_7000", 7000, 4990}};

struct SilverPack {
    // Here gold is the cost, while in a GoldPack it is what the buyer gets.
    int id, silver, gold;
};
constexpr SilverPack SilverPacks[] = {
    {1, 2000, 20}, {2, 5500, 50}, {3, 12'000, 100}, {4, 32'000, 250}, {5, 70'000, 500}, {6, 150'000, 1000}};

// An offer of group 2 costs 498. Group 0 marks offers that aren't sold.
constexpr float OfferPricePerGroup = 249;
constexpr float PremiumPrice = 599;

bool HasBought(const Player& player, std::string_view productId) {
    return Engine::Contains(player.account.boughtproducts(), productId);
}

Rest::StateGold Product(std::string_view id, int gold, float price) {
    Rest::StateGold product;
    product.set_id(std::string(id));
    product.set_gold(gold);
    product.set_price(price);
    return product;
}

void AddPremiumDays(Player& player, int days) {
    // Only a premium that starts anew makes the reward available. An extension leaves the flag as
    // it is.
    if (!player.premium()) player.user.set_premiumrewardavailable(true);
    // Counts from the later of the old end and now: 7 days bought with 3 left make 10, while an
    // expired premium starts from now.
    player.account.set_premiumend(
        std::max(player.account.premiumend(), player.now()) + days * Player::SecondsPerDay);
}

/// The first purchase of each pack brings the new buyer's bonus.
int GoldOf(const Player& player, const GoldPack& pack) {
    // Takes the pack's position from its address, so `pack` must refer to an element of GoldPacks,
    // not to a copy. The third pack looks up key 3.
    const auto* const offer =
        Messages::Find(player.config.newbuyeroffers(), static_cast<int>(&pack - GoldPacks) + 1);
    if (!offer || HasBought(player, pack.id)) return pack.gold;
    // A bonus of 100 doubles the pack: 550 becomes 1100.
    return Engine::Truncate(
        (static_cast<float>(offer->value().bonus()) / 100 + 1) * static_cast<float>(pack.gold));
}

} // namespace

void Present(Player& player) {
    Rest::StateUser& user = player.user;
    // Daily offers end with the daily quests, so that remaining time must be up to date before
    // this is called.
    const int untilTomorrow = user.dailyquestsresettimeremaining();
    user.set_premiumtimeremaining(player.SecondsUntil(player.account.premiumend()));
    user.set_newpremiumtimeremaining(user.premiumtimeremaining());

    // The list is rebuilt on each call, so offers that no longer apply disappear.
    user.clear_dailyspecialoffers();
    const auto offer = [&](int id, bool isUsed) {
        auto& state = *Messages::Add(*user.mutable_dailyspecialoffers(), id, {}).mutable_value();
        state.set_timeremaining(untilTomorrow);
        state.set_used(isUsed);
    };
    const auto open = std::ranges::find(user.dailybonuses(), false, &Rest::StateUser::StateDailyBonus::used);
    // The next bonus shows only if none was taken today, the same condition that TakeDailyBonus
    // checks.
    if (open != user.dailybonuses().end() && player.account.dailybonusday() != player.account.day())
        offer(open->id(), false);
    for (const auto& paid : player.config.specialoffers()) {
        if (paid.value().group() != 0) offer(paid.key(), HasBought(player, paid.value().googleid()));
    }
}

void ListPrices(const Player& player, Rest::StateMain& answer) {
    for (const GoldPack& pack : GoldPacks) {
        *answer.add_goldprices() = Product(pack.id, pack.gold, pack.price);
        // The product lists the pack's plain gold. The flag marks it while GoldOf would pay more
        // than that.
        answer.mutable_goldprices()->rbegin()->set_newbuyer(GoldOf(player, pack) > pack.gold);
    }
    for (const SilverPack& pack : SilverPacks) {
        Rest::StateSilver& product = *answer.add_silverprices();
        product.set_id(pack.id);
        product.set_silver(pack.silver);
        product.set_goldprice(pack.gold);
    }
    for (const auto& entry : player.config.specialoffers()) {
        const auto& offer = entry.value();
        if (offer.group() != 0)
            *answer.add_specialoffers() = Product(
                offer.googleid(), offer.gold(), OfferPricePerGroup * static_cast<float>(offer.group()));
    }
    for (const auto& entry : player.config.newpremium())
        *answer.add_premiumoffers() =
            Product(entry.value().product(), entry.value().goldinstant(), PremiumPrice);
}

void CheckProduct(const Player& player, const std::string& productId) {
    Rest::StateMain prices;
    // Checks against the very list that ListPrices builds, so what is listed and what is accepted
    // can't drift apart. Silver isn't searched, as it is paid for in gold.
    ListPrices(player, prices);
    const auto lists = [&](const auto& products) {
        return Engine::Contains(products, productId, &Rest::StateGold::id);
    };
    Require(
        lists(prices.goldprices()) || lists(prices.specialoffers()) || lists(prices.premiumoffers()),
        Refusal::NotAvailable,
        "No such product");
}

void Deliver(Player& player, const std::string& productId) {
    // Comes before anything is granted, so an unknown product changes nothing.
    CheckProduct(player, productId);
    for (const GoldPack& pack : GoldPacks) {
        // Must run before the purchase is recorded below, or the first purchase would lose its
        // bonus.
        if (pack.id == productId) player.AddGold(GoldOf(player, pack));
    }
    for (const auto& offer : player.config.specialoffers()) {
        if (offer.value().googleid() == productId) GrantOffer(player, offer.key());
    }
    for (const auto& premium : player.config.newpremium()) {
        if (premium.value().product() != productId) continue;
        AddPremiumDays(player, premium.value().duration());
        player.AddGold(premium.value().goldinstant());
    }
    // One entry per product is enough, since HasBought only asks whether it is there.
    if (!HasBought(player, productId)) player.account.add_boughtproducts(productId);
    Quests::Advance(player, Quests::Daily::Donate, 1);
}

void GrantOffer(Player& player, int offerId) {
    const auto& offer = Lookup(player.config.specialoffers(), offerId);
    player.AddGold(offer.gold());
    player.AddSilver(offer.silver());
    std::set<int> promised;
    for (const auto& item : offer.items()) {
        Inventory::Add(player, item.key(), item.value());
        promised.insert(item.key());
    }
    // Waits until all items are added: new ones may have landed beyond the visible cells, and the
    // full set keeps them from pushing each other out of sight.
    Inventory::BringIntoSight(player, promised);
    // The result is ignored, so a character that can't be unlocked isn't made up for in gold,
    // unlike in a chapter's reward.
    for (const int character : offer.characters()) player.UnlockCharacter(character);
    // Only ever switched on, so an offer without it doesn't bring the ads back.
    if (offer.noads()) player.user.set_noads(true);
}

void BuySilver(Player& player, const Rest::Shop::BuySilver& request) {
    // The search yields a pointer into the table, or its end for an unknown id, which must be
    // ruled out before use.
    const SilverPack* const pack = std::ranges::find(SilverPacks, request.id(), &SilverPack::id);
    Require(pack != std::end(SilverPacks), Refusal::NotAvailable, "No such product");
    player.PayGold(pack->gold);
    player.AddSilver(pack->silver);
}

void ExchangeSilver(Player& player, const Rest::Shop::ExchangeSilver& request) {
    Require(request.count() > 0, Refusal::Malformed, "The amount must be positive");
    const auto rate = static_cast<float>(player.Setting(CommonProp::ExchangeSilverRate));
    // Rounded up, so that even a small amount costs gold: at a rate of 100, 250 silver cost 3. The
    // rate must not be 0.
    player.PayGold(Engine::Truncate(std::ceil(static_cast<float>(request.count()) / rate)));
    player.AddSilver(request.count());
}

void BuyPremium(Player& player, const Rest::Shop::BuyPremium& request) {
    // These offers come from another config list than the premium that Deliver grants, but both
    // extend the same end date.
    const auto& offer = Lookup(player.config.premiumoffers(), request.id());
    player.PayGold(offer.goldprice());
    AddPremiumDays(player, offer.duration());
}

void TakeDailyBonus(Player& player) {
    auto& ladder = *player.user.mutable_dailybonuses();
    const auto open = std::ranges::find(ladder, false, &Rest::StateUser::StateDailyBonus::used);
    Require(
        open != ladder.end() && player.account.dailybonusday() != player.account.day(),
        Refusal::NotAvailable,
        "Today's bonus is taken");
    // Takes the first unused step of the ladder. Recording the day as well allows one step per
    // day.
    open->set_used(true);
    player.account.set_dailybonusday(player.account.day());
    GrantOffer(player, open->id());
}

void TakePremiumReward(Player& player) {
    // Premium is tested along with the flag, because the amount below is read from it.
    Require(
        player.premium() && player.user.premiumrewardavailable(), Refusal::NotAvailable, "No reward is due");
    // Cleared before paying, so the reward can't be taken again until the flag is raised anew.
    player.user.set_premiumrewardavailable(false);
    player.AddGold(player.premium()->golddaily());
}

} // namespace Standin::Shop
