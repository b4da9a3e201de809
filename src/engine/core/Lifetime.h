#pragma once

#include <memory>

namespace Engine {

/// A member whose weak references expire with its object. It lets a method detect that a callback has
/// destroyed `this`:
///
///     const std::weak_ptr alive = lifetime.token();
///     callback();
///     if (alive.expired()) return;
class Lifetime {
public:
    Lifetime() = default;
    Lifetime(const Lifetime&) = delete;
    Lifetime& operator=(const Lifetime&) = delete;

    const std::shared_ptr<void>& token() const {
        if (!shared) shared = std::make_shared<char>();
        return shared;
    }

private:
    mutable std::shared_ptr<void> shared;
};

} // namespace Engine
