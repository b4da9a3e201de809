#pragma once

namespace Engine {

/// A member that is default-constructed when its object is copied. It lets components that own uncopyable
/// state, such as subscriptions, be cloned:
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
