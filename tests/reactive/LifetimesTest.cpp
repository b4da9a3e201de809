/*
 * Puts the lifetimes of cells, listeners and values under random strain. In the first test a World
 * replaces players, derived cells and views by random steps, and a view's listener may take a
 * further step while it is being called. After each outer step the shown values must equal those
 * of their cells. The second test uses values whose end changes the source they were made from.
 */
#include "reactive/cells/Cell.h"
#include "reactive/operators/Calculate.h"
#include "reactive/operators/Hold.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"

#include <array>
#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <random>
#include <utility>
#include <vector>

using namespace Quillmoss;

namespace {

/// Players, cells derived from their health in many levels, and views that show those. All of them come and
/// go at random, and often while one of them is being told of a change.
class World {
public:
    explicit World(unsigned seed) : random(seed) {
        for (auto& player : players) player = std::make_unique<Player>();
    }

    void Step() {
        switch (Draw(8)) {
        case 0:
            // A delivery cut short this way may leave other views with an old value, so the next
            // check drops the views instead of comparing them.
            anyMissed = anyMissed || depth > 0; // a cell that goes ends its own delivery
            return Replace(players[Draw(players.size())], std::make_unique<Player>());
        case 1:
            return Replace(derived[Draw(derived.size())], Derived());
        case 2:
            return Replace(views[Draw(views.size())], nullptr);
        case 3:
            return Show(views[Draw(views.size())], derived[Draw(derived.size())]);
        default:
            players[Draw(players.size())]->health.value(static_cast<int>(Draw(20)));
        }
    }

    void ExpectThatViewsAreUpToDate() {
        if (std::exchange(anyMissed, false)) views = {};
        for (const auto& view : views) {
            if (view) {
                ASSERT_EQ(view->shown, view->cell->value());
            }
        }
    }

private:
    using IntCell = std::shared_ptr<ICell<int>>;
    struct Player {
        Cell<int> health{1};
    };
    struct View {
        IntCell cell;
        int shown = 0;
        // Declared last and so destroyed first: the listening ends before shown, to which the
        // listener writes, is gone.
        ConnectionCollector connections;
    };

    std::size_t Draw(std::size_t end) { return random() % end; }

    /// What was there goes last, since it may be what calls this.
    template <class T>
    static void Replace(T& place, std::type_identity_t<T> next) {
        const T old = std::exchange(place, std::move(next));
    }

    IntCell Any() {
        const IntCell& cell = derived[Draw(derived.size())];
        // An empty slot falls back on a player's health; a filled one gives a cell that is derived
        // itself, which is how the levels grow.
        return cell ? cell : Shared(players[Draw(players.size())]->health);
    }
    IntCell Derived() {
        // Not symmetric, so swapped inputs show: (1, 2) gives 5 and (2, 1) gives 7.
        const auto mix = [](int a, int b) { return (3 * a + b) % 17; };
        switch (Draw(4)) {
        case 0:
            return Map(Any(), [](int v) { return v % 3; });
        case 1:
            return Merge(Any(), players[Draw(players.size())]->health, mix);
        case 2:
            return Merge(std::vector{Any(), Any()}, [=](const auto& v) { return mix(v[0], v[1]); });
        default:
            return Merge(Any(), Any(), mix);
        }
    }

    void Show(std::unique_ptr<View>& place, const IntCell& cell) {
        if (!cell) return;
        auto view = std::make_unique<View>();
        view->cell = cell;
        // ListenUpdates tells of later changes only, so the present value is taken here.
        view->shown = cell->value();
        const auto show = [this, self = view.get()](int v) {
            // Stored before Step, which may replace this very view.
            self->shown = v;
            // At most three steps nest, and a call leads to a further one in a quarter of the
            // cases.
            if (depth == 3 || Draw(4) != 0) return;
            ++depth;
            Step();
            --depth;
        };
        cell->ListenUpdates(show, Priority(Draw(3))).AddTo(view->connections);
        Replace(place, std::move(view));
    }

    std::mt19937 random;
    int depth = 0;          ///< of the steps inside deliveries
    bool anyMissed = false; ///< a view may have missed a change
    std::array<std::unique_ptr<Player>, 4> players;
    std::array<IntCell, 12> derived;
    std::array<std::unique_ptr<View>, 12> views;
};

} // namespace

TEST(Lifetimes, EndInAnyOrderAndInTheMiddleOfDeliveries) {
    for (unsigned seed = 0; seed < 100; ++seed) {
        SCOPED_TRACE(seed);
        World world(seed);
        // A failed ASSERT leaves only the function it stands in, so the loop has to ask for it.
        for (int i = 0; i < 300 && !HasFatalFailure(); ++i) {
            world.Step();
            world.ExpectThatViewsAreUpToDate();
        }
    }
}

TEST(Lifetimes, OfOldValuesMayEndWithAnotherChange) {
    using Objects = std::vector<std::shared_ptr<void>>;
    Cell<int> source;
    int changesLeft = 0;
    const auto make = [&] {
        Objects made;
        for (int i = source.value() % 3; i < 4; ++i) {
            // The pointer owns nothing; its deleter changes source when the last copy goes.
            // Starting from 6, the added amounts run 6, 5 and so on down to 1, so it acts at most
            // six times and each time brings a new value.
            made.emplace_back(&source, [&](void*) {
                if (changesLeft > 0) source.value(source.value() + changesLeft--);
            });
        }
        return made;
    };
    const std::shared_ptr<ICell<Objects>> cells[] = {
        Merge<OwnEquality>(std::vector{Shared(source)}, [&](const auto&) { return make(); }),
        Calculate(make),
        Accumulate(source.updates(), Objects(), [&](const Objects&, int) { return make(); }),
    };
    for (const auto& cell : cells) {
        std::size_t heard = 0;
        const Subscription subscription = cell->ListenUpdates([&](const Objects& v) { heard = v.size(); });
        for (int i = 0; i < 5; ++i) {
            changesLeft = 6;
            source.value(source.value() + 1);
        }
        // make returns two to four objects, so 0 would mean that nothing was heard.
        EXPECT_GT(heard, 0u);
        // From here on, objects that go leave source alone.
        changesLeft = 0;
        subscription.Dispose();
    }
}
