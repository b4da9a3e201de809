/*
 * Checks the operators that derive one stream from others. A table lists each operator with the
 * values it should pass on, and three parameterized tests run every row to check values and
 * clean-up, priorities, and owners that end during an event. The remaining tests share the
 * fixture's two source streams but build their own operators, for cases such as listeners that
 * send again, throw or move a join. Listening to a derived stream is what connects it to its
 * sources, and disposing of the subscription has to undo all of that.
 */
#include "reactive/operators/StreamOperators.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Join.h"
#include "reactive/streams/Stream.h"

#include <algorithm>
#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

using Ints = SharedStream<int>;
using Heard = std::vector<int>;

/// What a listener hears that is there from the beginning, when `a` sends 1, 2, 3 and `b` 10, 20, 30 in
/// turns.
struct Case {
    const char* name;
    // Called anew for each listener in the parameterized tests, so operators that count, such as
    // Skip and Once, start afresh.
    std::function<Ints(const Ints& a, const Ints& b)> derive;
    Heard heard;
};

// GoogleTest finds this by the argument type and prints the name of the row instead of the bytes
// of the struct.
void PrintTo(const Case& c, std::ostream* out) { *out << c.name; }

const auto isOdd = [](int v) { return v % 2 != 0; };

// The sources alternate, so values arrive as 1, 10, 2, 20, 3, 30. A negative Skip skips nothing,
// and MergeWith of a with itself passes each value on twice, of which Once keeps the first.
const Case cases[] = {
    {"Map", [](auto a, auto) { return Map(a, [](int v) { return v * v; }); }, {1, 4, 9}},
    {"Where", [](auto a, auto) { return Where(a, isOdd); }, {1, 3}},
    {"Skip", [](auto a, auto) { return Skip(a, 2); }, {3}},
    {"Skip none", [](auto a, auto) { return Skip(a, -1); }, {1, 2, 3}},
    {"Once", [](auto a, auto) { return Once(a); }, {1}},
    {"Once filtered", [](auto a, auto) { return Once(Skip(a, 1)); }, {2}},
    {"Once of two", [](auto a, auto) { return Once(MergeWith(a, a)); }, {1}},
    {"MergeWith", [](auto a, auto b) { return MergeWith(a, b); }, {1, 10, 2, 20, 3, 30}},
    {"MergeWith itself", [](auto a, auto) { return MergeWith(a, {a}); }, {1, 1, 2, 2, 3, 3}},
    {"MergeWith none", [](auto a, auto) { return MergeWith(a, {}); }, {1, 2, 3}},
    {"Join",
     [](auto a, auto b) {
         // Each value of a picks the stream to follow: 1 gives 1 + 10 = 11, 2 gives no stream, so
         // 20 is lost, and 3 gives 3 + 30 = 33.
         return Join(Map(a, [b](int v) { return v == 2 ? nullptr : Map(b, [v](int w) { return v + w; }); }));
     },
     {11, 33}},
    {"SelectMany of one stream", [](auto a, auto b) { return SelectMany(Skip(a, 1), b); }, {20, 30}},
    {"SelectMany with a result",
     [](auto a, auto b) {
         // The function combines the value that chose the stream with the one that came from it: 1
         // * 10, 2 * 20, 3 * 30.
         return SelectMany(
             a, [b](int) { return b; }, std::multiplies<int>());
     },
     {10, 40, 90}},
};

// Used by TEST_P and TEST_F alike. GetParam works only in the former, as the others run without a
// row of the table.
struct StreamOperators : ::testing::TestWithParam<Case> {
    const std::shared_ptr<Stream<int>> a = std::make_shared<Stream<int>>();
    const std::shared_ptr<Stream<int>> b = std::make_shared<Stream<int>>();

