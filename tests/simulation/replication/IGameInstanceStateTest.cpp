/*
 * Runs a hero's states against simulated viewers and checks that each copy ends up equal to what
 * its viewer may see. A viewer starts from a full record. In each pass the hero's states then add
 * what this viewer lacks to one update, which is encoded, possibly damaged, parsed and applied to
 * the viewer's own Hero. Targets, ranges and frequencies decide which states take part, so the
 * comparison leaves out those that a viewer can't know. A second test checks that a pass without
 * changes sends and allocates nothing.
 */
#include "simulation/replication/IGameInstanceState.h"

#include "Allocations.h"
#include "engine/core/Log.h"
#include "engine/core/Make.h"
#include "engine/core/Random.h"
#include "messages/Encoding.h"
#include "messages/Entries.h"
#include "messages/events.pb.h"
#include "reactive/Transaction.h"
#include "simulation/match/PlayerData.h"
#include "simulation/replication/GameInstanceStateComplex.h"
#include "simulation/replication/GameInstanceStateProgress.h"
#include "tools/serialization/ReflectionUtil.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

using Tools::Point;
using Tools::StateFields;
using Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName;
using enum Tools::GameInstanceStatePhase;
using enum Tools::StateTargetTypes;
using enum Tools::StateUpdateFrequency;
using enum Tools::StateDeliveryDistances;

constexpr auto AllFrequencies = HighFrequency | MediumFrequency | MinFrequency;

// A state made of states, to cover nesting. The field table is static, so it is built once and
// serves both the hero's equipment and that of the copies.
struct Equipment : GameInstanceStateComplex {
    GameInstanceState<std::int32_t> count;
    GameInstanceState<float> cooldown;

    std::vector<IGameInstanceState*> GatherStates() override {
        static const StateFields<IGameInstanceState, Equipment> fields{
            {"count", Normal, &Equipment::count}, {"cooldown", Normal, &Equipment::cooldown}};
        return GatherStateFieldsSortedByPhaseAndName(*this, fields);
    }
};

struct Hero {
    GameInstanceState<Point> position;
    // A turn of less than 2 doesn't count as a change: from 10 to 11 nothing is sent, from 10 to
    // 12 it is.
    GameInstanceState<std::int16_t> rotation{
        [](std::int16_t sent, std::int16_t current) { return std::abs(sent - current) >= 2; }, true};
    GameInstanceStateProgress health;
    GameInstanceState<std::int32_t> gold;
    GameInstanceState<Engine::Text> action;
    GameInstanceState<std::shared_ptr<PlayerData>> data{std::make_shared<PlayerData>()};
    std::shared_ptr<Equipment> equipment = Engine::Make<Equipment>();

    static const StateFields<IGameInstanceState, Hero>& States() {
        // Each entry gives the phase, then who gets the state, how often and within which range.
        // Gold is for the local player only, while position and health depend on the viewer's
        // range and the others go to everyone.
        static const StateFields<IGameInstanceState, Hero> fields{
            {"position", Pre, {AllInRange, HighFrequency, MediumRange}, &Hero::position},
            {"rotation", Normal, {All, HighFrequency}, &Hero::rotation},
            {"health", Normal, {AllInRange, MediumFrequency, SmallRange}, &Hero::health},
            {"gold", Normal, {OnlyLocal, MinFrequency}, &Hero::gold},
            {"action", Normal, {All, MinFrequency}, &Hero::action},
            {"data", Pre, {All}, &Hero::data},
            {"equipment", Normal, {All}, &Hero::equipment},
        };
        return fields;
    }
    // Must stay the last member. Members are initialized in the order of declaration, and
    // gathering reads the ones above, including the equipment pointer. The list points into this
    // very hero, so a copied Hero would still refer to the states of the first.
    std::vector<IGameInstanceState*> states = GatherStateFieldsSortedByPhaseAndName(*this, States());

