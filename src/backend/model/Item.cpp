/*
 * Ties an item to the shared level cell of its id, so that unlocking follows the level.
 */
#include "backend/model/Item.h"

#include "config/Config.h"
#include "reactive/operators/Map.h"

namespace GameCore::Data::ProfileModel {

// `level` is declared before `unlocked`, and must stay so, because `unlocked` is mapped from it.
Item::Item(int itemId, const ICell<int>& itemLevel, int pieces, bool neverRunsOut)
    : BaseElement(itemId), count(pieces), unlimited(neverRunsOut), level(Shared(itemLevel)),
      unlocked(Map(level, [](int value) { return value > 0; })) {}

const Common::Game::Items::ItemData* Item::Config() const { return Config::Inst().Items.Find(Id()); }

} // namespace GameCore::Data::ProfileModel
