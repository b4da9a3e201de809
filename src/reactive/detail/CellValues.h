#pragma once

#include "reactive/detail/Derive.h"

#include <cstddef>
#include <functional>
#include <iterator>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace Quillmoss {

template <class T>
using CellPointers = std::vector<std::shared_ptr<ICell<T>>>;

template <class L>
concept AnyList = requires(const L& list) {
    std::begin(list) != std::end(list);
};
template <AnyList L>
using Element = std::remove_cvref_t<decltype(*std::begin(std::declval<const L&>()))>;

/// Any list of cells that hold the same type.
template <class L>
concept ListOfCells = AnyList<L> && AnyCell<Element<L>>;

/// The list of one cell of each object: `CellsOf(quests, &Quest::completed)`.
template <AnyList L, class F>
auto CellsOf(const L& objects, F cellOf) {
    using C = std::remove_cvref_t<std::invoke_result_t<F&, const Element<L>&>>;
    CellPointers<CellValue<C>> cells;
    for (const auto& object : objects) cells.push_back(Shared(std::invoke(cellOf, object)));
    return cells;
}

/// Converts a list of cells to the form that operators take.
template <ListOfCells L>
Cells AllOf(const L& list) {
    Cells cells;
    for (const auto& cell : list) cells.push_back(Shared(cell));
    return cells;
}

/// The cells that a derived cell's function reads, held as by `Input`.
class CellInputs {
public:
    explicit CellInputs(const Cells& list = {});
    CellInputs(const CellInputs& other);
    CellInputs(CellInputs&& other) noexcept;
    CellInputs& operator=(const CellInputs& other);
    ~CellInputs();

protected:
    std::shared_ptr<const Cells> cells;
};

/// A range over the values of several cells of type T. Each cell is read when the iteration reaches it.
template <class T>
class CellValues : public CellInputs {
public:
    using value_type = T;
    class Iterator;
    using const_iterator = Iterator;

    using CellInputs::CellInputs;

    std::size_t size() const { return cells->size(); }
    T operator[](std::size_t index) const { return *Iterator(&(*cells)[index]); }
    Iterator begin() const { return Iterator(cells->data()); }
    Iterator end() const { return Iterator(cells->data() + cells->size()); }
};

template <class T>
class CellValues<T>::Iterator {
public:
    using value_type = T;
    using difference_type = std::ptrdiff_t;
    using iterator_concept = std::forward_iterator_tag;
    using iterator_category = std::input_iterator_tag;
    using reference = T;
    using pointer = void;

    Iterator() = default;
    explicit Iterator(const std::shared_ptr<ICell<>>* position) : cell(position) {}

    T operator*() const { return static_cast<const ICell<T>&>(**cell).value(); }
    Iterator& operator++() {
        ++cell;
        return *this;
    }
    Iterator operator++(int) { return Iterator(cell++); }
    bool operator==(const Iterator&) const = default;

private:
    const std::shared_ptr<ICell<>>* cell = nullptr;
};

} // namespace Quillmoss
