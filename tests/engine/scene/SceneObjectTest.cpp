/*
 * Builds small trees of objects and checks what their components are told, how objects are found
 * and cloned, and which changes are refused. Probes write their callbacks to one record, which
 * Taken reads and empties, so an expected text gives both the calls and their order. Adding,
 * hiding and showing outside a callback tell components at once, while Destroy takes effect in the
 * next step; this is why the tests call Frame between destroying something and looking at the
 * result.
 */
#include "engine/scene/SceneObject.h"

#include "engine/core/Log.h"
#include "engine/core/NotCloned.h"
#include "engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class SceneObjectTest : public StageFixture {
protected:
    Handle<SceneObject> Make(const char* name) { return stage.root()->Create(name); }
};

TEST_F(SceneObjectTest, TellsAComponentWhatBecomesOfIt) {
    const auto object = Make("a");
    const auto probe = AddProbe(object);
    EXPECT_EQ(Taken(), "a.create a.enable ");
    Frame();
    EXPECT_EQ(Taken(), "a.start a.frame a.late ");
    object->active(false);
    // Hiding twice must count once.
    object->active(false);
    Frame();
    // Disabled while hidden, the probe hears nothing now, nor when the object is shown again: it
    // works only if it is enabled and its object active.
    probe->enabled(false);
    object->active(true);
    EXPECT_EQ(Taken(), "a.disable ");
    probe->enabled(true);
    Frame();
    // There is no second a.start, since a component starts once in its life.
    EXPECT_EQ(Taken(), "a.enable a.frame a.late ");
    object->Destroy();
    object->Destroy();
    probe->Destroy();
    EXPECT_EQ(Taken(), "");
    // Destroyed objects stay reachable through their handles until the next frame has run.
    EXPECT_TRUE(object && probe);
    Frame();
    // The frame's callbacks still come before the end, and three calls of Destroy give one
    // a.destroy.
    EXPECT_EQ(Taken(), "a.frame a.late a.disable a.destroy ");
    EXPECT_FALSE(object || probe);
}

TEST_F(SceneObjectTest, CreatesComponentsWhenTheirObjectFirstBecomesActive) {
    const auto parent = Make("a");
    parent->active(false);
    const auto child = parent->Create("b");
    AddProbe(parent);
    AddProbe(child);
    AddProbe(child->Create("c"));
    const auto hidden = AddProbe(child->Create("d"));
    hidden->object()->active(false);
    AddProbe(parent->Create("e"));
    Frame();
    EXPECT_EQ(Taken(), "");

    parent->active(true);
    // Parents come before their children, and each component is created and enabled before the
    // next one's turn. The probe on d is left out, because d is hidden itself.
    EXPECT_EQ(Taken(), "a.create a.enable b.create b.enable c.create c.enable e.create e.enable ");
    child->active(false);
    child->active(true);
    EXPECT_EQ(Taken(), "b.disable c.disable b.enable c.enable ");

    // One that was never created has nothing to destroy.
    child->Destroy();
    Frame();
    // Both are disabled before either is destroyed. The frame's other callbacks come first in the
    // record, so just this part is compared.
    EXPECT_THAT(Taken(), HasSubstr("b.disable c.disable b.destroy c.destroy "));
    EXPECT_FALSE(hidden);
}

TEST_F(SceneObjectTest, LogsWhatACallbackThrowsAndGoesOn) {
    const LogCapture log;
    const auto fail = [](Probe&) { throw std::runtime_error("broken"); };
    const auto parent = Make("a");
    AddProbe(parent->Create("b"), {{"create", fail}, {"frame", fail}, {"destroy", fail}});
    MakeProbe("c");
    Frame();
    parent->Destroy();
    Frame();
    // A callback that throws costs the component nothing else: b is still enabled after its failed
    // onCreate, and c gets all its calls.
    EXPECT_EQ(
        Taken(),
        "b.create b.enable c.create c.enable b.start c.start b.frame c.frame b.late c.late "
        "b.frame c.frame b.late c.late b.disable b.destroy ");
    EXPECT_THAT(log.texts(LogLevel::Error), HasSubstr("onFrame of Engine::Probe on \"a/b\": broken\n"));
    // One for onCreate, one for onFrame in each of the two frames, and one for onDestroy.
    EXPECT_EQ(log.entries().size(), 4u);
}

