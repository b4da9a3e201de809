#pragma once

#include "reactive/Disposables.h"
#include "reactive/cells/AnonymousCell.h"
#include "reactive/streams/AnonymousStream.h"

#include <concepts>
#include <memory>
#include <stdexcept>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Building blocks for operators. `Shared` converts their arguments, members or pointers, to shared pointers.
///
/// An operator over cells passes a function of their values, and the cells:
///
///     template <AnyCell C, class F>
///     auto Map(const C& cell, F map) {
///         return Derive(std::move(map), cell);
///     }
///
/// `DeriveFromList` takes a list of cells, which its function reads through `Input`. The result keeps the
/// cells alive, but its subscriptions must not: those cells own them, which would be a cycle.
///
/// An operator that subscribes differently creates its own AnonymousCell and calls `Keep` with its sources.
///
/// An operator over streams uses `Relay` to transform each event:
///
///     template <AnyStream S, class F>
///     auto Where(const S& stream, F condition) {
///         using T = StreamValue<S>;
///         return Relay<T>(stream, [condition](const Reaction<T>& reaction, const T& v) {
///             if (condition(v)) reaction(v);
///         });
///     }
///
/// Or it passes its own subscribe function to `DeriveStream`.
namespace Quillmoss {

/// Excludes functions, which would be dereferenced for ever: what they point to is the function itself.
template <class P>
concept Dereferenced = !std::is_function_v<P>;

template <class T>
T ValueOf(const ICell<T>&);
template <Dereferenced P>
auto ValueOf(const P& pointer) -> decltype(ValueOf(*pointer));
template <class T>
T EventOf(const IStream<T>&);
void EventOf(const IStream<Nothing>&);
void EventOf(const IEmptyStream&);
template <Dereferenced P>
auto EventOf(const P& pointer) -> decltype(EventOf(*pointer));

/// The value type of a cell or of a pointer to one.
template <class C>
using CellValue = decltype(ValueOf(std::declval<const C&>()));
/// The event type of a stream or of a pointer to one.
template <class S>
using StreamValue = decltype(EventOf(std::declval<const S&>()));

/// A stream whose events carry a T, or nothing if T is void.
template <class T>
using SharedStream = std::shared_ptr<std::conditional_t<std::is_void_v<T>, IEmptyStream, IStream<T>>>;

/// A shared pointer to a cell, whatever class of cell it is.
template <class C>
concept CellPointer = requires {
    typename CellValue<C>;
}
&&std::convertible_to<const C&, std::shared_ptr<ICell<CellValue<C>>>>;
/// What operators take for a cell: a shared pointer to one, or a cell itself, such as a member.
template <class C>
concept AnyCell = CellPointer<C> || std::derived_from<C, ICell<CellValue<C>>>;
/// A shared pointer to a stream. A cell that is a stream, too, counts as a cell.
template <class S>
concept StreamPointer = !CellPointer<S> && requires {
    typename StreamValue<S>;
}
&&std::convertible_to<const S&, SharedStream<StreamValue<S>>>;
/// What operators take for a stream: a shared pointer to one, or a stream itself, such as a member.
template <class S>
concept AnyStream = StreamPointer<S> || std::derived_from<S, IEmptyStream>;

template <class T>
SharedStream<T> DeriveStream(SubscribeFunction<T> subscribe) {
    using Derived = std::conditional_t<std::is_void_v<T>, AnonymousEmptyStream, AnonymousStream<T>>;
    return std::make_shared<Derived>(std::move(subscribe));
}

/// Converts a cell or a pointer to one into a shared pointer.
template <AnyCell C>
std::shared_ptr<ICell<CellValue<C>>> Shared(const C& cell) {
    if constexpr (CellPointer<C>) {
        if (!cell) throw std::invalid_argument("an operator was given a null pointer for a cell");
        return cell;
    } else {
        return std::static_pointer_cast<ICell<CellValue<C>>>(const_cast<C&>(cell).AsInput(nullptr));
    }
}

/// Returns the reference that a derived cell's function holds. It doesn't keep a value cell alive, and
/// returns the last value after that cell is destroyed.
template <AnyCell C>
std::shared_ptr<ICell<CellValue<C>>> Input(const C& cell) {
    const auto shared = Shared(cell);
    return std::static_pointer_cast<ICell<CellValue<C>>>(shared->AsInput(shared));
}

template <AnyStream S>
std::weak_ptr<typename SharedStream<StreamValue<S>>::element_type> Weak(const S& stream) {
    if constexpr (StreamPointer<S>) {
        return SharedStream<StreamValue<S>>(stream);
    } else {
        S& source = const_cast<S&>(stream);
        return SharedStream<StreamValue<S>>(static_cast<IEmptyStream&>(source).Life(), &source);
    }
}

/// Returns a non-owning proxy of a stream, which is silent after the stream is destroyed.
template <AnyStream S>
SharedStream<StreamValue<S>> Input(const S& stream) {
    using T = StreamValue<S>;
    return DeriveStream<T>([source = Weak(stream)](const Reaction<T>& reaction, Priority p) -> Subscription {
        if (const auto alive = source.lock()) return alive->Listen(reaction, p);
        return Subscription::ToNothing();
    });
}

/// Converts a stream or a pointer to one into a shared pointer.
template <AnyStream S>
SharedStream<StreamValue<S>> Shared(const S& stream) {
    if constexpr (StreamPointer<S>) {
        return stream;
    } else {
        return Input(stream);
    }
}

/// Returns the owning pointer to a derived cell, which also keeps `sources` alive.
template <class T>
std::shared_ptr<ICell<T>>
Keep(std::unique_ptr<AnonymousCell<T>> cell, std::vector<std::shared_ptr<void>> sources) {
    AnonymousCell<T>* const kept = cell.release();
    return {kept->Keep(std::move(sources)), kept};
}

/// The type in which a cell stores an R: all text becomes an `Engine::Text`.
template <class R>
using HeldAs = std::conditional_t<std::convertible_to<R, std::string_view>, Engine::Text, R>;
template <class F, class... Inputs>
using ResultOf = HeldAs<std::decay_t<std::invoke_result_t<F&, Inputs...>>>;

/// The cell that `function` computes from `inputs`.
template <class T>
std::shared_ptr<ICell<T>> DeriveBy(
    ValueFunction<T> function,
    Cells&& inputs,
    Parents::Signals signals = Parents::Signals::Once,
    const AnonymousCellCore::ValueType& type = AnonymousCell<T>::template Type<>) {
    auto* const cell = new AnonymousCell<T>(std::move(function), inputs, signals, type);
    return {cell->Keep(std::move(inputs)), cell};
}
template <AnyCell... C>
Cells AllOf(const C&... cells) {
    return {Shared(cells)...};
}
template <class T, AnyCell... C>
std::shared_ptr<ICell<T>> DeriveBy(ValueFunction<T> function, const C&... cells) {
    return DeriveBy<T>(std::move(function), AllOf(cells...));
}

/// Derives a cell by applying `function` to the values of a few cells, at most once per change.
template <class F, AnyCell... C>
auto Derive(F function, const C&... cells) {
    using T = ResultOf<F, CellValue<C>...>;
    return DeriveBy<T>(ValueFunction<T>::template Of<CellValue<C>...>(std::move(function)), cells...);
}

/// The same for inputs that come as a list of any length, which the function reads itself. With an empty
/// list, the value is computed once. `Equality` decides what counts as a change.
template <template <class> class Equality = EqualityChecker, class F>
auto DeriveFromList(Cells inputs, F function) {
    using T = ResultOf<F>;
    return DeriveBy<T>(
        std::move(function),
        std::move(inputs),
        Parents::Signals::Always,
        AnonymousCell<T>::template Type<Equality>);
}

} // namespace Quillmoss
