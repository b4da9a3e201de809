/*
 * Lets a drop replicate its contents as a 16-bit code. `CodeOf` turns the entity into that code,
 * and `EntityOf` builds an item from a received one, using the level that came in an earlier
 * phase. Replaced entities stay in `formerEntities`, and `Dispose` disposes them together with the
 * current one.
 */
#include "simulation/objects/DropObject.h"

#include "config/Config.h"
#include "messages/events.pb.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/ItemFactory.h"
#include "simulation/replication/StateTable.h"

GAME_INSTANCE_STATE(, std::shared_ptr<GameCore::Data::DropEntity>)

namespace GameCore::Data {

namespace Items = Common::Game::Items;

namespace {

constexpr std::int16_t noEntityCode = 0;
constexpr std::int16_t goldRewardCode = -1;

std::int16_t CodeOf(const std::shared_ptr<DropEntity>& entity) {
    if (!entity) return noEntityCode;
    if (entity->Type() == DropEntityTypes::GoldReward) return goldRewardCode;
    // Item ids share the range with the two codes above, so no item may use 0 or -1. The cast to a
    // reference throws for an entity that is neither a reward nor an item.
    return static_cast<std::int16_t>(dynamic_cast<const Items::BaseItem&>(*entity).item.id);
}

} // namespace

DropObject::DropObject()
    : entity(CodeOf, [this](std::int16_t code) { return EntityOf(code); }),
      ReadyToBePicked(
          Merge(appearTime, collected, [](float wait, bool gone) { return wait <= 0 && !gone; })) {}

std::vector<IGameInstanceState*> DropObject::GatherStates() {
    using namespace StateTable;
    constexpr Tools::StateTargetAttribute delivery{All, MediumFrequency};
    // The phases matter: `entity` needs `itemLevel` to be there already, and `collected` comes
    // last, when the contents and the position are known.
    static const Fields<DropObject> fields{
        {"appearTime", Pre, delivery, &DropObject::appearTime},
        {"count", Pre, delivery, &DropObject::count},
        {"itemLevel", Pre, delivery, &DropObject::itemLevel},
        {"position", Pre, delivery, &DropObject::position},
        {"unlimited", Pre, delivery, &DropObject::unlimited},
        {"entity", Normal, delivery, &DropObject::entity},
        {"collected", Post, delivery, &DropObject::collected}};
    return GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

Events::GameInstanceType DropObject::GetInstanceType() const { return Events::Drop; }

std::shared_ptr<DropEntity> DropObject::EntityOf(std::int16_t code) {
    // Returning the same object also keeps pointers to it current, where a new item with the same
    // id would leave them at a former one.
    if (code == CodeOf(entity.value())) return entity.value(); // the first update repeats the start message
    formerEntities.push_back(entity.value());

    // A code that the config doesn't know leaves the drop empty.
    const auto item = Config::Inst().GetItemById(code) ? Items::ItemFactory::CreateItem(code) : nullptr;
    if (!item) return nullptr;
    item->level = itemLevel.value(); // it travels in an earlier phase
    item->dropObject = this;
    return item;
}

Items::BaseItem* DropObject::Item() const { return dynamic_cast<Items::BaseItem*>(entity.value().get()); }

RoleFlags DropObject::CanBePickedBy() const {
    return entity.value() ? entity.value()->CanBePickedBy() : RoleFlags::None;
}

void DropObject::Update(float delta) {
    // The last step may end below 0, such as 0.05 - 0.1 = -0.05, which is why readiness tests for
    // `<= 0`.
    if (isServer() && appearTime.value() > 0) appearTime.value(appearTime.value() - delta);
}

void DropObject::Dispose() {
    if (Disposed()) return;
    // With the current entity in the list, one loop reaches them all. They are disposed but not
    // freed, as the list still owns them.
    formerEntities.push_back(entity.value());
    for (const auto& former : formerEntities) {
        // An empty drop puts a null into the list.
        if (former) former->Dispose();
    }
    GameInstance::Dispose();
}

} // namespace GameCore::Data
