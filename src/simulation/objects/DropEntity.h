/*
 * Gives the contents of a drop a common base: a kind, the roles that may pick it up and a status
 * for each player.
 */
#pragma once

#include "config/Role.h"
#include "simulation/fwd.h"

#include <memory>

namespace GameCore::Data {

enum class DropEntityTypes { GoldReward, Item };

/// What a drop holds.
class DropEntity {
public:
    virtual ~DropEntity() = default;

    DropObject* dropObject = nullptr; ///< its owner

    virtual DropEntityTypes Type() const = 0;
    virtual RoleFlags CanBePickedBy() const { return RoleFlags::None; }
    virtual std::shared_ptr<IDropStatus> CreateDropStatus(PlayerObject& player) = 0;

    bool isServer() const;
    // An override must call this, or `Disposed` stays false.
    virtual void Dispose() { disposed = true; }
    bool Disposed() const { return disposed; }

private:
    bool disposed = false;
};

} // namespace GameCore::Data
