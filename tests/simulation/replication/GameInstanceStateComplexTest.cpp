/*
 * Checks a group of replicated states that travels as one state: its record holds a second,
 * encoded record with an entry for each state that is sent. A small group with two states serves
 * most tests, and is made through the engine so that its states exist and are numbered before use.
 * The tests follow the group through sending to single viewers, writing for all, receiving,
 * histories and disposal.
 */
#include "simulation/replication/GameInstanceStateComplex.h"

#include "engine/core/Log.h"
#include "engine/core/Make.h"
#include "messages/Encoding.h"
#include "messages/Entries.h"
#include "messages/events.pb.h"
#include "simulation/replication/GameInstanceState.h"
#include "tools/serialization/ReflectionUtil.h"

#include <array>
#include <gtest/gtest.h>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace GameCore::Data {
namespace {

using Events::GameInstanceUpdateInfo;
using enum Tools::GameInstanceStatePhase;
using enum Tools::StateTargetTypes;
using enum Tools::StateUpdateFrequency;

// A group with one state as a direct member and one that is created in PreInit. The two differ in
// target and frequency, so a test can tell which of them a viewer's turn lets through.
struct Effect : GameInstanceStateComplex {
    GameInstanceState<std::uint8_t> strength{'s'};
    std::unique_ptr<GameInstanceState<std::uint8_t>> duration;

    // Must have run before GatherStates reads the member, which is null until then.
    void PreInit() override { duration = std::make_unique<GameInstanceState<std::uint8_t>>('d'); }
    std::vector<IGameInstanceState*> GatherStates() override {
        // Holds pointers to members and not to objects, so one static table serves every instance.
        // Sorting by name within the same phase gives duration index 0 and strength index 1,
        // against the order written here.
        static const Tools::StateFields<IGameInstanceState, Effect> fields{
            {"strength", Normal, {All, MediumFrequency}, &Effect::strength},
            {"duration", Normal, {OnlyLocal}, &Effect::duration}};
        return Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, fields);
    }
};

constexpr auto AllFrequencies = HighFrequency | MediumFrequency | MinFrequency;

/// The states in a group's record, as `index=bytes `.
std::string Content(const GameInstanceUpdateInfo& outer) {
    const auto inner = Messages::Parse<GameInstanceUpdateInfo>(outer.data(0).value());
    std::string content;
    for (const auto& entry : inner.data()) {
        // The shift binds tighter than the mask operation, so this tests the bit of the entry's
        // own key. It suits the small indexes used with this helper.
        EXPECT_TRUE(inner.mask() & 1 << entry.key());
        content += std::to_string(entry.key()) + "=" + entry.value() + " ";
    }
    return content;
}

// The group creates the record only if it has something to send, so an optional left empty means
// silence.
std::string Collect(IGameInstanceState& group, const ViewerTurn& turn) {
    std::optional<GameInstanceUpdateInfo> info;
    group.CollectUpdate(info, turn);
    return info ? Content(*info) : "nothing";
}

TEST(GameInstanceStateComplex, SendsWhatItsStatesHaveForTheViewer) {
    const auto effect = Engine::Make<Effect>();
    const ViewerTurn everything{.actorNr = 1, .local = true, .frequencyMask = AllFrequencies};
    EXPECT_EQ(Collect(*effect, everything), "0=d 1=s ");
    EXPECT_EQ(Collect(*effect, everything), "nothing");
    effect->strength.value('t');
    EXPECT_EQ(Collect(*effect, everything), "1=t ");

    // What a state holds back goes with the next change of any.
    effect->strength.value('u');
    // Strength takes part in medium passes only and is held back here. Duration has no frequency
    // and could go, but it has not changed.
    EXPECT_EQ(Collect(*effect, {.actorNr = 1, .local = true, .frequencyMask = HighFrequency}), "nothing");
    // The pass before has used up the group's own mark for this viewer, so the group is not looked
    // through again although strength is still unsent.
    EXPECT_EQ(Collect(*effect, everything), "nothing");
    effect->duration->value('e');
    EXPECT_EQ(Collect(*effect, everything), "0=e 1=u ");

    // A viewer who asks for everything gets the rest at the next pass that is for the group.
    effect->UpdateFrequency(HighFrequency);
    const ViewerTurn refresh{.actorNr = 1, .local = true, .frequencyMask = MinFrequency, .force = true};
    // The group now has a frequency of its own, and a pass outside it sends nothing even when
    // forced. The request is remembered, so the next call sends both states without force and
    // without a change.
    EXPECT_EQ(Collect(*effect, refresh), "nothing");
    EXPECT_EQ(Collect(*effect, everything), "0=e 1=u ");

    // A viewer who is not the owner gets no duration, as its target is OnlyLocal.
    EXPECT_EQ(Collect(*effect, {.actorNr = 2, .frequencyMask = AllFrequencies}), "1=u ");
    effect->TargetType(OnlyLocal);
    // The group's own target comes before those of its states: strength is meant for all, but does
    // not get out.
    EXPECT_EQ(Collect(*effect, {.actorNr = 3, .frequencyMask = AllFrequencies}), "nothing");
}

