/*
 * Lets components do random things to the tree they live in, from their own callbacks and
 * routines, and checks that callbacks keep their order and that as many components are destroyed
 * as were created. Playground holds what they share: the random numbers, the list of living
 * components, which their constructors and destructor keep up to date, and the routines started.
 * For each seed the test steps a stage 1000 times and calls Check on every listed component after
 * each step. The playground must outlive the stage, because the components write to it until they
 * are gone.
 */
#include "engine/core/Log.h"
#include "engine/core/Pick.h"
#include "engine/core/Random.h"
#include "engine/core/time/ManualTime.h"
#include "engine/scene/Stage.h"

#include <cstddef>
#include <cstdint>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Engine {
namespace {

class LifecycleStress;

struct Playground {
    Random random;
    std::vector<LifecycleStress*> all;
    std::vector<std::shared_ptr<RunningRoutine>> routines;
    int created = 0;
    int destroyed = 0;

    // Needs a list that isn't empty. Act runs on a component that is itself in the list, so this
    // holds there.
    LifecycleStress& Any() { return *Pick(random, all); }
    // Asked before something is added and not while it is, so the clone of a big tree may take the
    // list past 200.
    bool IsFull() const { return all.size() >= 200; }
    Wait AnyWait();
};

/// Does something at random to the tree in each of its callbacks, and checks that they come in their order.
class LifecycleStress final : public Component {
public:
    explicit LifecycleStress(Playground& v) : playground(&v) { playground->all.push_back(this); }
    // Leaves the flags at false, since the copy has had no callbacks yet, and lists the copy,
    // which an implicit copy constructor would not do.
    LifecycleStress(const LifecycleStress& original) : Component(original), playground(original.playground) {
        playground->all.push_back(this);
    }
    ~LifecycleStress() override { std::erase(playground->all, this); }

    void Act();
    /// That it has been told of all that became of it.
    void Check() { Expect(isEnabled == works() && (isCreated || !object()->activeInTree())); }

private:
    static Routine Roam(Handle<LifecycleStress> self, Playground* playground);

    void Expect(bool holds) { EXPECT_TRUE(holds) << "in " << object()->path(); }

    void onCreate() override {
        // The exchange gives the old value and sets the new one, so a second onCreate fails the
        // check. The other callbacks use their flags in the same way.
        Expect(!std::exchange(isCreated, true));
        ++playground->created;
        ActAlone();
    }
    void onEnable() override {
        Expect(isCreated && !std::exchange(isEnabled, true));
        ActAlone();
    }
    void onStart() override {
        Expect(isEnabled && !std::exchange(isStarted, true));
        Act();
    }
    void onFixedStep() override { OnStep(); }
    void onFrame() override { OnStep(); }
    void onLateFrame() override { OnStep(); }
    void OnStep() {
        Expect(isStarted && isEnabled && works());
        // Acts in about one step in twenty; the others just check the state.
        if (playground->random.Next(20) == 0) Act();
    }
    void onDisable() override {
        // By the time of this call the component must already count as not working.
        Expect(std::exchange(isEnabled, false) && !works());
        ActAlone();
    }
    void onDestroy() override {
        Expect(isCreated && !isEnabled && !std::exchange(isDestroyed, true));
        ++playground->destroyed;
        ActAlone();
    }
    /// No other callback of the lifecycle may come in between.
    void ActAlone() {
        Expect(!std::exchange(isBusy, true));
        try {
            Act();
        } catch (...) {
            // Act may throw on purpose. Were the flag left set, the component's next guarded
            // callback would fail the check without cause.
            isBusy = false;
            throw;
        }
        isBusy = false;
    }

    Playground* playground;
    bool isCreated = false;
    bool isEnabled = false;
    bool isStarted = false;
    bool isDestroyed = false;
    bool isBusy = false;
};

Wait Playground::AnyWait() {
    switch (random.Next(5)) {
    case 0:
        return NextFrame{};
    case 1:
        return EndOfFrame{};
    case 2:
        return FixedStep{};
    case 3:
        return Seconds{static_cast<float>(random.NextDouble())};
    default:
        // A null pointer is a valid wait too. The last routine in the list may even be the one
        // that is asking.
        return routines.empty() ? nullptr : std::shared_ptr<Awaitable>(routines.back());
    }
}

Routine LifecycleStress::Roam(Handle<LifecycleStress> self, Playground* playground) {
    // Ends with a chance of one in ten before each round, or earlier when Act throws or the
    // routine is stopped.
    while (playground->random.Next(10) > 0) {
        self->Act();
        co_yield playground->AnyWait();
    }
}

void LifecycleStress::Act() {
    Random& random = playground->random;
    const Handle<SceneObject> here = object();
    const Handle<SceneObject> there = playground->Any().object();
    auto& routines = playground->routines;
    switch (random.Next(14)) {
    case 0:
        if (!playground->IsFull()) there->Create("child")->Add<LifecycleStress>(*playground);
        return;
    case 1:
        if (!playground->IsFull()) there->Add<LifecycleStress>(*playground);
        return;
    case 2:
        if (!playground->IsFull()) here->Clone(there);
        return;
    case 3:
        if (!playground->IsFull()) there->Clone();
        return;
    case 4:
        return here->Destroy();
    case 5:
        return playground->Any().Destroy();
    case 6:
        return here->active(!here->active());
    case 7:
        return there->active(!there->active());
    case 8:
        return enabled(!enabled());
    case 9:
        // Throws if the other object is this one or lies below it, which is one more exception for
        // the log.
        return here->parent(there);
    case 10:
    case 11:
        // Start runs Roam up to its first wait, so Act may be entered again, and add routines of
        // its own, before this one is in the list.
        routines.push_back(Start(this, Roam(this, playground)));
        return;
    case 12:
        if (!routines.empty())
            Stop(routines[static_cast<std::size_t>(random.Next(static_cast<int>(routines.size())))]);
        return;
    default:
        throw std::runtime_error("mischief");
    }
}

TEST(LifecycleStress, NeitherBreaksTheTreeNorTheOrderOfCallbacks) {
    const LogCapture log; // of all the exceptions
    for (std::uint64_t seed = 0; seed < 5; ++seed) {
        ManualTime time;
        Playground playground;
        playground.random = Random(seed);
        {
            Stage stage;
            for (int frame = 0; frame < 1000; ++frame) {
                // Left alone, all would soon be hidden.
                if (playground.IsFull()) {
                    // Takes everything below these objects along. They go during the next step,
                    // not here.
                    for (const auto& object : stage.root()->children()) object->Destroy();
                }
                stage.root()->Create("new")->Add<LifecycleStress>(playground);
                // With fixed steps of 0.02 s, about one frame in four has none.
                time.Advance(0.015);
                stage.Step();
                for (LifecycleStress* const each : playground.all) each->Check();
                std::erase_if(playground.routines, [](const auto& routine) { return routine->finished(); });
            }
        }
        // The stage is gone by now, so each component must have left the list and each one created
        // must have been told of its end.
        EXPECT_TRUE(playground.all.empty());
        EXPECT_GT(playground.created, 1000);
        EXPECT_EQ(playground.created, playground.destroyed);
    }
}

} // namespace
} // namespace Engine
