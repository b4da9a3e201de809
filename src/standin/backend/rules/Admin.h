#pragma once

#include "standin/backend/Player.h"

/// What testers do to their own accounts, where it takes more than a line.
namespace Standin::Admin {

void AddCurrency(Player& player, const Rest::Admin::AddCurrency& request);
void ClearInventory(Player& player);
/// Unlocks all characters, items, workbenches and maps.
void UnlockAll(Player& player);
void SkipTime(Player& player, const Rest::Admin::SkipTime& request);

} // namespace Standin::Admin
