/*
 * Tests how tables of named members turn the states of an object into an ordered, numbered list. A
 * table entry holds a name, a phase, perhaps delivery settings, and a pointer to the member.
 * Gathering sorts by phase and then by name, skips members that don't exist, applies the settings
 * and gives each state its index. It has to wait for the second step of construction, in which
 * PreInit makes the groups.
 */
#include "tools/serialization/StateFields.h"

#include "engine/core/Make.h"
#include "tools/serialization/ReflectionUtil.h"

#include <gtest/gtest.h>
#include <memory>
#include <string>

namespace GameCore::Tools {
namespace {

using enum GameInstanceStatePhase;
using enum StateTargetTypes;
using enum StateUpdateFrequency;
using enum StateDeliveryDistances;

struct State {
    virtual ~State() = default;

    void TargetType(StateTargetTypes v) { target.TargetType = v; }
    void UpdateFrequency(StateUpdateFrequency v) { target.Frequency = v; }
    void UpdateRange(StateDeliveryDistances v) { target.Range = v; }
    void UseHistory(bool v) { target.UseHistory = v; }
    void UsedByInput(bool v) { target.UsedByInput = v; }
    void SetIndex(std::int32_t v) { index = v; }

    // UseHistory starts as true and the index as -1, so that a test can tell whether gathering has
    // changed them.
    StateTargetAttribute target{.Frequency = {}, .UseHistory = true};
    std::int32_t index = -1;
};

/// A match object, whose states are numbered in the second step of its construction.
struct Instance {
    virtual ~Instance() = default;
    // Runs after the constructors, so the virtual calls reach the derived class. PreInit comes
    // first, because a group that is still null would get no number.
    void Constructed() {
        PreInit();
        states = Gather();
    }
    virtual void PreInit() {}
    virtual std::vector<State*> Gather() = 0;

    std::vector<State*> states;
};

struct Group : State {};

struct PlayerObject : Instance {
    State TickId, RTT, speed, position, playerDataState, aiAction, connected, deathProgress, fear, gold,
        healProgress, lastHandledInput, recoverProgress, recovery, rotation, startTimer, stepTime;
    // A state may be held directly, in an optional or through a shared pointer, even one to a
    // derived type. inspectingPlayer stays null and so counts as absent.
    std::optional<State> teleportProgress{std::in_place};
    std::shared_ptr<Group> playerStats, playerEffects, playerItems, playerSkills;
    std::shared_ptr<State> inspectingPlayer;

    void PreInit() override {
        for (auto* group : {&playerStats, &playerEffects, &playerItems, &playerSkills}) {
            *group = std::make_shared<Group>();
        }
    }