    // Calls afterEach after every single event, so that a test can look at the effects of one
    // event before the next is sent.
    void SendAll(const std::function<void()>& afterEach = [] {}) {
        for (int v = 1; v <= 3; ++v) {
            a->Send(v);
            afterEach();
            b->Send(v * 10);
            afterEach();
        }
    }
};

INSTANTIATE_TEST_SUITE_P(Operators, StreamOperators, ::testing::ValuesIn(cases));

} // namespace

TEST_P(StreamOperators, PassOnUntilTheSubscriptionEndsAndLeaveNothing) {
    Heard heard;
    // Counts the copies of the listener: each holds the token, so a use count of 1 means that no
    // stream keeps a listener any more.
    const auto token = std::make_shared<int>();
    const auto listen = [&] {
        return GetParam().derive(a, b)->Listen([&heard, token](int v) { heard.push_back(v); });
    };
    const Subscription subscription = listen();
    SendAll();
    EXPECT_EQ(heard, GetParam().heard);

    subscription.Dispose();
    EXPECT_EQ(token.use_count(), 1);
    // Ends a subscription before any event, the case in which Once and Skip have not yet used up
    // their count.
    listen().Dispose();
    EXPECT_EQ(token.use_count(), 1);
    SendAll();
    EXPECT_EQ(heard, GetParam().heard);
}

TEST_P(StreamOperators, KeepThePriorityOfEachListener) {
    std::vector<Priority> order;
    std::size_t count = 0;
    // Added in the reverse of the order in which they should be heard, so that a lost priority
    // shows.
    for (const Priority p : {Priority::Post, Priority::Normal, Priority::Pre}) {
        GetParam().derive(a, b)->Listen([&order, p] { order.push_back(p); }, p);
    }
    SendAll([&] {
        // Compares the enumerators themselves, which works as long as Priority declares them in
        // calling order: Pre, Normal, Post.
        EXPECT_TRUE(std::is_sorted(order.begin(), order.end()));
        count += std::exchange(order, {}).size();
    });
    // Guards against a trivial success, since an empty order is sorted too. Each of the three
    // listeners must hear every expected value.
    EXPECT_EQ(count, 3 * GetParam().heard.size());
}

/// As for ConnectionCollector: the owner's functions are those that make the sources here, and the listener.
TEST_P(StreamOperators, LetNobodyCallAnOwnerThatIsGone) {
    // The owner ends during an event of a or of b, either by destroying its connections or by
    // disposing of them first.
    for (const auto& ending : {a, b}) {
        for (const bool disposedBefore : {false, true}) {
            bool alive = true;
            std::optional<ConnectionCollector> connections(std::in_place);
            const auto ownFunction = [&](int v) {
                EXPECT_TRUE(alive);
                return v;
            };
            // Listens before the derived stream does, so the owner ends in the middle of an event
            // that the derived stream has yet to receive. Later events find connections empty,
            // which the condition allows for.
            const Subscription end = ending->Listen([&] {
                if (disposedBefore && connections) connections->Dispose();
                connections.reset();
                alive = false;
            });
            GetParam()
                .derive(Map(a, ownFunction), Map(b, ownFunction))
                ->Listen(ownFunction)
                .AddTo(*connections);
            SendAll();
            // The sources belong to the fixture and outlive this round, while the listener refers
            // to its locals. Dropping a subscription does not end it, so it has to be disposed of
            // here.
            end.Dispose();
        }
    }
}