    /// Every value survives its byte form, so that both ends can be compared by these.
    void ChangeSomething(Engine::Random& random) {
        const std::int32_t number = random.Next(100);
        switch (random.Next(8)) {
        case 0:
            // Quarters are exact in a float, so no rounding can make the two ends differ.
            return position.value(Point(static_cast<float>(number) / 4, 1));
        case 1:
            // Gives 0 or 1, so that health often reaches the 0 to which the test's rule reacts.
            return health.value(static_cast<float>(number % 2));
        case 2:
            return gold.value(number);
        case 3:
            return action.value(std::to_string(number));
        case 4:
            data.value(std::make_shared<PlayerData>());
            data.value()->league = 1 + number;
            return;
        case 5:
            return equipment->count.value(number);
        case 6:
            return equipment->cooldown.value(static_cast<float>(number) / 4);
        case 7:
            // Even numbers only: two different values are at least 2 apart and pass the state's
            // threshold. With odd ones a viewer could rightly stay 1 behind, and the exact
            // comparison would fail.
            return rotation.value(static_cast<std::int16_t>(2 * number));
        }
    }

    // Used in two ways: as the first record of a joining viewer, and as the common form in which
    // hero and copy are compared.
    Events::GameInstanceCreateInfo Start() {
        Events::GameInstanceCreateInfo info;
        for (IGameInstanceState* state : states) state->AddDataToInfo(info);
        return info;
    }
};

/// A player who sees the hero through encoded records only.
struct Viewer {
    Viewer(std::int32_t actorNr, Hero& hero)
        : turn{.actorNr = actorNr, .local = actorNr == 1, .range = SmallRange} {
        // Encoding and parsing again makes sure that the copy gets nothing but bytes and shares no
        // object with the hero.
        const auto start = Messages::Parse<Events::GameInstanceCreateInfo>(Messages::Encode(hero.Start()));
        for (IGameInstanceState* state : copy.states) state->GetDataFromInfo(start);
    }

    /// On a bad line some records arrive damaged, or not at all.
    void Update(Hero& hero, Engine::Random* badLine = nullptr) {
        std::optional<Events::GameInstanceUpdateInfo> sent;
        // All states write into the same optional, which stays empty if none has news for this
        // viewer. The hero's side learns nothing of what happens to the record afterwards, so a
        // lost one leaves the copy behind until Refresh().
        for (IGameInstanceState* state : hero.states) state->CollectUpdate(sent, turn);
        if (!sent) return;
        std::string bytes = Messages::Encode(*sent);
        // One record in three gets a single flipped bit. The shift binds tighter than the xor, so
        // a draw of 3 flips the bit of value 8.
        if (badLine && !badLine->Next(3)) {
            char& hit =
                bytes[static_cast<std::size_t>(badLine->Next(static_cast<std::int32_t>(bytes.size())))];
            hit = static_cast<char>(hit ^ 1 << badLine->Next(8));
        }
        Events::GameInstanceUpdateInfo received;
        try {
            Messages::Parse(received, bytes);
        } catch (const std::runtime_error&) {
            return;
        }
        for (IGameInstanceState* state : copy.states) state->GetDataFromInfo(received, 0);
    }

    /// Asks for everything, in a pass that isn't for all states.
    void Refresh(Hero& hero) {
        // With this mask alone the high and medium states would be left out, so their arrival
        // depends on the force flag. The flag is cleared again afterwards, or each later update
        // would send everything; the mask is set anew by the test's loop.
        turn.frequencyMask = MinFrequency;
        turn.force = true;
        Update(hero);
        turn.force = false;
    }

    void ExpectToAgree(Hero& hero) {
        SCOPED_TRACE(testing::Message() << "viewer " << turn.actorNr << ", pass " << turn.updateIndex);
        // Position carries as far as the medium range and health only as far as the small one. The
        // local player sees both at any distance.
        const bool seesPosition = turn.local || turn.range != BigRange;
        const bool seesHealth = turn.local || turn.range == SmallRange;
        // A state out of range must be marked as unknown in the copy, rather than pass off its old
        // value as current.
        EXPECT_EQ(copy.position.Unknown.value(), !seesPosition);
        EXPECT_EQ(copy.health.Unknown.value(), !seesHealth);

        const auto theirs = hero.Start();
        const auto ours = copy.Start();
        for (const IGameInstanceState* state : copy.states) {
            if (state == &copy.gold && !turn.local) continue;
            if (state == &copy.position && !seesPosition) continue;
            if (state == &copy.health && !seesHealth) continue;
            const std::int32_t index = state->Index();
            EXPECT_EQ(
                Messages::Find(ours.data(), index)->value(), Messages::Find(theirs.data(), index)->value())
                << "state " << index;
        }
    }