TEST(GameInstanceStateComplex, IsWrittenForAllWithAllOrWithWhatHasChanged) {
    const auto effect = Engine::Make<Effect>();
    GameInstanceState<std::uint8_t> late('l');
    // A state added by hand gets the next free index after the gathered ones, here 2.
    effect->AddState(late);

    Events::GameInstanceCreateInfo start;
    effect->AddDataToInfo(start);
    const auto all = Messages::Parse<GameInstanceUpdateInfo>(start.data(0).value());
    EXPECT_EQ(all.instanceid(), 0);
    EXPECT_EQ(all.mask(), 0b111);
    EXPECT_EQ(Messages::Find(all.data(), 2)->value(), "l");

    GameInstanceUpdateInfo update;
    effect->AddDataToInfo(update, false);
    // Writing everything has also marked everything as written, so an update that asks for changes
    // only stays empty.
    EXPECT_EQ(update.data_size(), 0);
    late.value('m');
    effect->AddDataToInfo(update, false);
    EXPECT_EQ(Content(update), "2=m ");
}

TEST(GameInstanceStateComplex, SkipsARecordThatDoesNotParse) {
    const auto effect = Engine::Make<Effect>();
    int shownAtOnce = 0;
    ConnectionCollector connections;
    effect->forceUpdate.Listen([&] { ++shownAtOnce; }).AddTo(connections);

    GameInstanceUpdateInfo inner;
    // Bits 0, 1 and 3 are set, but only 0 and 3 get an entry. Bit 1 thus stands for a state whose
    // value is absent, and 3 for a state this group does not have.
    inner.set_mask(0b1011);
    Messages::Add(*inner.mutable_data(), 0, std::string("e"));
    Messages::Add(*inner.mutable_data(), 3, std::string("?")); // of a newer version
    const std::string bytes = Messages::Encode(inner);

    const Engine::LogCapture log;
    // The first record lacks its last byte and fails to parse. The checks at the top of the second
    // round show that it has changed nothing. The log stays at one entry, so the complete record
    // is taken without a message.
    for (const std::string& received : {bytes.substr(0, bytes.size() - 1), bytes}) {
        EXPECT_EQ(effect->duration->value(), 'd');
        EXPECT_EQ(shownAtOnce, 0);
        GameInstanceUpdateInfo outer;
        outer.set_mask(1);
        Messages::Add(*outer.mutable_data(), 0, received);
        effect->GetDataFromInfo(outer, 0);
        EXPECT_EQ(log.entries().size(), 1u);
    }
    EXPECT_EQ(effect->duration->value(), 'e');
    // The marked state without an entry keeps its value.
    EXPECT_EQ(effect->strength.value(), 's');
    EXPECT_EQ(shownAtOnce, 1);
}

TEST(GameInstanceStateComplex, SendsAStateThatIsAddedLater) {
    const auto effect = Engine::Make<Effect>();
    const ViewerTurn turn{.actorNr = 1, .frequencyMask = AllFrequencies};
    EXPECT_EQ(Collect(*effect, turn), "1=s ");
    GameInstanceState<std::uint8_t> late('l');
    effect->AddState(late);
    // Only the new state goes out: adding it wakes the group for this viewer but does not make the
    // old state count as unsent.
    EXPECT_EQ(Collect(*effect, turn), "2=l ");
}

