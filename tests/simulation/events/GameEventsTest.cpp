/*
 * Checks that game events survive the way to their wire message and back. Info builds a message by
 * hand, the factory picks the event class by type, and the event then reads the message, prints
 * itself and writes it again. A template does the same for single arguments of several value
 * types.
 */
#include "simulation/events/GameEvents.h"

#include "messages/Entries.h"
#include "messages/events.pb.h"
#include "simulation/events/GameEventFactory.h"

#include <gtest/gtest.h>

namespace GameCore::Multiplayer {
namespace {

using namespace std::string_literals;

Events::GameEventInfo Info(int type, const std::vector<std::string>& arguments) {
    Events::GameEventInfo info;
    info.set_instanceid(7);
    info.set_eventtype(static_cast<Events::GameEventType>(type));
    for (const std::string& bytes : arguments)
        Messages::Add(*info.mutable_data(), info.data_size() + 1, bytes);
    return info;
}

TEST(GameEvents, EachTypeIsReadAndWrittenInItsWireForm) {
    // The s suffix matters where the bytes contain a zero: a plain literal would end there and
    // lose the rest. Two-byte numbers come low byte first, so the bytes 0 and 1 print as srcId
    // 256, and two FF bytes as -1.
    const struct {
        int type;
        std::vector<std::string> arguments;
        std::string text;
    } cases[] = {
        {0, {}, "GameEvent - id: 7"},
        {1,
         {"\3\0"s, "\xFF\xFF", "\0\1"s, "\1"},
         "UseAbilityEvent - id: 7, abiId: 3, tarId: -1, srcId: 256, rec: 1"},
        {2, {"\1"}, "ExplodeEvent - id: 7"},
        {3, {"\1\0"s, "\xD2\4", "\xCE\xFF"}, "ScreamEvent - id: 7"},
        {4, {"\3\0"s, "\2\0"s, "\3"}, "HitResultEvent - id: 7, abiId: 3, tarId: 2, hit: MissDodge"},
        {5, {"\xA6\xFF"}, "DoorBrokenEvent - id: 7"},
        {6, {"\x10\0"s}, "TeleportEvent - id: 7"},
        {7, {"\3\0"s, "\0\0"s, "\1"}, "EndAbilityEvent - id: 7, abiId: 3, tarId: 0, done: True"},
        {8, {}, "StartAbilityFailedEvent - id: 7"},
        {9, {"\xC8"}, "EmotionEvent - id: 7"},
    };
    for (const auto& c : cases) {
        const Events::GameEventInfo info = Info(c.type, c.arguments);
        const auto event = GameEventFactory::Create(info);
        event->Deserialize(info);
        EXPECT_EQ(event->ToString(), c.text);
        // The text of several events shows only the id, so comparing the bytes is what proves that
        // their arguments were read and written.
        EXPECT_EQ(event->Serialize().SerializeAsString(), info.SerializeAsString()) << c.text;
    }
}

TEST(GameEvents, AnUnknownTypeGivesNoEvent) { EXPECT_EQ(GameEventFactory::Create(Info(10, {})), nullptr); }

TEST(GameEvents, AnAbsentArgumentKeepsItsValueAndAShortOneThrows) {
    // The target is set beforehand and the message carries only the first argument, so 5 must
    // remain. One byte is then too short for the ability id, which takes two.
    EndAbilityEvent event;
    event.targetId.value(5);
    event.Deserialize(Info(7, {"\3\0"s}));
    EXPECT_EQ(event.abilityId.value(), 3);
    EXPECT_EQ(event.targetId.value(), 5);

    EXPECT_THROW(event.Deserialize(Info(7, {"\3"})), std::runtime_error);
}

template <class T>
void ExpectSameOnArrival(T initial, T sent) {
    // Reader and writer use the same number, 3, by which the argument is found in the message.
    GameEventArgument<T> argument(3, initial);
    EXPECT_EQ(argument.value(), initial);
    int changes = 0;
    const Subscription subscription = argument.ListenUpdates([&] { ++changes; });
    Events::GameEventInfo info;
    GameEventArgument<T>(3, sent).AddDataToInfo(info);
    argument.GetDataFromInfo(info);
    EXPECT_EQ(argument.value(), sent);
    // Exactly one change means that listening did not report the initial value, which would have
    // made it two.
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(argument.Deserialize(argument.Serialize()), sent);
}

TEST(GameEvents, AnArgumentIsACellOfAnyTypeThatHasAByteForm) {
    // -70000 does not fit into 16 bits, so this fails if an int is cut to the two bytes that the
    // ids use.
    ExpectSameOnArrival(7, -70000);
    ExpectSameOnArrival(0.5f, -1.25f);
    ExpectSameOnArrival(Tools::Point(1, 2), Tools::Point(-3.5f, 4));
    ExpectSameOnArrival(Engine::Text("none"), Engine::Text("door"));
}

} // namespace
} // namespace GameCore::Multiplayer
