/*
 * Tests cells, streams and collectors by random actions instead of fixed cases. World performs its
 * actions on the library or on a plain model, depending on its Kind, and each step returns a text
 * of what was heard, the cells' values and the number of live loads. The first test runs both
 * worlds from the same seed and compares these texts. The second has no model: it uses values
 * whose destruction may set off further actions, and passes if it gets through.
 */
#include "PlainModel.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"
#include "reactive/streams/Stream.h"

#include <array>
#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <random>
#include <stdexcept>
#include <string>
#include <utility>

using namespace Quillmoss;

namespace {

/// A number that takes something with it when it goes.
struct Loaded {
    int number;
    std::shared_ptr<void> load;
};

// Real and Model give their types the same names, so that World's code and its draws are the same
// for both.
template <class V>
struct Real {
    using Value = V;
    using Stream = Quillmoss::Stream<V>;
    using Cell = Quillmoss::Cell<V>;
    using Collector = ConnectionCollector;
    using Subscription = Quillmoss::Subscription;

    static std::unique_ptr<Stream> NewStream(bool isOnce) {
        return isOnce ? std::make_unique<OnceStream<V>>() : std::make_unique<Stream>();
    }
    static void Perform(const std::function<void()>& action) { Transaction::Perform(action); }
};

struct Model {
    using Value = int;
    using Stream = Plain::Stream;
    using Cell = Plain::Cell;
    using Collector = Plain::Collector;
    using Subscription = Plain::Subscription;

    static std::unique_ptr<Stream> NewStream(bool isOnce) { return std::make_unique<Stream>(isOnce); }
    static void Perform(const std::function<void()>& action) { Plain::Perform(action); }
};

/// Streams, cells and listeners to which all that is possible happens at random, most of it while they are
/// being told of something else.
template <class Kind>
class World {
public:
    explicit World(unsigned seed) : random(seed) {
        for (auto& stream : streams) stream = NewStream();
        for (auto& cell : cells) cell = NewCell();
        for (auto& collector : collectors) collector = std::make_unique<Collector>();
    }
    // Runs before the members are destroyed, so that loads that go with them no longer act on a
    // World that is half gone.
    ~World() { isOver = true; }

    /// Tells what was heard, and how things are then.
    std::string Step() {
        heard.clear();
        calls = 0;
        // Exceptions become part of the text, so the model has to throw the same kind at the same
        // step.
        try {
            Act();
        } catch (const std::logic_error&) {
            heard += " disposed";
        } catch (const std::runtime_error&) {
            heard += " threw";
        }
        for (const auto& cell : cells) heard += " =" + std::to_string(Number(cell->value()));
        return heard + " of " + std::to_string(loads);
    }

private:
    using Value = typename Kind::Value;
    using Stream = typename Kind::Stream;
    using Cell = typename Kind::Cell;
    using Collector = typename Kind::Collector;
    using Subscription = typename Kind::Subscription;
    static constexpr bool isLoaded = !std::is_same_v<Value, int>;

    /// Tells when a callable or a value goes.
    struct Load {
        // Counts the live listeners, and Loaded values too, so a listener kept too long or let go
        // too early changes the text.
        explicit Load(World& w) : world(w) { ++world.loads; }
        ~Load() {
            --world.loads;
            if (isLoaded && !world.isOver) world.MayAct();
        }
        World& world;
    };

    int Draw(int end) { return static_cast<int>(random() % static_cast<unsigned>(end)); }
    template <class List>
    auto& Any(List& list) {
        return list[Draw(static_cast<int>(list.size()))];
    }
    /// What was there goes last, since it may be what calls this.
    template <class T>
    static void Replace(T& place, T next) {
        const T old = std::exchange(place, std::move(next));
    }

    Value NewValue() {
        const int number = Draw(5);
        if constexpr (isLoaded) {
            return std::make_shared<Loaded>(Loaded{number, std::make_shared<Load>(*this)});
        } else {
            return number;
        }
    }
    static int Number(const Value& value) {
        if constexpr (isLoaded) {
            return value ? value->number : 0;
        } else {
            return value;
        }
    }
    std::unique_ptr<Stream> NewStream() { return Kind::NewStream(Draw(4) == 0); }
    std::shared_ptr<Cell> NewCell() { return std::make_shared<Cell>(NewValue()); }

    auto NewListener() {
        // Copies of the listener share one load and so count once.
        return [this, name = ++lastName, load = std::make_shared<Load>(*this)](const Value& value) {
            // A local copy of the name, since MayAct may end this listener.
            const std::string self = std::to_string(name);
            heard += " " + self + ":" + std::to_string(Number(value));
            // The second mark shows what was nested: in " 5:2 6:1 ~5", listener 6 was called
            // before 5 had finished.
            if (MayAct()) heard += " ~" + self;
        };
    }
    void Keep(const Subscription& subscription) {
        if (Draw(3) != 0) subscription.AddTo(*Any(collectors));
        Any(subscriptions) = subscription;
    }