TEST(GameInstanceStateComplex, HoldsMoreStatesThanAMaskHasBits) {
    struct Large : GameInstanceStateComplex {
        // The braces give forty null pointers, since an int does not convert to a unique_ptr.
        // PreInit fills them.
        std::vector<std::unique_ptr<GameInstanceState<std::int32_t>>> members{40};

        void PreInit() override {
            for (auto& member : members) member = std::make_unique<GameInstanceState<std::int32_t>>();
        }
        std::vector<IGameInstanceState*> GatherStates() override { return NumberInOrder(members); }
    };
    const auto sender = Engine::Make<Large>();
    const auto receiver = Engine::Make<Large>();
    // The value -1 marks a member as untouched, because the sender's members hold 0 or 7.
    for (const auto& member : receiver->members) member->value(-1);
    const auto changedOf = [](const Large& group) {
        std::map<std::size_t, std::int32_t> changed;
        for (std::size_t i = 0; i < group.members.size(); ++i) {
            if (group.members[i]->value() != -1) changed[i] = group.members[i]->value();
        }
        return changed;
    };

    const ViewerTurn turn{.actorNr = 1};
    std::optional<GameInstanceUpdateInfo> first, second;
    sender->CollectUpdate(first, turn);
    sender->members[35]->value(7);
    sender->CollectUpdate(second, turn);
    // The later record is applied first, while the receiver is still untouched. Index 35 shares
    // its mask bit with index 3, as 35 & 31 = 3, so the entry's key has to decide which member is
    // written.
    receiver->GetDataFromInfo(*second, 0);
    EXPECT_EQ(changedOf(*receiver), (std::map<std::size_t, std::int32_t>{{35, 7}}));
    receiver->GetDataFromInfo(*first, 0);
    // All forty have arrived, also those whose value is just the default 0.
    EXPECT_EQ(changedOf(*receiver).size(), 40U);
}

TEST(GameInstanceStateComplex, HandsEachStepThroughTheHistoriesToItsStates) {
    const auto effect = Engine::Make<Effect>();
    const std::array states{&effect->strength, effect->duration.get()};
    std::string saved;
    ConnectionCollector connections;
    effect->ClientHistoryUpdated.Listen([&] { saved += 'c'; }).AddTo(connections);
    effect->ServerHistoryUpdated.Listen([&] { saved += 's'; }).AddTo(connections);
    for (const std::uint8_t time : {10, 20, 30}) {
        for (auto* const state : states) {
            // Server history is trimmed only in a state that is on the server, so each state needs
            // the flag before the steps below.
            state->isServer = true;
            state->value(time);
        }
        // The value 30 is set but not saved. It is the present to which the states return at the
        // end.
        if (time == 30) break;
        effect->SaveInClientHistory(time);
        effect->SaveInServerHistory(time);
    }
    // One signal for each save of the group, however many states it has.
    EXPECT_EQ(saved, "cscs");

    struct Step {
        void (GameInstanceStateComplex::*take)(std::uint32_t timestamp);
        int value, clientHas, serverHas;
    };
    // The steps build on each other and all use time 15, between the saves at 10 and 20. Falling
    // back shows 10. Trimming then removes the save at 10 from one history at a time, after which
    // the oldest one left, 20, answers for 15.
    const std::vector<Step> steps{
        {&GameInstanceStateComplex::FallBackToTimestamp, 10, 10, 10},
        {&GameInstanceStateComplex::TrimClientHistory, 10, 20, 10},
        {&GameInstanceStateComplex::TrimServerHistory, 10, 20, 20}};
    for (const Step& step : steps) {
        ((*effect).*step.take)(15);
        for (const auto* const state : states) {
            EXPECT_EQ(state->value(), step.value);
            EXPECT_EQ(state->GetClientHistoryValue(15), step.clientHas);
            EXPECT_EQ(state->GetServerHistoryValue(15), step.serverHas);
        }
    }
    effect->ReturnToPresent();
    for (const auto* const state : states) EXPECT_EQ(state->value(), 30);
}

TEST(GameInstanceStateComplex, RefusesToTravelWithoutItsStates) {
    // Constructed directly and not through Make, so no states have been gathered. Both ways of
    // writing must throw and not send an empty group.
    Effect unmade;
    Events::GameInstanceCreateInfo start;
    EXPECT_THROW(unmade.AddDataToInfo(start), std::logic_error);
    EXPECT_THROW(Collect(unmade, {.actorNr = 1}), std::logic_error);
}

TEST(GameInstanceStateComplex, DisposesItsStates) {
    const auto effect = Engine::Make<Effect>();
    effect->Dispose();
    // A second call must do no harm.
    effect->Dispose();
    EXPECT_TRUE(effect->strength.Disposed());
    EXPECT_TRUE(effect->duration->Disposed());
}

} // namespace
} // namespace GameCore::Data
