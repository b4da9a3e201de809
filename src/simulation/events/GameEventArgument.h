#pragma once

#include "simulation/fwd.h"

namespace GameCore::Multiplayer {

class IGameEventInfo;

/// A value of an event, which travels under its index.
class IGameEventArgument {
public:
    virtual ~IGameEventArgument() = default;

    virtual void AddDataToInfo(Events::GameEventInfo& info) const = 0;
    /// Keeps its value when the message has none for it.
    virtual void GetDataFromInfo(const Events::GameEventInfo& info) = 0;
};

/// For bool, std::uint8_t and std::int16_t.
template <class T>
class GameEventArgument final : public IGameEventArgument {
public:
    explicit GameEventArgument(std::int32_t key) : index(key) {}

    T value() const { return current; }
    void value(T v) { current = v; }

    void AddDataToInfo(Events::GameEventInfo& info) const override;
    void GetDataFromInfo(const Events::GameEventInfo& info) override;
    // The same without bytes, within one process.
    void AddDataToInfo(IGameEventInfo& info) const;
    void GetDataFromInfo(const IGameEventInfo& info);

private:
    std::int32_t index;
    T current{};
};

} // namespace GameCore::Multiplayer
