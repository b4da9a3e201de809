#pragma once

#include "standin/backend/Player.h"

/// What a new account has, and what changes with time.
namespace Standin::Accounts {

void Create(Player& player, std::int64_t id, bool isAdmin);
/// Starts a new day if one has begun, and brings the user's countdowns and quests up to date.
void Refresh(Player& player);
void Rename(Player& player, const Rest::User::SaveName& request);
/// Pays out the gold that is left from an older version's profile.
void Convert(Player& player);

} // namespace Standin::Accounts
