#pragma once

#include "messages/serverProtocol.pb.h"
#include "standin/backend/Player.h"

/// The bookkeeping of matches. The client plays them, so its report is taken on trust.
namespace Standin::Matches {

/// Returns the match's id.
std::int64_t Start(Player& player, const Rest::Game::StartMatch& request);
void UseItem(Player& player, const Rest::Server::Game::UseItem& request);
void Finish(Player& player, const Rest::Game::Result& request);
void TakeAdBonus(Player& player);
/// Moves a character by stars, three to a league.
void ChangeRank(Player& player, int charId, int stars);

} // namespace Standin::Matches