    bool MayAct() {
        // Limits the nesting to 4 and the calls in a step to 200, then acts in one case of three.
        // At depth 4 neither a call nor a draw is used up.
        if (depth == 4 || ++calls > 200 || Draw(3) != 0) return false;
        // Restored on both ways out, so a listener that throws doesn't use up depth for later
        // steps.
        ++depth;
        try {
            Act();
        } catch (const std::exception&) {
            --depth;
            if (isLoaded) return true; // it may be a destructor that acts
            throw;
        }
        --depth;
        return true;
    }

    void Act() {
        // The ranges set the odds: 0 to 14 listens to a stream, 37 to 51 sends, and 98 and 99
        // throw.
        const int action = Draw(100);
        const Priority priority{Draw(3)};
        if (action < 15) {
            Keep(Any(streams)->Listen(NewListener(), priority));
        } else if (action < 21) {
            Keep(Any(cells)->ListenUpdates(NewListener(), priority));
        } else if (action < 27) {
            Keep(Any(cells)->Bind(NewListener(), priority));
        } else if (action < 37) {
            // Disposes a copy, since what goes with the subscription may overwrite its slot.
            Subscription(Any(subscriptions)).Dispose();
        } else if (action < 52) {
            Any(streams)->Send(NewValue());
        } else if (action < 70) {
            Any(cells)->value(NewValue());
        } else if (action < 73) {
            Replace(Any(streams), NewStream());
        } else if (action < 74) {
            Any(streams)->Dispose();
        } else if (action < 76) {
            Replace(Any(cells), NewCell());
        } else if (action < 77) {
            Any(cells)->Dispose();
        } else if (action < 80) {
            Any(collectors)->Dispose();
        } else if (action < 82) {
            Replace(Any(collectors), std::make_unique<Collector>());
        } else if (action < 87) {
            Any(cells)->Active(Draw(3) != 0);
        } else if (action < 93) {
            SetInput(priority);
        } else if (action < 98) {
            Kind::Perform([this] {
                // Up to three actions in one transaction. They don't count towards depth, but only
                // 5 of 100 draws come here, so the recursion dies out.
                for (int left = Draw(4); left > 0; --left) Act();
            });
        } else {
            throw std::runtime_error("a listener fails");
        }
    }

    /// Each follows only those before it, so that none follows itself.
    void SetInput(Priority priority) {
        // from is 0 or 1. For 0, to is 1 or 2; for 1, Draw(1) gives 0 and to is 2.
        const int from = Draw(2);
        const int to = from + 1 + Draw(2 - from);
        // A copy of the pointer, so the cell lives on if the call leads to its slot being
        // replaced.
        const std::shared_ptr<Cell> input = cells[from];
        switch (Draw(7)) {
        case 0:
            return streams[to]->SetInputStream(*streams[from]);
        case 1:
            return streams[to]->ClearInputStream();
        case 2:
            return cells[to]->SetInputStream(*streams[from]);
        case 3:
            return cells[to]->ResetInputStream();
        case 4:
            return cells[to]->SetInputCell(input, priority);
        default:
            return cells[to]->SetInputCell(input);
        }
    }

    std::mt19937 random;
    std::string heard;
    int lastName = 0;
    int calls = 0; ///< in this step
    int depth = 0; ///< of actions inside others
    // Declared before the arrays and so outlives them: ~Load still counts down here while they are
    // destroyed.
    int loads = 0;
    bool isOver = false;
    std::array<std::unique_ptr<Stream>, 3> streams;
    std::array<std::shared_ptr<Cell>, 3> cells;
    std::array<std::unique_ptr<Collector>, 3> collectors;
    std::array<Subscription, 8> subscriptions;
};

} // namespace

TEST(CellsAndStreams, DoWhatTheirPlainModelDoes) {
    for (unsigned seed = 0; seed < 500; ++seed) {
        World<Real<int>> real(seed);
        World<Model> model(seed);
        // Each world has its own generator, so the order of the two Step calls doesn't matter.
        // After a first difference their draws could part, so the test stops there.
        for (int i = 0; i < 200; ++i) ASSERT_EQ(real.Step(), model.Step()) << "step " << i << " of " << seed;
    }
}

/// Whatever lets go of a listener or a value may set off anything.
TEST(CellsAndStreams, WithstandWhatGoesWithThem) {
    for (unsigned seed = 0; seed < 500; ++seed) {
        World<Real<std::shared_ptr<Loaded>>> world(seed);
        for (int i = 0; i < 200; ++i) world.Step();
    }
}