TEST_F(StreamOperators, WorkWithoutValuesToo) {
    EmptyStream opened;
    bool armed = false;
    std::string heard;
    // The condition takes no argument, here for a stream without values and in the next line for
    // one that has them.
    Where(opened, [&] { return armed; })->Listen([&] { heard += 'w'; });
    Where(a, [&] { return armed; })->Listen([&](int v) { heard += std::to_string(v); });
    Once(opened)->Listen([&] { heard += 'o'; });
    // Streams with and without values can be merged when the listener needs none. The 7 sent below
    // arrives twice, directly and through Once, hence "mm".
    MergeWith(opened, a, Once(a))->Listen([&] { heard += 'm'; });
    LateListen(opened, [&] { heard += 'l'; });
    Skip(opened, 1)->Listen([&] { heard += 's'; });
    Map(opened, [] { return 'M'; })->Listen([&](char c) { heard += c; });
    opened.Send();
    // Where is not armed and Skip drops its first event. The late listener is heard last though
    // two others were added after it.
    EXPECT_EQ(std::exchange(heard, ""), "omMl");
    armed = true;
    a->Send(7);
    EXPECT_EQ(std::exchange(heard, ""), "7mm");
    opened.Send();
    // Once has had its event, while Where and Skip now pass theirs on.
    EXPECT_EQ(heard, "wmsMl");
}

TEST_F(StreamOperators, GiveSeveralValuesToTheirFunctionsAsToListeners) {
    Stream<int, std::string> hits;
    std::string heard;
    const auto hard = Where(hits, [](int damage, const std::string&) { return damage > 1; });
    hard->Listen([&](int damage, const std::string& by) { heard += by + std::to_string(damage); });
    // Turns the two values into one. The hit of 1 was already stopped by Where, so only -2
    // arrives.
    Map(hard, [](int damage, const std::string&) { return -damage; })->Listen([&](int v) {
        heard += std::to_string(v);
    });
    hits.Send(1, "a");
    hits.Send(2, "b");
    EXPECT_EQ(heard, "b2-2");
}

TEST_F(StreamOperators, FindMembersOfWhatIsSent) {
    struct Player {
        Cell<int> health{3};
        Stream<int> hit;
    };
    Player first, second;
    Stream<Player*> chosen;
    Heard hits, healths, sums;
    // A pointer to a member replaces the function: whatever object is sent, its hit is followed
    // from then on.
    SelectMany(chosen, &Player::hit)->Listen([&](int v) { hits.push_back(v); });
    const auto target = MakeCell(&first);
    SelectMany(target, &Player::health)->Bind([&](int v) { healths.push_back(v); });
    SelectMany(target, &Player::hit, [&](Player* player, int v) {
        return player->health.value() + v;
    })->Listen([&](int v) { sums.push_back(v); });
    // In the first round target already holds first, so healths gets nothing new, and the sum is 3
    // + 1 = 4. The second round finds second with health 5, which gives 5 to healths and 5 + 2 = 7
    // to sums.
    for (Player* player : {&first, &second}) {
        chosen.Send(player);
        target->value(player);
        first.hit.Send(1);
        second.hit.Send(2);
        second.health.value(5);
    }
    EXPECT_THAT(hits, ElementsAre(1, 2));
    EXPECT_THAT(healths, ElementsAre(3, 5));
    EXPECT_THAT(sums, ElementsAre(4, 7));
}

TEST_F(StreamOperators, OfAMemberMayOutliveIt) {
    auto member = std::make_optional<Stream<int>>();
    const auto derived = Where(*member, isOdd);
    Heard heard;
    const Subscription subscription = derived->Listen([&](int v) { heard.push_back(v); });
    member->Send(1);
    // Destroys the source while a listener is connected. Ending that subscription and even
    // listening anew must still work.
    member.reset();
    subscription.Dispose();
    derived->Listen([](int) {}).Dispose();
    EXPECT_THAT(heard, ElementsAre(1));
}

TEST_F(StreamOperators, ThatSkipCountForAllListenersTogether) {
    // One operator, one count. The event 1 reaches two listeners and so uses up both skips, after
    // which 2 is heard by all, including the one added in between. With a count for each listener,
    // 2 would have been skipped as well.
    const auto skipping = Skip(a, 2);
    Heard first, second, late;
    skipping->Listen([&](int v) { first.push_back(v); });
    skipping->Listen([&](int v) { second.push_back(v); });
    a->Send(1);
    skipping->Listen([&](int v) { late.push_back(v); });
    a->Send(2);
    EXPECT_THAT(first, ElementsAre(2));
    EXPECT_THAT(second, ElementsAre(2));
    EXPECT_THAT(late, ElementsAre(2));
}

