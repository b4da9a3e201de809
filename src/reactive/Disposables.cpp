/*
 * Holders that own subscriptions and end them together: one, a list, or one for each key.
 * Disposing moves what is held to `ended`, as a running delivery may still call those listeners;
 * `isHeard` looks there too, and `Silence` disposes first and then silences what `ended` has
 * gathered. Listeners called meanwhile may release the holder, so methods that use it afterwards
 * keep a Ref to it.
 */
#include "reactive/Disposables.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <stdexcept>
#include <utility>

namespace Quillmoss {

void SingleAssignmentDisposable::Disposable(Subscription v) {
    if (current) throw std::logic_error("Disposable is already set");
    current = std::move(v);
}

void SingleAssignmentDisposable::Dispose() {
    if (!current) return;
    const Ref<SingleAssignmentDisposable> alive(this);
    // The inner exchange empties `current` before anything is called, so a nested Dispose returns
    // at the top.
    const Subscription earlier = std::exchange(ended, std::exchange(current, {}));
    // Disposing A, and then B while A is still heard, leaves both in `ended`, so that a later
    // Silence reaches A too.
    if (earlier.isHeard()) ended = MakeRef<ListDisposable>(std::vector{earlier, ended});
    ended.Dispose();
    DisposeStream.Send();
}

void SingleAssignmentDisposable::Silence() {
    const Ref<SingleAssignmentDisposable> alive(this);
    Dispose();
    // Needed even if Dispose returned early, since what was disposed before may still be heard.
    ended.Silence();
}

void ListDisposable::Add(Subscription item) {
    if (!item) throw std::invalid_argument("item");
    if (disposed) return item.Dispose();
    disposables.push_back(std::move(item));
}

bool ListDisposable::Remove(const Subscription& item) {
    if (!item) throw std::invalid_argument("item");
    const auto found = std::find(disposables.begin(), disposables.end(), item);
    if (disposed || found == disposables.end()) return false;
    disposables.erase(found);
    return true;
}

bool ListDisposable::Contains(const Subscription& item) const {
    if (!item) throw std::invalid_argument("item");
    return std::find(disposables.begin(), disposables.end(), item) != disposables.end();
}

void ListDisposable::CopyTo(std::span<Subscription> array, std::size_t arrayIndex) const {
    auto present = disposables;
    std::erase(present, Subscription());
    // The first test keeps the subtraction from wrapping. With 5 places and index 3, two
    // subscriptions fit and three throw.
    if (arrayIndex >= array.size() || present.size() > array.size() - arrayIndex) {
        throw std::out_of_range("arrayIndex");
    }
    std::ranges::copy(present, array.subspan(arrayIndex).begin());
}

void ListDisposable::Clear() {
    if (disposables.empty()) return;
    const Ref<ListDisposable> alive(this);
    const auto earlier = std::exchange(ended, std::exchange(disposables, {}));
    std::copy_if(
        earlier.begin(), earlier.end(), std::back_inserter(ended), std::mem_fn(&Subscription::isHeard));
    // Goes by index and copies each entry, since disposing may re-enter Clear and replace `ended`
    // under the loop.
    for (std::size_t i = 0; i < ended.size(); ++i) Subscription(ended[i]).Dispose();
}

void ListDisposable::Dispose() {
    const Ref<ListDisposable> alive(this);
    Clear();
    DisposeStream.Send();
    disposed = true;
}

void ListDisposable::Silence() {
    const Ref<ListDisposable> alive(this);
    Dispose();
    for (const Subscription& disposable : std::exchange(ended, {})) disposable.Silence();
}

bool ListDisposable::isHeard() const {
    const auto heard = std::mem_fn(&Subscription::isHeard);
    return std::ranges::any_of(disposables, heard) || std::ranges::any_of(ended, heard);
}

template <class Holder>
Subscription WithDeepListsDisposable<Holder>::Item(const void* key) const {
    const auto found = deepDisposables.find(key);
    return found == deepDisposables.end() ? Subscription() : found->second->Disposable();
}

template <class Holder>
void WithDeepListsDisposable<Holder>::Item(const void* key, Subscription v) {
    Ref<SingleAssignmentDisposable>& place = deepDisposables[key];
    // A key's holder is reused, so isHeard and Silence still find what it disposed earlier.
    if (!place) place = MakeRef<SingleAssignmentDisposable>();
    const Ref<SingleAssignmentDisposable> held = place; // disposing may destroy this object
    held->Dispose();
    held->Disposable(std::move(v));
}

template <class Holder>
void WithDeepListsDisposable<Holder>::DisposeDeepDisps() {
    // The copy's Refs keep the holders alive while listeners add keys or release this object.
    for (const auto& [key, held] : std::map(deepDisposables)) held->Dispose();
}

template <class Holder>
void WithDeepListsDisposable<Holder>::Dispose() {
    const Ref<WithDeepListsDisposable> alive(this);
    Holder::Dispose();
    DisposeDeepDisps();
}

template <class Holder>
void WithDeepListsDisposable<Holder>::Silence() {
    const Ref<WithDeepListsDisposable> alive(this);
    // This calls the virtual Dispose, which also disposes the keyed subscriptions; the loop then
    // silences them.
    Holder::Silence();
    for (const auto& [key, held] : std::map(deepDisposables)) held->Silence();
}

template <class Holder>
bool WithDeepListsDisposable<Holder>::isHeard() const {
    const auto isHeld = [](const auto& entry) { return entry.second->isHeard(); };
    return Holder::isHeard() || std::ranges::any_of(deepDisposables, isHeld);
}

// The members are defined in this source file, so other files can link only the Holders
// instantiated here.
template class WithDeepListsDisposable<SingleAssignmentDisposable>;
template class WithDeepListsDisposable<ListDisposable>;

} // namespace Quillmoss
