#pragma once

#include "simulation/RecordingHost.h"
#include "simulation/fwd.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace GameCore::Testing {

/// A client that follows a match on the standard arena.
class Follower {
public:
    explicit Follower(std::int64_t user) : userId(user) {}

    /// A start message replaces the level. Throws a std::runtime_error for what it can't parse or start.
    void Receive(std::uint8_t code, std::string_view bytes);
    void Tick();
    /// Lets a bot's brain play the local player, through the same requests that a human would make.
    void StartAutopilot();

    bool HasStarted() const { return local != nullptr; }
    Data::Level& level() const { return *followed; }
    Data::PlayerObject& me() const { return *local; }
    /// Returns this client's copy of an object of the host.
    template <class Object>
    Object& CopyOf(const Object& original) const {
        return dynamic_cast<Object&>(Find(original));
    }

private:
    void Start(const Events::StartGameMessage& message);
    Data::GameInstance& Find(const Data::GameInstance& original) const;

    const std::int64_t userId;
    RecordingHost host;
    std::shared_ptr<Data::Level> followed;
    Data::PlayerObject* local = nullptr;
};

} // namespace GameCore::Testing
