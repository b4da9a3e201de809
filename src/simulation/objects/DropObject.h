#pragma once

#include "reactive/cells/DerivedCell.h"
#include "simulation/objects/DropEntity.h"
#include "simulation/replication/GameInstance.h"
#include "simulation/replication/GameInstanceStateCustom.h"

GAME_INSTANCE_STATE(extern, std::shared_ptr<GameCore::Data::DropEntity>)

namespace GameCore::Data {

/// The match object behind an item, whether a player carries it or it lies on the map.
class DropObject final : public GameInstance {
public:
    static constexpr float IgnoreDistance = 3;
    static constexpr float PickDistance = 1.5f;

    DropObject();

    GameInstanceState<std::int32_t> itemLevel;
    GameInstanceState<std::int32_t> count; ///< uses left
    GameInstanceState<bool> unlimited;
    GameInstanceState<Point> position;
    GameInstanceState<float> appearTime;     ///< seconds until it can be picked up
    GameInstanceState<bool> collected{true}; ///< it isn't on the map
    GameInstanceStateCustom<std::shared_ptr<DropEntity>, std::int16_t> entity;
    DerivedCell<bool> ReadyToBePicked;

    /// Null unless it holds an item.
    Common::Game::Items::BaseItem* Item() const;
    RoleFlags CanBePickedBy() const;

    void Update(float delta) override;
    void Dispose() override;
    bool IsMapObject() const override { return true; }
    Events::GameInstanceType GetInstanceType() const override;
    const ICell<Point>& Position() const override { return position; }
    float GetState() const override { return collected.value() ? 1.0f : 0.0f; }

private:
    std::vector<IGameInstanceState*> GatherStates() override;
    std::shared_ptr<DropEntity> EntityOf(std::int16_t code);

    /// Slots and abilities may point to these until the level is freed.
    std::vector<std::shared_ptr<DropEntity>> formerEntities;
};

} // namespace GameCore::Data
