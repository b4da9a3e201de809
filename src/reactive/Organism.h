#pragma once

#include "reactive/IOrganism.h"
#include "reactive/detail/Derive.h"

#include <memory>
#include <utility>
#include <vector>

namespace Quillmoss {

/// An object that lives and falls asleep together with those that live in it:
///
///     class Torch : public Organism<Camp, Forest> { // in a Camp, which is somewhere in a Forest
///         void WakeUp() override {
///             Organism::WakeUp();
///             BindWith(*this, root()->wind, [this](float wind) { flame->Bend(wind); });
///         }
///         void RegisterChildren() override { Put(flame); }
///
///         const std::shared_ptr<Flame> flame = std::make_shared<Flame>();
///     };
///     Arise(torch, camp, forest);
///     torch->ToSleep();
///
/// Organisms are held by shared pointers. One that is destroyed while it's alive tells nobody, but ends its
/// subscriptions like one that falls asleep.
template <class TCarrier, class TRoot>
class Organism : public IOrganism<TCarrier, TRoot> {
public:
    /// Sets up all that live in this one, too. So do the other steps.
    void Setup(std::shared_ptr<IOrganism<>> carrier, std::shared_ptr<IRoot> root) override;
    void WakeUp() override;
    void Spread() override;
    void ToSleep() override;

    void Collect(Subscription subscription) override { tails.Collect(std::move(subscription)); }
    /// Ends the subscriptions now.
    void DisconnectTails() { tails.Dispose(); }

    /// Lets another one live in this one, until it is taken out or all fall asleep.
    void Put(std::shared_ptr<IOrganism<>> organism) {
        if (organism) children.push_back(std::move(organism));
    }
    /// Takes it out and puts it to sleep, if it's there.
    void Take(std::shared_ptr<IOrganism<>> organism) {
        if (std::erase(children, organism) > 0) organism->ToSleep();
    }

    // For subclasses: the library calls neither.
    virtual bool primal() const { return false; }
    virtual std::shared_ptr<IOrganism<>> ChangeRoot(std::shared_ptr<TRoot> root) { return root; }

protected:
    /// Puts all members that live in this one, in their order. `Setup` calls it each time anew.
    virtual void RegisterChildren() = 0;

    bool notACarrier = false; ///< those that live in this one get its own carrier instead of it

private:
    using Children = std::vector<std::shared_ptr<IOrganism<>>>;

    Children children;
    ConnectionCollector tails;
};

/// An organism that is the root of those below it.
template <class TCarrier, class TRoot>
class Root : public Organism<TCarrier, TRoot>, public IRoot {};

/// An organism that lives in any other one.
template <class T>
class Astray : public Organism<IOrganism<>, T> {};

/// An organism below any root.
template <class T>
class Blind : public Organism<T, IRoot> {};

/// Has its place in the tree, but no life: what is left to it ends when it's destroyed.
template <class TCarrier, class TRoot>
class HierarchyLeaf : public IOrganism<TCarrier, TRoot> {
public:
    void WakeUp() override {}
    void Spread() override {}
    void ToSleep() override {}
    void Collect(Subscription subscription) override { tails.Collect(std::move(subscription)); }

private:
    ConnectionCollector tails;
};

/// Brings an organism to life, with all that live in it.
inline void Arise(
    std::shared_ptr<IOrganism<>> organism,
    std::shared_ptr<IOrganism<>> carrier,
    std::shared_ptr<IRoot> root) {
    organism->Setup(std::move(carrier), std::move(root));
    organism->WakeUp();
    organism->Spread();
}

/// Calls the reaction at once and after every change, until the organism falls asleep.
template <AnyCell C>
void BindWith(ILiving& organism, const C& cell, const Reaction<CellValue<C>>& reaction) {
    Shared(cell)->Bind(reaction).AddTo(organism);
}

/// Calls the reaction at every event, until the organism falls asleep.
template <AnyStream S>
void ReactOn(ILiving& organism, const S& stream, const Reaction<StreamValue<S>>& reaction) {
    Shared(stream)->Listen(reaction).AddTo(organism);
}

// Those that live in an organism may put and take others meanwhile, so the list is copied for each step.

template <class TCarrier, class TRoot>
void Organism<TCarrier, TRoot>::Setup(std::shared_ptr<IOrganism<>> carrier, std::shared_ptr<IRoot> root) {
    IOrganism<TCarrier, TRoot>::Setup(carrier, root);
    children.clear();
    RegisterChildren();
    const std::shared_ptr<IOrganism<>> self = this->shared_from_this();
    const auto selfAsRoot = std::dynamic_pointer_cast<IRoot>(self);
    for (const auto& child : Children(children)) {
        child->Setup(notACarrier ? carrier : self, selfAsRoot ? selfAsRoot : this->root_.lock());
    }
}

template <class TCarrier, class TRoot>
void Organism<TCarrier, TRoot>::WakeUp() {
    for (const auto& child : Children(children)) child->WakeUp();
}

template <class TCarrier, class TRoot>
void Organism<TCarrier, TRoot>::Spread() {
    for (const auto& child : Children(children)) child->Spread();
    this->alive = true;
}

template <class TCarrier, class TRoot>
void Organism<TCarrier, TRoot>::ToSleep() {
    if (!this->alive) return;
    const auto self = this->weak_from_this().lock(); // a listener may let go of it
    this->alive = false;
    this->fellAsleep_.Send();
    for (const auto& child : std::exchange(children, {})) child->ToSleep();
    DisconnectTails();
}

} // namespace Quillmoss
