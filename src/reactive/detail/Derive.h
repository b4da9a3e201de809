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

/// How operators are written. They take cells and streams as CONTRIBUTING.md tells; `Shared` makes one form
/// of members and pointers.
///
/// An operator over cells names a function of their values, and them:
///
///     template <AnyCell C, class F>
///     auto Map(const C& cell, F map) {
///         return Derive(std::move(map), cell);
///     }
///
/// For a list of cells there is `DeriveFromList`, whose function reads them itself, through `Input`: the
/// result keeps them alive for those who hold it, but the subscriptions made through it must not, since they
/// hang on those very cells. Each of them keeps the function, and tells its listener only of real changes.
///
/// Where that isn't the way to listen, make an AnonymousCell of your own, and `Keep` its sources for its
/// holder.
///
/// An operator over streams tells what becomes of each event, by `Relay`:
///
///     template <AnyStream S, class F>
///     auto Where(const S& stream, F condition) {
///         using T = StreamValue<S>;
///         return Relay<T>(stream, [condition](const Reaction<T>& reaction, const T& v) {
///             if (condition(v)) reaction(v);
///         });
///     }
///
/// Where that doesn't do, it tells `DeriveStream` how to listen to the result.
namespace Quillmoss {

template <class T>
T ValueOf(const ICell<T>&);
template <class P>
auto ValueOf(const P& pointer) -> decltype(ValueOf(*pointer));
template <class T>
T EventOf(const IStream<T>&);
void EventOf(const IStream<Nothing>&);
void EventOf(const IEmptyStream&);
template <class P>
auto EventOf(const P& pointer) -> decltype(EventOf(*pointer));

/// What a cell holds, or the one behind a pointer.
template <class C>
using CellValue = decltype(ValueOf(std::declval<const C&>()));
/// What a stream sends, or the one behind a pointer.
template <class S>
using StreamValue = decltype(EventOf(std::declval<const S&>()));

/// A stream whose events carry a T, or nothing where that is void.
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
concept AnyStream = StreamPointer<S> || requires(S& stream) {
    stream.AsWeak();
};

template <class T>
SharedStream<T> DeriveStream(SubscribeFunction<T> subscribe) {
    using Derived = std::conditional_t<std::is_void_v<T>, AnonymousEmptyStream, AnonymousStream<T>>;
    return std::make_shared<Derived>(std::move(subscribe));
}

/// A cell in the one form in which it can be kept.
template <AnyCell C>
std::shared_ptr<ICell<CellValue<C>>> Shared(const C& cell) {
    if constexpr (CellPointer<C>) {
        if (!cell) throw std::invalid_argument("an operator was given a null pointer for a cell");
        return cell;
    } else {
        return std::static_pointer_cast<ICell<CellValue<C>>>(const_cast<C&>(cell).AsInput(nullptr));
    }
}

/// A cell as the function of a derived cell holds it. It doesn't keep a value cell alive, and has the last
/// value of one that is gone.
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
        return const_cast<S&>(stream).AsWeak();
    }
}

/// The same for a stream, which can't be listened to any more when it is gone.
template <AnyStream S>
SharedStream<StreamValue<S>> Input(const S& stream) {
    using T = StreamValue<S>;
    return DeriveStream<T>([source = Weak(stream)](const Reaction<T>& reaction, Priority p) -> Subscription {
        if (const auto alive = source.lock()) return alive->Listen(reaction, p);
        return Subscription::ToNothing();
    });
}

/// A stream in the one form in which it can be kept.
template <AnyStream S>
SharedStream<StreamValue<S>> Shared(const S& stream) {
    if constexpr (StreamPointer<S>) {
        return stream;
    } else {
        return Input(stream);
    }
}

/// A derived cell for its holder, who thereby holds `sources`, too: cells, streams or anything else.
template <class T>
std::shared_ptr<ICell<T>>
Keep(std::unique_ptr<AnonymousCell<T>> cell, std::vector<std::shared_ptr<void>> sources) {
    AnonymousCell<T>* const kept = cell.release();
    return {kept->Keep(std::move(sources)), kept};
}

/// In what form a cell holds an R: any text as an `Engine::Text`.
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

/// The cell of what `function` makes of the values of a few cells, at most once for each of their changes.
template <class F, AnyCell... C>
auto Derive(F function, const C&... cells) {
    using T = ResultOf<F, CellValue<C>...>;
    return DeriveBy<T>(ValueFunction<T>::template Of<CellValue<C>...>(std::move(function)), cells...);
}

/// The same for inputs that come as a list of any length, which the function reads itself. Without any, the
/// value is computed once. `Equality` decides which changes are real ones.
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
