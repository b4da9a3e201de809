#pragma once

namespace Engine {

/// A member that isn't copied with its object: the copy has a new one. So components can be cloned that hold
/// what belongs to one object alone, such as its subscriptions:
///
///     Engine::Anew<ConnectionCollector> connections;
template <class T>
class Anew {
public:
    Anew() = default;
    Anew(const Anew&) {}
    Anew& operator=(const Anew&) = delete;

    T& operator*() { return value; }
    const T& operator*() const { return value; }
    T* operator->() { return &value; }
    const T* operator->() const { return &value; }

private:
    T value{};
};

} // namespace Engine