    ViewerTurn turn;
    Hero copy;
};

// The fixed seed makes each run the same. Viewers 1 to 3 have a good line; 4 and 5 have a bad one
// and are compared only after a refresh.
TEST(IGameInstanceState, KeepsFiveViewersUpToDate) {
    const Engine::LogCapture log; // of the damaged records
    Engine::Random random(1);
    Hero hero;
    ConnectionCollector rules;
    const auto showTheDead = [&](float health) {
        if (health == 0) hero.action.value("Dead");
    };
    // Lets one change cause another: a health of 0 sets the action while the first change is still
    // being handled.
    hero.health.Bind(showTheDead).AddTo(rules);
    const auto changeSomething = [&] {
        for (int changes = random.Next(4); changes > 0; --changes) hero.ChangeSomething(random);
    };

    std::vector<std::unique_ptr<Viewer>> viewers;
    for (std::int64_t pass = 1; pass <= 600; ++pass) {
        // Viewers join at passes 1, 11, 21, 31 and 41, so the later ones start from a hero that
        // has already changed.
        if (pass % 10 == 1 && viewers.size() < 5) {
            const auto actorNr = static_cast<std::int32_t>(viewers.size() + 1);
            viewers.push_back(std::make_unique<Viewer>(actorNr, hero));
        }
        // The same kind of changes is made twice, once one by one and once inside a transaction,
        // so that both ways are covered.
        changeSomething();
        Transaction::Perform(changeSomething);

        const Tools::StateUpdateFrequency masks[] = {
            HighFrequency, HighFrequency | MediumFrequency, AllFrequencies};
        // These are passes 29, 59, 89 and so on. Each leaves 2 when divided by 3, so the pass also
        // has the mask with all frequencies, which the comparison below needs. A period that isn't
        // a multiple of 3 would break this.
        const bool isLineGood = pass % 30 == 29;
        for (const auto& viewer : viewers) {
            const bool hasBadLine = viewer->turn.actorNr > 3;
            if (hasBadLine && isLineGood) viewer->Refresh(hero);
            viewer->turn.updateIndex = pass;
            viewer->turn.frequencyMask = masks[pass % 3];
            if (!random.Next(5)) {
                viewer->turn.range = std::array{SmallRange, MediumRange, BigRange}[random.Next(3)];
            }
            viewer->Update(hero, hasBadLine && !isLineGood ? &random : nullptr);
            if (pass % 3 == 2 && (!hasBadLine || isLineGood)) viewer->ExpectToAgree(hero);
        }
    }
    EXPECT_EQ(viewers.size(), 5u);
    // Without an entry here the damage would never have been noticed, and the bad lines would have
    // tested nothing.
    EXPECT_FALSE(log.entries().empty());
}

TEST(IGameInstanceState, AllocatesNothingWithoutAChange) {
    Hero hero;
    const auto pass = [&](std::int64_t updateIndex) {
        bool isSent = false;
        // The turns are made anew in each pass, so what each of the five has already received is
        // remembered by the hero's states, by actor number.
        for (const std::int32_t actorNr : {1, 2, 3, 4, 5}) {
            std::optional<Events::GameInstanceUpdateInfo> info;
            const ViewerTurn turn{
                .actorNr = actorNr,
                .local = actorNr == 1,
                .range = SmallRange,
                .frequencyMask = AllFrequencies,
                .updateIndex = updateIndex};
            for (IGameInstanceState* state : hero.states) state->CollectUpdate(info, turn);
            isSent |= info.has_value();
        }
        return isSent;
    };
    EXPECT_TRUE(pass(1));
    // Counted after the first pass, which may allocate for its records and for what it remembers
    // of each viewer.
    const std::size_t before = CountAllocations();
    EXPECT_FALSE(pass(2));
    EXPECT_EQ(CountAllocations(), before);
}

} // namespace
} // namespace GameCore::Data
