#pragma once

#include "standin/backend/Player.h"

/// Workbenches, which craft by the same arithmetic as the client, and the daily gifts.
namespace Standin::Workshop {

/// Refuses the request if the workbench is locked.
Rest::StateWorkbench& Bench(Player& player, int id);
/// Adds the role's next workbench, free of charge.
void AddBench(Player& player, bool forManiac);
/// Fills in the gifts' countdowns and items.
void Present(Player& player);
/// Lets the workbenches go on at the usual pace from where they were when the premium ended.
void EndPremium(Player& player);

void Build(Player& player, const Rest::User::Workshop::BuildItem& request);
/// Finishes the current piece.
void BuildForAds(Player& player, const Rest::User::Workshop::BuildItemForAds& request);
void Move(Player& player, const Rest::User::Workshop::MoveItem& request);
void Collect(Player& player, const Rest::User::Workshop::CollectItem& request);
void CollectAll(Player& player, const Rest::User::Workshop::CollectAllItems& request);
void Unlock(Player& player, const Rest::User::Workshop::UnlockWorkbenchSlot& request);
void TakeGift(Player& player, const Rest::User::Workshop::GetDailyGift& request);

} // namespace Standin::Workshop