TEST_F(SceneObjectTest, LetsCallbacksDoAnythingToTheirObject) {
    const Probe::Action disable = [](Probe& probe) { probe.enabled(false); };
    // Done within onCreate, this cancels itself out: the record shows a plain a.enable and no
    // a.disable.
    const Probe::Action hideAndShow = [](Probe& probe) {
        probe.object()->active(false);
        probe.object()->active(true);
    };
    const Probe::Action hideParent = [](Probe& probe) { probe.object()->parent()->active(false); };
    const Probe::Action destroyParent = [](Probe& probe) { probe.object()->parent()->Destroy(); };
    const Probe::Action addAnother = [this](Probe& probe) { AddProbe(probe.object()); };
    const Probe::Action clone = [](Probe& probe) {
        // A clone copies the actions too, so without this the copy would clone itself in turn.
        probe.actions.clear();
        probe.object()->Clone(probe.object()->parent());
    };

    // What the first of two siblings does in a callback, and what is heard of both in two frames. The first
    // is destroyed in the second.
    const struct {
        const char* callback;
        const Probe::Action& action;
        // In the case of addAnother, the first frame gives the object a second probe, which has no
        // action and starts in the second frame. There the first probe adds a third, which is
        // disabled and destroyed without ever having started. That makes one a.start after the
        // bar, but three each of a.disable and a.destroy.
        const char* expected;
    } cases[] = {
        {"create", disable, "a.create b.create b.enable b.start b.frame b.late | b.frame b.late a.destroy "},
        {"create",
         hideAndShow,
         "a.create a.enable b.create b.enable a.start b.start a.frame b.frame a.late b.late | a.frame "
         "b.frame a.late b.late a.disable a.destroy "},
        {"enable", hideParent, "a.create a.enable a.disable | a.destroy "},
        {"start",
         clone,
         "a.create a.enable b.create b.enable a.start a.create a.enable b.start a.frame b.frame a.late "
         "b.late | a.start a.frame b.frame a.frame a.late b.late a.late a.disable a.destroy "},
        {"frame",
         hideParent,
         "a.create a.enable b.create b.enable a.start b.start a.frame a.disable b.disable | a.destroy "},
        {"frame",
         addAnother,
         "a.create a.enable b.create b.enable a.start b.start a.frame a.create a.enable b.frame a.late "
         "b.late | a.start a.frame a.create a.enable b.frame a.frame a.late b.late a.late a.disable "
         "a.disable a.disable a.destroy a.destroy a.destroy "},
        {"disable",
         destroyParent,
         "a.create a.enable b.create b.enable a.start b.start a.frame b.frame a.late b.late | a.frame "
         "b.frame a.late b.late a.disable a.destroy b.disable b.destroy "},
        {"destroy",
         clone,
         "a.create a.enable b.create b.enable a.start b.start a.frame b.frame a.late b.late | a.frame "
         "b.frame a.late b.late a.disable a.destroy a.create a.enable "},
    };
    for (const auto& [callback, action, expected] : cases) {
        const auto parent = Make("p");
        // Hidden while it is being filled, so that all callbacks come from the one call that shows
        // it, with both siblings in place.
        parent->active(false);
        const auto object = parent->Create("a");
        AddProbe(object, {{callback, action}});
        AddProbe(parent->Create("b"));
        parent->active(true);
        Frame();
        record += "| ";
        object->Destroy();
        Frame();
        EXPECT_EQ(Taken(), expected);

        // The handle is empty if the case has destroyed the parent already.
        if (parent) parent->Destroy();
        Frame();
        // Drops what the cleanup wrote, which would otherwise be taken for part of the next case.
        Taken();
    }
}

