#pragma once

#include "engine/core/Random.h"

#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace QuendryKit::Tools {

/// Gives out a collection's elements in random order, each once per pass:
///
///     while (services.MoveNext()) Check(services.Current());
template <class T>
class RandomEnumerator {
public:
    /// With `allowOvercount`, a new pass follows the last one. Equal seeds give equal orders.
    RandomEnumerator(
        std::vector<T> collection, bool allowOvercount, std::optional<std::uint64_t> seed = std::nullopt)
        : elements(std::move(collection)), startsAnew(allowOvercount),
          random(seed ? Engine::Random(*seed) : Engine::Random()) {
        if (elements.empty())
            throw std::invalid_argument("Collection for random enumeration cannot be empty.");
        Reset();
    }

    /// Returns false at the end of the only pass.
    bool MoveNext() {
        if (unused == 0 && startsAnew) Reset();
        if (unused == 0) return false;
        const int picked = random.Next(unused);
        current = --unused;
        std::swap(elements[picked], elements[current]);
        return true;
    }
    const T& Current() const { return elements[current]; }
    /// Begins a new pass.
    void Reset() { unused = static_cast<int>(elements.size()); }

private:
    std::vector<T> elements; ///< those not yet given out come first
    bool startsAnew;
    Engine::Random random;
    int unused = 0;
    int current = 0;
};

/// A collection that is enumerated in another random order each time.
template <class T>
class RandomEnumerable {
public:
    RandomEnumerable(std::vector<T> collection, bool allowOvercount)
        : elements(std::move(collection)), startsAnew(allowOvercount) {}

    RandomEnumerator<T> GetEnumerator() const { return {elements, startsAnew}; }

private:
    std::vector<T> elements;
    bool startsAnew;
};

} // namespace QuendryKit::Tools
