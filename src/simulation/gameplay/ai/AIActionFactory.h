#pragma once

#include "config/GameDataStorage.h"
#include "simulation/fwd.h"

#include <memory>

namespace GameCore::Common::Game::AI {

class AIBaseAction;

namespace AIActionFactory {
/// Logs an error for each configured action whose class doesn't exist.
void LogUnknownClasses();
/// Returns null if no class has the name that the record spells.
std::shared_ptr<AIBaseAction> CreateAction(const Data::GameDataStorage::AIAction& record, PlayerAI& ai);
} // namespace AIActionFactory

} // namespace GameCore::Common::Game::AI