TEST(Only, PassesOnObjectsOfTheTypeAndOfThoseDerivedFromIt) {
    struct Item {
        virtual ~Item() = default;
    };
    struct Medkit : Item {};
    struct BigMedkit final : Medkit {};
    const auto shared = std::make_shared<Stream<std::shared_ptr<Item>>>();
    const auto plain = std::make_shared<Stream<Item*>>();
    std::vector<Medkit*> heard;
    Only<Medkit>(shared)->Listen(
        [&](const std::shared_ptr<Medkit>& medkit) { heard.push_back(medkit.get()); });
    Only<Medkit>(plain)->Listen([&](Medkit* medkit) { heard.push_back(medkit); });

    const auto medkit = std::make_shared<Medkit>();
    const auto big = std::make_shared<BigMedkit>();
    // A plain Item and a null pointer are dropped. The other two pass through both streams, so
    // each is expected twice, first from the shared and then from the plain one.
    for (const std::shared_ptr<Item>& item :
         {std::make_shared<Item>(),
          std::shared_ptr<Item>(medkit),
          std::shared_ptr<Item>(),
          std::shared_ptr<Item>(big)}) {
        shared->Send(item);
        plain->Send(item.get());
    }
    EXPECT_THAT(heard, ElementsAre(medkit.get(), medkit.get(), big.get(), big.get()));
}

TEST_F(StreamOperators, ThatPassOnOneEventDoSoWhateverTheListenerDoes) {
    Heard heard;
    Once(a)->Listen([&](int v) {
        heard.push_back(v);
        // Sends again from inside the only call. Once must therefore count its event as used
        // before it calls the listener, or the 2 would be heard too.
        a->Send(v + 1);
    });
    a->Send(1);
    EXPECT_THAT(heard, ElementsAre(1)) << "it sends again";

    heard.clear();
    bool fails = true;
    Once(a)->Listen([&](int v) {
        // Throws the first time only. An event that the listener failed on does not count, so Once
        // stays for 3 and ends after it.
        if (std::exchange(fails, false)) throw std::runtime_error("fails");
        heard.push_back(v);
    });
    EXPECT_THROW(a->Send(2), std::runtime_error);
    a->Send(3);
    a->Send(4);
    EXPECT_THAT(heard, ElementsAre(3)) << "it fails first";
}

TEST_F(StreamOperators, ThatPassOnOneEventMayGetItWhileTheyBeginToListen) {
    const auto eager = DeriveStream<int>([this](const Reaction<int>& reaction, Priority p) {
        // Calls the listener before there is a subscription to return. Once has then had its event
        // already and must still end the subscription it is about to get, or the 1 would be heard.
        reaction(0);
        return a->Listen(reaction, p);
    });
    Heard heard;
    Once(eager)->Listen([&](int v) { heard.push_back(v); });
    a->Send(1);
    EXPECT_THAT(heard, ElementsAre(0));
}

TEST_F(StreamOperators, ThatJoinHearEachEventThatAlsoMovesThem) {
    Stream<int> clicks;
    Heard again, once;
    // The first click only starts the following. Each later one makes the join listen anew and
    // also has to arrive, exactly once: switching must neither lose the event nor repeat it.
    SelectMany(clicks, clicks)->Listen([&](int v) { again.push_back(v); });
    SelectMany(clicks, Once(clicks))->Listen([&](int v) { once.push_back(v); });
    for (const int v : {1, 2, 3}) clicks.Send(v);
    EXPECT_THAT(again, ElementsAre(2, 3));
    EXPECT_THAT(once, ElementsAre(2, 3));
}

