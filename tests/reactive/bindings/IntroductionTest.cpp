// The reactive library by example, to be read from top to bottom: first the kinds of classes that the game is
// made of, then what happens to them.

#include "engine/scene/Stage.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/bindings/WidgetStreams.h"
#include "reactive/cells/Cell.h"
#include "reactive/cells/DerivedCell.h"
#include "reactive/operators/InGraph.h"
#include "reactive/operators/Map.h"

#include <cmath>
#include <gtest/gtest.h>
#include <memory>

using namespace Quillmoss;

namespace {

// ---- State ----
//
// What changes lies in a cell, which tells of it. What follows from other values is derived from their cells,
// so that nobody has to bring it up to date. What merely happens is sent on a stream.

class Profile {
public:
    void BuyGold() {
        silver.value(silver.value() - 10);
        gold.value(gold.value() + 1);
        goldBought.Send();
    }

    Cell<int> gold{5};
    Cell<int> silver{25};
    Cell<int> experience{0};
    DerivedCell<bool> canBuyGold = Map(silver, [](int s) { return s >= 10; });
    DerivedCell<int> level = Map(experience, [](int points) { return 1 + points / 100; });
    // Made from the level, not from the experience: a new text is a change, even with the same characters.
    DerivedCell<Engine::Text> levelText = Map(level, [](int l) { return Engine::Format("Level {0}", l); });
    EmptyStream goldBought;
};

// ---- Views ----
//
// A view keeps no copy of the state. It binds its widgets to the cells: that sets them at once, and again
// after every change. Each subscription goes to the view's `connections` and ends with them, which is why
// listeners may use `this`.

struct ProfileWidgets {
    Engine::Handle<Engine::SceneObject> screen = Engine::Stage::Current().root()->Create("Profile");
    Engine::Handle<Engine::TextLabel> purse = screen->Create("purse")->Add<Engine::TextLabel>();
    Engine::Handle<Engine::TextLabel> level = screen->Create("level")->Add<Engine::TextLabel>();
    Engine::Handle<Engine::TextLabel> message = screen->Create("message")->Add<Engine::TextLabel>();
    Engine::Handle<Engine::Button> buyGold = screen->Add<Engine::Button>();
};

class ProfileView {
public:
    ProfileView(Profile& profile, const ProfileWidgets& loaded) : widgets(loaded) {
        SetContent(widgets.purse, "{0} gold, {1} silver", profile.gold, profile.silver).AddTo(connections);
        SetContent(widgets.level, profile.levelText).AddTo(connections);
        SetInteractable(widgets.buyGold, profile.canBuyGold).AddTo(connections);

        BindClick(widgets.buyGold, [&profile] { profile.BuyGold(); }).AddTo(connections);
        profile.goldBought.Listen([this] { SetContent(widgets.message, "Thank you!"); }).AddTo(connections);
    }

private:
    const ProfileWidgets widgets;
    ConnectionCollector connections; // the last member, so that it goes first
};

// ---- Values that change all the time ----
//
// In a match, health and time change more often than the screen does. What is derived from them in a graph
// can be told in that graph's passes, which its owner runs when it needs them: here once per frame.
//
// Whoever only reads a cell takes it as an `ICell`, whether it is written or derived.

class DangerLamp {
public:
    DangerLamp(
        const Engine::Handle<Engine::SceneObject>& lamp,
        const ICell<float>& health,
        const ICell<float>& time,
        CellsGraph& graph) {
        const auto blinks = [](float h, float t) { return h < 20 && std::fmod(t, 1.0f) < 0.5f; };
        // It lives for as long as somebody listens to it.
        const auto isLit = MergeInGraph(health, graph, time, blinks);
        isLit->BindGraph([lamp](bool lit) { lamp->active(lit); }).AddTo(connections);
    }

private:
    ConnectionCollector connections;
};

// ---- What happens ----

struct Introduction : ::testing::Test {
    Engine::Stage stage;
    ProfileWidgets widgets;
    Profile profile;
    ConnectionCollector connections;
};

} // namespace

TEST_F(Introduction, AViewShowsWhatTheStateIs) {
    const ProfileView view(profile, widgets);
    EXPECT_EQ(widgets.purse->text(), "5 gold, 25 silver");
    EXPECT_EQ(widgets.level->text(), "Level 1");

    profile.experience.value(250);
    EXPECT_EQ(widgets.level->text(), "Level 3");

    widgets.buyGold->Click();
    widgets.buyGold->Click();
    widgets.buyGold->Click(); // it can't be clicked any more
    EXPECT_EQ(widgets.purse->text(), "7 gold, 5 silver");
    EXPECT_EQ(widgets.message->text(), "Thank you!");
}

TEST_F(Introduction, ListenersHearOfRealChangesOnly) {
    int changes = 0;
    profile.level->ListenUpdates([&](int) { ++changes; }).AddTo(connections);
    profile.experience.value(0);
    profile.experience.value(99);
    EXPECT_EQ(changes, 0);
    profile.experience.value(100);
    EXPECT_EQ(changes, 1);
}

TEST_F(Introduction, AGraphTellsOncePerPass) {
    CellsGraph graph;
    Cell<float> health{100}, time{0};
    const auto lamp = stage.root()->Create("Danger");
    const DangerLamp danger(lamp, health, time, graph);
    EXPECT_FALSE(lamp->active());

    health.value(10);
    EXPECT_FALSE(lamp->active());
    for (const bool lit : {true, false, true, false}) {
        graph.Update();
        EXPECT_EQ(lamp->active(), lit);
        time.value(time.value() + 0.5f);
    }
}

/// The screen closes as soon as gold is bought: from inside the click on its own button, and before its own
/// listener has had its turn. That one is never called, since `this` is gone.
TEST_F(Introduction, AnOwnerMayGoInTheMiddleOfADelivery) {
    std::unique_ptr<ProfileView> view;
    profile.goldBought.Listen([&] { view = nullptr; }).AddTo(connections);
    view = std::make_unique<ProfileView>(profile, widgets);

    widgets.buyGold->Click();
    EXPECT_EQ(view, nullptr);
    EXPECT_EQ(profile.gold.value(), 6);
    EXPECT_EQ(widgets.message->text(), "");
}

// ---- What else there is, in src/reactive ----
//
// One cell made of several                    Merge.h, and for whole lists Aggregates.h
// A cell with unwanted values replaced        Guards.h
// A cell inside an object that a cell holds   Join.h, MapWithDeepCells.h
// The moment when a value becomes such        Conditions.h
// The value before a change                   BindHistoric.h
// The last event of a stream, as a cell       Hold.h
// Streams made of other streams               StreamOperators.h
// A list that tells of its changes            CellList.h
// Several changes as one                      Transaction.h