TEST_F(SceneObjectTest, TellsAComponentThatGoesFromOneHiddenPlaceToAnother) {
    const auto hidden = Make("hidden");
    hidden->active(false);
    const auto parent = Make("p");
    const auto a = MakeProbe("a");
    a->object()->parent(parent);
    const auto b = parent->Create("b");
    const auto c = AddProbe(b->Create("c"));
    // Moves c away while its old parent is being hidden, before c has heard of it. Its new place
    // is hidden as well, so c must still be told, and just once.
    a->actions["disable"] = [&](Probe&) { c->object()->parent(hidden); };
    Taken();
    parent->active(false);
    EXPECT_EQ(Taken(), "a.disable c.disable ");
    Frame();
    EXPECT_EQ(Taken(), "");
}

// Isn't a Component itself; a search for it finds the components that implement it.
class IPanel {
public:
    virtual ~IPanel() = default;
    virtual int number() const = 0;
};

class Panel final : public Component, public IPanel {
public:
    explicit Panel(int v) : given(v) {}
    int number() const override { return given; }

private:
    int given;
};

TEST_F(SceneObjectTest, IsFoundByTypeNamePathAndTag) {
    const auto a = Make("a");
    // Two children of a are named b, the first of them hidden, so a search by name or path shows
    // whether hidden objects are skipped.
    const auto hidden = a->Create("b");
    hidden->Create("c")->Add<Panel>(1);
    hidden->active(false);
    const auto b = a->Create("b");
    b->Create("c")->Add<Panel>(2);
    const auto d = Make("d");
    d->Add<Panel>(3);
    d->Add<Panel>(4);
    for (const auto& object : {a, hidden, d}) object->tag("t");
    const auto root = stage.root();

    const auto numbers = [&](Inactive inactive) {
        std::vector<int> found;
        for (const auto& panel : root->FindAll<IPanel>(inactive)) found.push_back(panel->number());
        return found;
    };
    // Panel 1 is on an active object, but below the hidden b, and so is skipped too.
    EXPECT_THAT(numbers(Inactive::Skip), ElementsAre(2, 3, 4));
    EXPECT_THAT(numbers(Inactive::Include), ElementsAre(1, 2, 3, 4));
    EXPECT_EQ(root->Find<IPanel>()->number(), 2);
    EXPECT_EQ(root->Find<Panel>(Inactive::Include)->number(), 1);
    // With two panels on the object, the one added first is returned.
    EXPECT_EQ(d->Get<IPanel>()->number(), 3);
    EXPECT_FALSE(a->Get<IPanel>());

    EXPECT_EQ(root->FindNamed("b"), b);
    EXPECT_EQ(root->FindNamed("b", Inactive::Include), hidden);
    // The search must pass over the hidden b and go on into the second one.
    EXPECT_EQ(root->FindPath("a/b/c")->path(), "a/b/c");
    EXPECT_EQ(root->FindPath("a/b/c")->parent(), b);
    EXPECT_EQ(a->FindPath("b", Inactive::Include), hidden);
    // A path starts at the children of the object that is asked and may leave out no level, so
    // neither "b" nor "a/c" leads anywhere from the root.
    EXPECT_FALSE(root->FindPath("b"));
    EXPECT_FALSE(root->FindPath("a/c"));
    EXPECT_EQ(root->FindTagged("t"), a);
    EXPECT_THAT(root->FindAllTagged("t"), ElementsAre(a, d));
    EXPECT_THAT(root->FindAllTagged("t", Inactive::Include), ElementsAre(a, hidden, d));
}

