#pragma once

/// The reactive library: cells hold values and notify of their changes, streams deliver events.
namespace Quillmoss {

enum class Priority : int;

class Subscription;
class IConnectionCollector;
class ConnectionCollector;

template <class T = void>
class Reaction;
using Action = Reaction<>;

class IEmptyStream;
template <class... T>
class IStream;
template <class... T>
class Stream;
class EmptyStream;

/// The result type of operators whose listeners are called once. Documentation only: nothing enforces it.
using IOnceEmptyStream = IEmptyStream;
template <class T>
using IOnceStream = IStream<T>;

template <class T = void>
class ICell;
template <class T>
class Cell;
template <class T>
class AnonymousCell;

} // namespace Quillmoss

namespace GameCore {
using namespace Quillmoss;
}
namespace GameSimulation {
using namespace Quillmoss;
}
