#pragma once

namespace Engine {

/// A member that isn't copied with its object: the copy has a new one. So components can be cloned that hold
/// what belongs to one object alone, such as its subscriptions:
///
///     Engine::NotCloned<ConnectionCollector> connections;
template <class T>
class NotCloned {
public:
    NotCloned() = default;
    NotCloned(const NotCloned&) {}
    NotCloned& operator=(const NotCloned&) = delete;

    T& operator*() { return value; }
    const T& operator*() const { return value; }
    T* operator->() { return &value; }
    const T* operator->() const { return &value; }

private:
    T value{};
};

} // namespace Engine
