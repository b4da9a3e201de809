#pragma once

/// The reactive library: cells hold values and tell of their changes, streams tell of events.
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

/// The result type of operators whose listeners are called once. It says so, and enforces nothing.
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
