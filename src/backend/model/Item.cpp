#include "backend/model/Item.h"

#include "reactive/operators/Map.h"

namespace GameCore::Data::ProfileModel {

Item::Item(int itemId, const ICell<int>& itemLevel, int pieces, bool neverRunsOut)
    : BaseElement(itemId), count(pieces), unlimited(neverRunsOut), level(Shared(itemLevel)),
      unlocked(Map(level, [](int value) { return value > 0; })) {}

} // namespace GameCore::Data::ProfileModel
