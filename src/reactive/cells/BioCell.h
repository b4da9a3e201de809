#pragma once

#include "engine/core/Json.h"
#include "reactive/IOrganism.h"
#include "reactive/cells/Cell.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// A cell that holds one organism and passes its own lifecycle on to it. Writing wakes the new organism and
/// puts the old one to sleep. An organism that falls asleep by itself empties the cell.
///
///     const std::shared_ptr<BioCell<Guest>> guest = std::make_shared<BioCell<Guest>>();
template <class T>
class BioCell : public Cell<std::shared_ptr<T>>, public IOrganism<IOrganism<>, IRoot> {
public:
    using Cell<std::shared_ptr<T>>::Cell;
    using Cell<std::shared_ptr<T>>::value;

    BioCell() = default;
    /// Restores the organism of `GetObjectData`, for a T with the JSON library's `to_json` and `from_json`.
    explicit BioCell(const Engine::Json& data);
    Engine::Json GetObjectData() const;

    void value(std::shared_ptr<T> v) override;
    std::shared_ptr<T> innerVal() const { return value(); }
    /// Exchanges the organisms of two cells without waking them or putting them to sleep.
    void Swap(BioCell& other);

    void Setup(std::shared_ptr<IOrganism<>> carrier, std::shared_ptr<IRoot> root) override;
    void WakeUp() override;
    void Spread() override;
    void ToSleep() override;

    /// Hands the subscription to the held organism, or disposes it if the cell is empty.
    void Collect(Subscription subscription) override;

private:
    /// Empties the cell when the organism falls asleep.
    void Watch(const std::shared_ptr<T>& organism);

    bool wokeUp = false;
    ConnectionCollector watched;
};

template <class T>
BioCell<T>::BioCell(const Engine::Json& data) {
    const Engine::Json& stored = Engine::Member(data, "v");
    if (stored.is_null()) return;
    this->Value = std::make_shared<T>();
    stored.get_to(*this->Value);
}

template <class T>
Engine::Json BioCell<T>::GetObjectData() const {
    const auto organism = value();
    return {{"v", organism ? Engine::Json(*organism) : Engine::Json()}};
}

// Whenever an organism falls asleep, a listener may release or rewrite this cell.

template <class T>
void BioCell<T>::value(std::shared_ptr<T> v) {
    const std::shared_ptr<T> old = value();
    if (v == old) return;
    const auto self = weak_from_this().lock();
    watched.Dispose();
    if (old) old->ToSleep();
    if (value() != old) return value(std::move(v));
    if (v) {
        if (const auto carrier = carrier_.lock()) v->Setup(carrier, root());
        if (wokeUp) v->WakeUp();
        if (alive) {
            v->Spread();
            Watch(v);
        }
    }
    Cell<std::shared_ptr<T>>::value(std::move(v));
}

template <class T>
void BioCell<T>::Watch(const std::shared_ptr<T>& organism) {
    watched.Dispose();
    if (!organism) return;
    const auto leave = [this, organism = organism.get()] {
        if (value().get() == organism) Cell<std::shared_ptr<T>>::value(nullptr);
    };
    organism->fellAsleep().Listen(leave).AddTo(watched);
}

template <class T>
void BioCell<T>::Swap(BioCell& other) {
    const std::shared_ptr<T> mine = value(), theirs = other.value();
    const auto self = weak_from_this().lock(), otherSelf = other.weak_from_this().lock();
    other.watched.Dispose();
    watched.Dispose();
    other.Cell<std::shared_ptr<T>>::value(mine);
    Cell<std::shared_ptr<T>>::value(theirs);
    other.Watch(other.value());
    Watch(value());
}

template <class T>
void BioCell<T>::Setup(std::shared_ptr<IOrganism<>> carrier, std::shared_ptr<IRoot> root) {
    IOrganism<IOrganism<>, IRoot>::Setup(carrier, root);
    if (const auto organism = value()) organism->Setup(std::move(carrier), std::move(root));
}

template <class T>
void BioCell<T>::WakeUp() {
    if (const auto organism = value()) organism->WakeUp();
    wokeUp = true;
}

template <class T>
void BioCell<T>::Spread() {
    if (const auto organism = value()) {
        organism->Spread();
        Watch(organism);
    }
    alive = true;
}

template <class T>
void BioCell<T>::ToSleep() {
    const auto self = weak_from_this().lock();
    watched.Dispose();
    if (const auto organism = value()) organism->ToSleep();
    alive = wokeUp = false;
    fellAsleep_.Send();
}

template <class T>
void BioCell<T>::Collect(Subscription subscription) {
    const auto organism = value();
    organism ? organism->Collect(std::move(subscription)) : subscription.Silence();
}

} // namespace Quillmoss