TEST_F(StreamOperators, ThatJoinEndUpAtTheLastStreamWhenAListenerMovesThem) {
    Stream<Ints> streams;
    Heard heard;
    Join(streams)->Listen([&](int v) {
        heard.push_back(v);
        // Moves the join while it is still beginning to listen to the first stream, which sends 0
        // at once. The subscription to a is returned after that move and must not be kept, so the
        // 1 is not heard.
        if (v == 0) streams.Send(b);
    });
    streams.Send(DeriveStream<int>([this](const Reaction<int>& reaction, Priority p) {
        reaction(0);
        return a->Listen(reaction, p);
    }));
    a->Send(1);
    b->Send(10);
    EXPECT_THAT(heard, ElementsAre(0, 10));
}

TEST_F(StreamOperators, ThatJoinLetNobodyCallAnOwnerThatIsGone) {
    Stream<Ints> streams;
    bool alive = true;
    std::optional<ConnectionCollector> connections(std::in_place);
    const auto ownFunction = [&](int v) {
        EXPECT_TRUE(alive);
        return v;
    };
    a->Listen([&] {
        // Moves the join twice during an event of the very stream it follows, then ends the owner.
        // Streams left during the event must be let go of as well as the last one, or one of them
        // would still call ownFunction.
        for (int i = 0; i < 2; ++i) streams.Send(Map(a, ownFunction));
        connections.reset();
        alive = false;
    });
    Join(streams)->Listen([] {}).AddTo(*connections);
    streams.Send(Map(a, ownFunction));
    a->Send(1);
}

TEST_F(StreamOperators, ThatJoinDontFollowAfterTheirEnd) {
    const auto streams = std::make_shared<Stream<Ints>>();
    Subscription joined;
    Heard heard;
    // Comes before the join among the listeners of streams, so the join ends during the event that
    // would give it a stream to follow. It must not begin to follow a after that.
    streams->Listen([&] { joined.Dispose(); });
    joined = Join(streams)->Listen([&](int v) { heard.push_back(v); });
    streams->Send(a);
    a->Send(1);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(StreamOperators, ThatMergeLeaveNothingWhenOneStreamFails) {
    const auto token = std::make_shared<int>();
    // A disposed stream refuses listeners, so merging fails at its second source and has to undo
    // the connection to a.
    b->Dispose();
    EXPECT_THROW(MergeWith(a, b)->Listen([token] {}), std::logic_error);
    EXPECT_EQ(token.use_count(), 1);
}

TEST_F(StreamOperators, MayOutliveTheirSources) {
    auto source = std::make_shared<Stream<int>>();
    const std::weak_ptr<Stream<int>> sourceLives = source;
    const auto token = std::make_shared<int>();
    auto derived = Once(Where(MergeWith(source, {a}), isOdd));
    const Subscription subscription = derived->Listen([token] {});
    source = nullptr;
    // The derived stream owns its source, even through several operators.
    EXPECT_FALSE(sourceLives.expired());
    derived = nullptr;
    // The subscription is still there but does not keep the source alive; that was up to the
    // derived stream alone.
    EXPECT_TRUE(sourceLives.expired());
    subscription.Dispose();
    EXPECT_EQ(token.use_count(), 1);
}

TEST_F(StreamOperators, ListenQueueGivesEachValueToTheLastReaction) {
    const auto queue = std::make_shared<std::vector<Reaction<int>>>();
    std::string heard;
    ListenQueue(a, queue);
    // The queue is still empty, so this value goes to nobody.
    a->Send(0);
    queue->push_back([&](int v) { heard += 'a' + std::to_string(v); });
    a->Send(1);
    queue->push_back([&](int v) {
        heard += 'b' + std::to_string(v);
        // Removes the running reaction from the queue, so the next value goes to the one below it.
        // This comes last because the queue's own copy of the reaction is gone afterwards.
        queue->pop_back();
    });
    a->Send(2);
    a->Send(3);
    EXPECT_EQ(heard, "a1b2a3");
}
