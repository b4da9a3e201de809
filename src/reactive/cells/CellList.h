#pragma once

#include "reactive/streams/Stream.h"

#include <algorithm>
#include <concepts>
#include <cstddef>
#include <functional>
#include <iterator>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Quillmoss {

/// A list that notifies of its changes:
///
///     slots.updateStream.Listen([this] { ShowSlots(); }).AddTo(connections);
///
/// Replacing or modifying an item in place doesn't notify.
template <class T>
class CellList {
public:
    void Add(T item) { AddRange({std::move(item)}); }
    void AddRange(std::vector<T> added);
    void Insert(std::size_t index, T item) { InsertRange(index, {std::move(item)}); }
    void InsertRange(std::size_t index, const std::vector<T>& inserted);
    /// Removes the first item that equals this one.
    void Remove(const T& item);
    void RemoveAt(std::size_t index) { RemoveRange(index, 1); }
    void RemoveRange(std::size_t index, std::size_t count);
    /// Removes the items that pass the test, and returns their number.
    template <std::predicate<const T&> F>
    std::size_t RemoveAll(F test);
    void Clear() { RemoveRange(0, size()); }

    EmptyStream updateStream; ///< sends after each of these calls, even if nothing was removed
    Stream<T> addStream;      ///< then sends each item that `Add` or `AddRange` has added

    std::size_t size() const { return items.size(); }
    T& operator[](std::size_t index) { return items[Checked(index, 1)]; }
    const T& operator[](std::size_t index) const { return items[Checked(index, 1)]; }
    auto begin() { return items.begin(); }
    auto begin() const { return items.begin(); }
    auto end() { return items.end(); }
    auto end() const { return items.end(); }

private:
    /// Returns the index, or throws unless `count` items start there.
    std::size_t Checked(std::size_t index, std::size_t count) const {
        if (index > size() || count > size() - index) throw std::out_of_range("CellList: no such item");
        return index;
    }

    std::vector<T> items;
};

// A listener may destroy the list. So may the destructor of a removed item, which is therefore released after
// the notification.

template <class T>
void CellList<T>::AddRange(std::vector<T> added) {
    items.insert(items.end(), added.begin(), added.end());
    const auto alive = addStream.AsWeak();
    updateStream.Send();
    for (T& item : added) {
        if (alive.expired()) return;
        addStream.Send(std::move(item));
    }
}

template <class T>
void CellList<T>::InsertRange(std::size_t index, const std::vector<T>& inserted) {
    items.insert(items.begin() + Checked(index, 0), inserted.begin(), inserted.end());
    updateStream.Send();
}

template <class T>
void CellList<T>::Remove(const T& item) {
    const auto found = std::find(items.begin(), items.end(), item);
    RemoveRange(found - items.begin(), found == items.end() ? 0 : 1);
}

template <class T>
void CellList<T>::RemoveRange(std::size_t index, std::size_t count) {
    const auto first = items.begin() + Checked(index, count);
    const std::vector<T> removed(std::make_move_iterator(first), std::make_move_iterator(first + count));
    items.erase(first, first + count);
    updateStream.Send();
}

template <class T>
template <std::predicate<const T&> F>
std::size_t CellList<T>::RemoveAll(F test) {
    std::vector<T> old;
    std::copy_if(items.begin(), items.end(), std::back_inserter(old), std::not_fn(test));
    items.swap(old);
    const std::size_t removed = old.size() - items.size();
    updateStream.Send();
    return removed;
}

} // namespace Quillmoss
