/*
 * Turns a received event back into a typed object and routes it to the player or map object that
 * it names. The factory picks the class, the event reads its own fields, and a dispatch on the
 * exact class selects the matching overload of Apply. Each overload looks up its objects by id
 * through Require, whose exception ends in the catch of Deliver, so a bad id costs one event and
 * not the whole update.
 */
#include "simulation/network/EventDelivery.h"

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/TypeName.h"
#include "messages/events.pb.h"
#include "simulation/events/GameEventFactory.h"
#include "simulation/events/GameEvents.h"
#include "simulation/gameplay/abilities/AbilityEventReceiver.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <stdexcept>

namespace GameCore::Common::Game::Multiplayer::EventDelivery {
namespace {

using namespace ::GameCore::Multiplayer;

// A null target and an object of another class fail alike, because the cast yields null for both.
// The message then names the class that was expected.
template <class Object>
Object& Require(const Level& level, std::int32_t id) {
    if (auto* const object = dynamic_cast<Object*>(level.GetTarget(id))) return *object;
    throw std::runtime_error(
        Engine::Format("No {0} has the id {1}", Engine::SimpleTypeName(typeid(Object)), id));
}

Abilities::AbilityEventReceiver& AbilitiesOf(const Level& level, const GameEvent& event) {
    return Require<PlayerObject>(level, event.instanceId).playerAbilities->eventReceiver();
}

void Apply(const Level& level, const UseAbilityEvent& event) {
    AbilitiesOf(level, event).ApplyUseAbilityEvent(event);
}

void Apply(const Level& level, const StartAbilityFailedEvent& event) {
    AbilitiesOf(level, event).ApplyRefusal();
}

void Apply(const Level& level, const EndAbilityEvent& event) {
    AbilitiesOf(level, event).ApplyEndAbilityEvent(event);
}

void Apply(const Level& level, const HitResultEvent& event) {
    AbilitiesOf(level, event).ApplyHitResultEvent(event);
}

void Apply(const Level& level, const ScreamEvent& event) {
    auto& player = Require<PlayerObject>(level, event.instanceId);
    const Point position(Point::Deserialize(event.x.value()), Point::Deserialize(event.y.value()));
    player.screamStream.Send({&player, static_cast<Data::ScreamType>(event.type.value()), position});
}

void Apply(const Level& level, const ExplodeEvent& event) {
    Require<Generator>(level, event.instanceId).Explode(event.notify.value());
}

void Apply(const Level& level, const DoorBrokenEvent& event) {
    Require<Door>(level, event.instanceId).brokenStream.Send(event.direction.value());
}

// Both lookups finish before Lock is called, so if either id is wrong, neither the cage nor the
// player is touched.
void Apply(const Level& level, const TeleportEvent& event) {
    Require<Cage>(level, event.cageId.value()).Lock(Require<PlayerObject>(level, event.instanceId));
}

void Apply(const Level& level, const EmotionEvent& event) {
    Require<PlayerObject>(level, event.instanceId).ShowEmotion(event.emotion.value());
}

// The fold compares the event's dynamic class with each Kind in turn. The match is exact, so at
// most one overload runs and the static_cast fits; a class that is not listed, or merely derives
// from a listed one, is ignored. A new kind of event needs an overload of Apply and an entry in
// the list in Deliver.
template <class... Kind>
void ApplyAsOneOf(const Level& level, const GameEvent& event) {
    ((typeid(event) == typeid(Kind) ? Apply(level, static_cast<const Kind&>(event)) : void()), ...);
}

} // namespace

void Deliver(const Level& level, const Events::GameEventInfo& info) {
    const auto event = GameEventFactory::Create(info);
    if (!event) return;
    // Covers reading as well as applying. Only std::runtime_error and its subclasses stop here; a
    // std::logic_error, for example, would reach the caller.
    try {
        event->Deserialize(info);
        ApplyAsOneOf<
            UseAbilityEvent,
            StartAbilityFailedEvent,
            EndAbilityEvent,
            HitResultEvent,
            ScreamEvent,
            ExplodeEvent,
            DoorBrokenEvent,
            TeleportEvent,
            EmotionEvent>(level, *event);
    } catch (const std::runtime_error&) {
        Engine::LogCurrentException(Engine::SimpleTypeName(typeid(*event)));
    }
}

} // namespace GameCore::Common::Game::Multiplayer::EventDelivery
