#pragma once

#include "reactive/IOrganism.h"
#include "reactive/detail/Derive.h"

#include <memory>
#include <utility>
#include <vector>

namespace Quillmoss {

/// A node in a tree of objects that wake up and fall asleep together:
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
/// Organisms are held by shared pointers. Destroying one that is awake disposes its subscriptions but sends
/// no `fellAsleep`.
template <class TCarrier, class TRoot>
class Organism : public IOrganism<TCarrier, TRoot> {
public:
    /// Each of these steps is also applied to the children.
    void Setup(std::shared_ptr<IOrganism<>> carrier, std::shared_ptr<IRoot> root) override;
    void WakeUp() override;
    void Spread() override;
    void ToSleep() override;

    void Collect(Subscription subscription) override { tails.Collect(std::move(subscription)); }
    /// Disposes the subscriptions now.
    void DisconnectTails() { tails.Dispose(); }

    /// Adds a child, which stays until it is taken out or this organism falls asleep.
    void Put(std::shared_ptr<IOrganism<>> organism) {
        if (organism) children.push_back(std::move(organism));
    }
    /// Removes a child and puts it to sleep. Does nothing for other organisms.
    void Take(std::shared_ptr<IOrganism<>> organism) {
        if (std::erase(children, organism) > 0) organism->ToSleep();
    }

    // For subclasses: the library calls neither.
    virtual bool primal() const { return false; }
    virtual std::shared_ptr<IOrganism<>> ChangeRoot(std::shared_ptr<TRoot> root) { return root; }

protected:
    /// Adds the child members with `Put`, in order. Called by every `Setup`.
    virtual void RegisterChildren() = 0;

    bool notACarrier = false; ///< the children get this organism's carrier as theirs

private:
    using Children = std::vector<std::shared_ptr<IOrganism<>>>;

    Children children;
    ConnectionCollector tails;
};

/// An organism that is the root of its descendants.
template <class TCarrier, class TRoot>
class Root : public Organism<TCarrier, TRoot>, public IRoot {};

/// An organism that accepts any carrier.
template <class T>
class Astray : public Organism<IOrganism<>, T> {};

/// An organism that accepts any root.
template <class T>
class Blind : public Organism<T, IRoot> {};

/// A tree node without a lifecycle: its subscriptions are disposed when it is destroyed.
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

/// Sets up and wakes an organism and its descendants.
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

// Children may add and remove siblings during a step, so each step iterates over a copy.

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
    const auto self = this->weak_from_this().lock(); // a listener may release this organism
    this->alive = false;
    this->fellAsleep_.Send();
    for (const auto& child : std::exchange(children, {})) child->ToSleep();
    DisconnectTails();
}

} // namespace Quillmoss
