#pragma once

#include "standin/backend/Player.h"

/// Timed upgrades of characters, skills, items and workbenches: one per group at a time.
namespace Standin::Upgrades {

/// Fills in both groups with their countdowns.
void Present(Player& player);
void Operate(Player& player, const Rest::User::Upgrade& request);
/// Raises the level at once and free of charge. Does nothing at the highest level.
void Apply(Player& player, Rest::UpgradeType type, int id);
bool HasSkill(const Player& player, int skillId);

} // namespace Standin::Upgrades
