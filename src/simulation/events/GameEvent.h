#pragma once

#include "simulation/events/GameEventArgument.h"

#include <string>
#include <vector>

namespace GameCore::Multiplayer {

/// Something that happened once to an object of a match. GameEvents.h has the kinds.
class GameEvent {
public:
    virtual ~GameEvent() = default;

    std::int32_t instanceId = 0; ///< whom or what it concerns

    virtual Events::GameEventType GetEventType() const;
    Events::GameEventInfo Serialize();
    /// Throws a std::runtime_error when an argument is cut short.
    void Deserialize(const Events::GameEventInfo& info);
    virtual std::string ToString() const;

protected:
    using Arguments = std::vector<GameEventArgumentBase*>;

    /// In the order of their indexes.
    virtual Arguments arguments() { return {}; }
};

} // namespace GameCore::Multiplayer
