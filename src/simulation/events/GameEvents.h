/*
 * Defines the events of a match as small sets of numbered arguments on top of GameEvent. A class
 * holds its values as public fields and hands their addresses to the base class through the
 * private override of arguments(), so the base can walk them without knowing the concrete type.
 * The number in a field's braces differs from the others in its class. A field that is added must
 * also go into the list that arguments() returns, or the base won't reach it.
 */
#pragma once

#include "simulation/events/GameEvent.h"
#include "simulation/events/HitResultTypes.h"

namespace GameCore::Multiplayer {

class UseAbilityEvent final : public GameEvent {
public:
    GameEventArgument<std::int16_t> abilityId{1};
    GameEventArgument<std::int16_t> targetId{2};
    GameEventArgument<std::int16_t> sourceId{3};  ///< the drop of the item that is used, or 0
    GameEventArgument<std::uint8_t> reconnect{4}; ///< 1 restores the receiver's own running ability

    Events::GameEventType GetEventType() const override;
    std::string ToString() const override;

private:
    // The pointers lead into this very object and the list is built anew on each call, so it must
    // not be kept longer than the event.
    Arguments arguments() override { return {&abilityId, &targetId, &sourceId, &reconnect}; }
};

/// The host has refused the player's request.
class StartAbilityFailedEvent final : public GameEvent {
public:
    // There are no arguments to say which use was refused, so the receiver applies it to the use
    // that is waiting for approval at that moment.
    Events::GameEventType GetEventType() const override;
};

class EndAbilityEvent final : public GameEvent {
public:
    GameEventArgument<std::int16_t> abilityId{1};
    GameEventArgument<std::int16_t> targetId{2};
    GameEventArgument<bool> isDone{3}; ///< otherwise it was cancelled

    Events::GameEventType GetEventType() const override;
    std::string ToString() const override;

private:
    Arguments arguments() override { return {&abilityId, &targetId, &isDone}; }
};

class HitResultEvent final : public GameEvent {
public:
    GameEventArgument<std::int16_t> abilityId{1};
    GameEventArgument<std::int16_t> targetId{2};
    GameEventArgument<std::uint8_t> hitResult{3};

    // The cast doesn't check the range: a received byte of 7 becomes an enum value without a name.
    // Compare the result with MissDodge before using it, as
    // AbilityEventReceiver::ApplyHitResultEvent does.
    HitResultTypes HitResultType() const { return static_cast<HitResultTypes>(hitResult.value()); }
    void HitResultType(HitResultTypes v) { hitResult.value(static_cast<std::uint8_t>(v)); }

    Events::GameEventType GetEventType() const override;
    std::string ToString() const override;

private:
    Arguments arguments() override { return {&abilityId, &targetId, &hitResult}; }
};

class ExplodeEvent final : public GameEvent {
public:
    GameEventArgument<bool> notify{1}; ///< the minimap is to show it

    Events::GameEventType GetEventType() const override;

private:
    Arguments arguments() override { return {&notify}; }
};

class DoorBrokenEvent final : public GameEvent {
public:
    GameEventArgument<std::int16_t> direction{1}; ///< degrees, from the player to the door

    Events::GameEventType GetEventType() const override;

private:
    Arguments arguments() override { return {&direction}; }
};

class TeleportEvent final : public GameEvent {
public:
    GameEventArgument<std::int16_t> cageId{1};

    Events::GameEventType GetEventType() const override;

private:
    Arguments arguments() override { return {&cageId}; }
};

class ScreamEvent final : public GameEvent {
public:
    GameEventArgument<std::int16_t> type{1}; ///< a `ScreamType`
    GameEventArgument<std::int16_t> x{2};    ///< in the wire form of `Point`
    GameEventArgument<std::int16_t> y{3};

    Events::GameEventType GetEventType() const override;

private:
    Arguments arguments() override { return {&type, &x, &y}; }
};

class EmotionEvent final : public GameEvent {
public:
    GameEventArgument<std::uint8_t> emotion{1};

    Events::GameEventType GetEventType() const override;

private:
    Arguments arguments() override { return {&emotion}; }
};

} // namespace GameCore::Multiplayer