    static const StateFields<State, PlayerObject>& States() {
        // Entries needn't be in order, since gathering sorts them. One without braces, like speed,
        // leaves the settings of its state alone.
        static const StateFields<State, PlayerObject> fields{
            {"TickId", Normal, {All}, &PlayerObject::TickId},
            {"RTT", Normal, {All}, &PlayerObject::RTT},
            {"speed", Normal, &PlayerObject::speed},
            {"position", Pre, {All, HighFrequency, SmallRange}, &PlayerObject::position},
            {"playerDataState", Pre, {All}, &PlayerObject::playerDataState},
            {"PlayerStats", Normal, {OnlyLocal, MinFrequency}, &PlayerObject::playerStats},
            {"PlayerEffects", Normal, {All}, &PlayerObject::playerEffects},
            {"PlayerItems", Normal, {OnlyLocal, MinFrequency}, &PlayerObject::playerItems},
            {"PlayerSkills", Normal, {All}, &PlayerObject::playerSkills},
            {"aiAction", Normal, {All, MinFrequency}, &PlayerObject::aiAction},
            {"connected", Normal, {All, MinFrequency}, &PlayerObject::connected},
            {"deathProgress", Normal, {All, MinFrequency}, &PlayerObject::deathProgress},
            {"fear", Normal, {AllInRange, MediumFrequency}, &PlayerObject::fear},
            {"gold", Normal, {OnlyLocal, MinFrequency}, &PlayerObject::gold},
            {"healProgress", Normal, {AllInRange, MediumFrequency, SmallRange}, &PlayerObject::healProgress},
            {"inspectingPlayer", Normal, {OnlyLocal}, &PlayerObject::inspectingPlayer},
            {"lastHandledInput", Normal, {OnlyLocal}, &PlayerObject::lastHandledInput},
            {"recoverProgress", Normal, {OnlyLocal, MediumFrequency}, &PlayerObject::recoverProgress},
            {"recovery", Normal, {OnlyLocal, MediumFrequency}, &PlayerObject::recovery},
            {"rotation", Normal, {All, HighFrequency, SmallRange}, &PlayerObject::rotation},
            {"startTimer", Normal, {OnlyLocal, MediumFrequency}, &PlayerObject::startTimer},
            {"stepTime", Normal, &PlayerObject::stepTime},
            {"teleportProgress", Normal, {AllInRange}, &PlayerObject::teleportProgress},
        };
        return fields;
    }
    std::vector<State*> Gather() override {
        return ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, States());
    }
};

TEST(StateFields, NumberWhatExistsAfterConstruction) {
    const auto player = Engine::Make<PlayerObject>();
    PlayerObject& p = *player;
    // Pre goes before Normal, and case is ignored within a phase: rotation, RTT, speed. The null
    // inspectingPlayer leaves no gap, so 23 entries give 22 states.
    const std::vector<State*> expected = {
        &p.playerDataState,
        &p.position,
        &p.aiAction,
        &p.connected,
        &p.deathProgress,
        &p.fear,
        &p.gold,
        &p.healProgress,
        &p.lastHandledInput,
        p.playerEffects.get(),
        p.playerItems.get(),
        p.playerSkills.get(),
        p.playerStats.get(),
        &p.recoverProgress,
        &p.recovery,
        &p.rotation,
        &p.RTT,
        &p.speed,
        &p.startTimer,
        &p.stepTime,
        &*p.teleportProgress,
        &p.TickId,
    };
    EXPECT_EQ(p.states, expected);
    for (std::size_t i = 0; i < p.states.size(); ++i) EXPECT_EQ(p.states[i]->index, i);
}

TEST(StateFields, GiveDeliverySettingsOnlyWhereTheTableHasThem) {
    const auto player = Engine::Make<PlayerObject>();
    const StateTargetAttribute& heal = player->healProgress.target;
    EXPECT_EQ(heal.TargetType, AllInRange);
    EXPECT_EQ(heal.Frequency, MediumFrequency);
    EXPECT_EQ(heal.Range, SmallRange);
    // The entry of healProgress doesn't mention history, so having settings at all turns it off.
    EXPECT_FALSE(heal.UseHistory);

    const StateTargetAttribute& speed = player->speed.target;
    EXPECT_EQ(speed.Frequency, StateUpdateFrequency{});
    EXPECT_TRUE(speed.UseHistory);
}

TEST(StateFields, OrderNamesWhateverTheirCase) {
    // Underscores go before digits and digits before letters. Case decides only between names that
    // are otherwise equal: at the first difference the small letter wins, so speeD goes before
    // sPeed.
    const char* const ordered[] = {
        "_slot1Item",
        "_slot2Item",
        "a",
        "a_b",
        "a1",
        "aa",
        "B",
        "c",
        "GroupCooldowns",
        "rotation",
        "RTT",
        "speed",
        "speeD",
        "sPeed",
        "Speed",
        "speed1"};
    // The loops take references, so that the addresses give the expected order. A name paired with
    // itself must yield false, as sorting needs a strict order.
    for (const char* const& a : ordered) {
        for (const char* const& b : ordered) EXPECT_EQ(StateNameBefore(a, b), &a < &b) << a << " " << b;
    }
}

struct Base : Instance {
    State hp, Late;
    static const StateFields<State, Base>& States() {
        // The phase Post puts Late last, although it is listed first.
        static const StateFields<State, Base> fields{{"Late", Post, &Base::Late}, {"hp", Normal, &Base::hp}};
        return fields;
    }
    std::vector<State*> Gather() override {
        return ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, States());
    }
};

struct Derived : Base {
    State Count, speed;
    static const StateFields<State, Derived>& States() {
        // Takes over the entries of the base class, whose members a Derived object also has.
        static const StateFields<State, Derived> fields(
            Base::States(), {{"speed", Normal, &Derived::speed}, {"Count", Normal, &Derived::Count}});
        return fields;
    }
    // States is static and can't be overridden, so the class needs its own Gather to use its own
    // table.
    std::vector<State*> Gather() override {
        return ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, States());
    }
};

TEST(StateFields, MixThoseOfABaseClassIn) {
    const auto d = Engine::Make<Derived>();
    // Entries of both classes are sorted together: hp of the base stands between Count and speed.
    EXPECT_EQ(d->states, (std::vector<State*>{&d->Count, &d->hp, &d->speed, &d->Late}));
    const auto base = Engine::Make<Base>();
    EXPECT_EQ(base->states, (std::vector<State*>{&base->hp, &base->Late}));
}

TEST(StateFields, GiveTheMembersOfOneType) {
    using ReflectionUtil::GatherObjectFields;
    using Absent = std::shared_ptr<State>;
    using Groups = std::vector<std::shared_ptr<Group>*>;
    PlayerObject p; // without a second step, so that its groups are absent
    // When asked for a member type, gathering returns the addresses of the members themselves,
    // even if they are null.
    EXPECT_EQ(
        (ReflectionUtil::GatherStateFieldsSortedByPhaseAndName<std::shared_ptr<Group>>(p, p.States())),
        (Groups{&p.playerEffects, &p.playerItems, &p.playerSkills, &p.playerStats}));
    EXPECT_EQ(
        (GatherObjectFields<std::shared_ptr<Group>>(p, p.States())),
        (Groups{&p.playerStats, &p.playerEffects, &p.playerItems, &p.playerSkills}));
    // The type has to match exactly: pointers to Group aren't found, although Group derives from
    // State.
    EXPECT_EQ((GatherObjectFields<Absent>(p, p.States())), std::vector<Absent*>{&p.inspectingPlayer});
    EXPECT_EQ(p.fear.index, -1);

    Derived d;
    // The order is that of the members within the object, base class first, and not that of the
    // tables, which list Late before hp and speed before Count.
    EXPECT_EQ((GatherObjectFields<State>(d, d.States())), (std::vector{&d.hp, &d.Late, &d.Count, &d.speed}));
}

} // namespace
} // namespace GameCore::Tools