TEST_F(SceneObjectTest, ClonesAWholeTreeWhosePartsReferToEachOther) {
    const auto outside = MakeProbe("outside");
    const auto object = Make("a");
    object->tag("t");
    object->layer(3);
    const auto child = object->Create("b");
    child->active(false);
    const auto first = AddProbe(object);
    const auto second = AddProbe(child);
    first->enabled(false);
    first->other = second;
    second->other = first;
    AddProbe(object->Create("c"))->other = outside;
    // Still in the tree, but marked as destroyed, so the clone leaves it out and has two children
    // instead of three.
    object->Create("gone")->Destroy();
    Taken();

    const auto copy = object->Clone(outside->object());
    // The copy of first is created but not enabled, as the original is disabled, and the copy of b
    // is hidden, so its probe hears nothing.
    EXPECT_EQ(Taken(), "a.create c.create c.enable ");
    EXPECT_EQ(copy->path(), "outside/a");
    EXPECT_EQ(copy->tag(), "t");
    EXPECT_EQ(copy->layer(), 3);
    EXPECT_EQ(copy->children().size(), 2u);
    const auto copyOfFirst = copy->Get<Probe>();
    const auto copyOfSecond = copy->FindPath("b", Inactive::Include)->Get<Probe>();
    EXPECT_NE(copyOfFirst, first);
    EXPECT_FALSE(copyOfFirst->enabled());
    // Handles to something within the cloned tree lead to its copy, while the one to outside keeps
    // its target.
    EXPECT_EQ(copyOfFirst->other, copyOfSecond);
    EXPECT_EQ(copyOfSecond->other, copyOfFirst);
    EXPECT_EQ(copy->FindPath("c")->Get<Probe>()->other, outside);
    EXPECT_EQ(first->other, second);

    object->Destroy();
    Frame();
    // With the originals gone, this handle would be empty if it still led to one of them.
    EXPECT_TRUE(copyOfFirst->other);
}

/// Has another thread copy the handle to itself while it is being cloned.
class Sharer final : public Component {
public:
    Sharer() = default;
    // Doesn't copy self, which thus refers to the new component. The thread takes a handle to the
    // original in the middle of the clone, and is joined before the constructor ends, so copied is
    // set by then.
    Sharer(const Sharer& original) : Component(original) {
        std::thread([&] { copied = Handle<Sharer>(original.self); }).join();
    }

    Handle<Sharer> self = this;
    Handle<Sharer> copied;
};

TEST_F(SceneObjectTest, LeavesTheHandlesOfOtherThreadsAloneWhenItIsCloned) {
    const auto original = Make("a")->Add<Sharer>();
    // Handles copied on the cloning thread may be turned towards the copies, but one copied on
    // another thread must still lead to the original.
    EXPECT_EQ(original->object()->Clone()->Get<Sharer>()->copied, original);
}

// The unique_ptr makes this component impossible to copy, and a tree that holds it impossible to
// clone.
class Unique final : public Component {
public:
    std::unique_ptr<int> value;
};

class Copyable final : public Component {
public:
    int number = 0;
    // The wrapper keeps the component copyable: a copy gets an empty value and the original keeps
    // its own.
    NotCloned<std::unique_ptr<int>> value;
};

TEST_F(SceneObjectTest, ClonesWhatHoldsThingsOfItsOwn) {
    const auto original = Make("a")->Add<Copyable>();
    original->number = 5;
    *original->value = std::make_unique<int>(7);
    const auto copy = original->object()->Clone()->Get<Copyable>();
    EXPECT_EQ(copy->number, 5);
    EXPECT_EQ(*copy->value, nullptr);
    EXPECT_EQ(**original->value, 7);
}

TEST_F(SceneObjectTest, RefusesWhatWouldBreakTheTree) {
    const auto parent = Make("a");
    const auto child = parent->Create("b");
    // An object below itself would make a loop that is cut off from the root.
    EXPECT_THROW(parent->parent(child), std::logic_error);
    EXPECT_THROW(parent->parent(parent), std::logic_error);
    EXPECT_THROW(stage.root()->Destroy(), std::logic_error);

    child->Add<Unique>();
    EXPECT_THROW(parent->Clone(), std::logic_error);
    // The component that can't be cloned is on the child, yet no half-made copy of the parent may
    // be left behind.
    EXPECT_EQ(stage.root()->children().size(), 1u);

    parent->Destroy();
    Frame();
    // The child went with its parent. Using the empty handle throws instead of reaching into an
    // object that is gone.
    EXPECT_THROW(child->active(), std::logic_error);
}

} // namespace
} // namespace Engine
