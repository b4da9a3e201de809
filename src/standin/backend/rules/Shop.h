#pragma once

#include "standin/backend/Player.h"

/// Gold packs, silver, offers, daily bonuses and premium. No money is involved: every bill counts as paid.
namespace Standin::Shop {

/// Fills in the offers' and the premium's countdowns.
void Present(Player& player);
void ListPrices(const Player& player, Rest::StateMain& answer);

/// Refuses the request if the shop doesn't sell the product.
void CheckProduct(const Player& player, const std::string& productId);
void Deliver(Player& player, const std::string& productId);
void GrantOffer(Player& player, int offerId);

void BuySilver(Player& player, const Rest::Shop::BuySilver& request);
void ExchangeSilver(Player& player, const Rest::Shop::ExchangeSilver& request);
void BuyPremium(Player& player, const Rest::Shop::BuyPremium& request);
/// Takes the next of the free offers, one per day.
void TakeDailyBonus(Player& player);
void TakePremiumReward(Player& player);

} // namespace Standin::Shop
