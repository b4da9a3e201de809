#pragma once

#include "reactive/AnonymousCell.h"
#include "reactive/AnonymousStream.h"
#include "reactive/Disposables.h"

#include <concepts>
#include <memory>
#include <type_traits>
#include <vector>

/// How operators are written. One over cells names them, and a function of their values:
///
///     template <CellPointer C, class F>
///     auto Map(const C& cell, F map) {
///         return Derive({cell}, [cell = Input(cell), map] { return map(cell->value()); });
///     }
///
/// The function reads its cells through `Input`: the result keeps them alive for those who hold it, but the
/// subscriptions made through it must not, since they hang on those very cells. Each of them keeps the
/// function, and tells its listener only of real changes.
///
/// One over streams tells how to listen to the result:
///
///     template <StreamPointer S, class F>
///     auto Filter(const S& stream, F filter) {
///         using T = StreamValue<S>;
///         return DeriveStream<T>([stream, filter](const Reaction<T>& reaction, Priority p) {
///             return stream->Listen([=](const T& v) { if (filter(v)) reaction(v); }, p);
///         });
///     }
namespace Quillmoss {

template <class T>
T ValueOf(const ICell<T>&);
template <class T>
T EventOf(const IStream<T>&);

/// What the cell behind a pointer holds.
template <class C>
using CellValue = decltype(ValueOf(*std::declval<const C&>()));
/// What the stream behind a pointer sends.
template <class S>
using StreamValue = decltype(EventOf(*std::declval<const S&>()));

/// A shared pointer to a cell, whatever class of cell it is.
template <class C>
concept CellPointer = requires {
    typename CellValue<C>;
}
&&std::convertible_to<C, std::shared_ptr<ICell<CellValue<C>>>>;
/// A shared pointer to a stream with values. A cell that is a stream, too, counts as a cell.
template <class S>
concept StreamPointer = !CellPointer<S> && requires {
    typename StreamValue<S>;
}
&&std::convertible_to<S, std::shared_ptr<IStream<StreamValue<S>>>>;

template <class T>
std::shared_ptr<IStream<T>> DeriveStream(typename AnonymousStream<T>::SubscribeFunction subscribe) {
    return std::make_shared<AnonymousStream<T>>(std::move(subscribe));
}

/// A cell as the function of a derived cell holds it. It doesn't keep a value cell alive, and has the last
/// value of one that is gone.
template <CellPointer C>
std::shared_ptr<ICell<CellValue<C>>> Input(const C& cell) {
    return std::static_pointer_cast<ICell<CellValue<C>>>(cell->AsInput(cell));
}

/// The cells that another one is computed from.
using Cells = std::vector<std::shared_ptr<ICell<>>>;

inline Cells Inputs(const Cells& cells) {
    Cells inputs;
    inputs.reserve(cells.size());
    for (const auto& cell : cells) inputs.push_back(cell->AsInput(cell));
    return inputs;
}

/// Makes a derived cell keep its inputs alive for as long as somebody holds what this returns.
template <class T>
std::shared_ptr<ICell<T>> Keep(std::shared_ptr<ICell<T>> cell, Cells inputs) {
    struct Kept {
        std::shared_ptr<ICell<T>> cell;
        Cells inputs;
    };
    const auto kept = std::make_shared<Kept>(Kept{std::move(cell), std::move(inputs)});
    return {kept, kept->cell.get()};
}

/// Calls the reaction whenever an input has changed and `cell` has another value than `last`.
template <class T>
Subscription ListenToInputs(
    std::shared_ptr<AnonymousCell<T>> cell,
    const Cells& inputs,
    T last,
    const Reaction<T>& reaction,
    Priority p) {
    const Action update = [cell = std::move(cell), last = std::move(last), reaction]() mutable {
        const T value = cell->value();
        if (EqualityChecker<T>::Equals(value, last)) return;
        last = value;
        reaction(value);
    };
    if (inputs.size() == 1) return inputs.front()->OnChanged(update, p);
    const auto subscriptions = MakeRef<ListDisposable>(inputs.size());
    for (const auto& input : inputs) {
        if (const Subscription subscription = input->OnChanged(update, p)) subscriptions->Add(subscription);
    }
    return subscriptions;
}

/// The cell whose value `function` computes from `inputs`.
template <class F>
auto Derive(Cells inputs, F function) {
    using T = std::decay_t<std::invoke_result_t<F&>>;
    const auto cell = std::make_shared<AnonymousCell<T>>(inputs, true);
    cell->current = std::move(function);
    cell->listen = [cell = cell.get(), inputs = Inputs(inputs)](const Reaction<T>& reaction, Priority p) {
        return ListenToInputs(cell->shared_from_this(), inputs, cell->value(), reaction, p);
    };
    return Keep<T>(cell, std::move(inputs));
}

} // namespace Quillmoss
