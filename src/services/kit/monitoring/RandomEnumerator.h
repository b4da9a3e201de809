#pragma once

#include "tools/Extensions.h"

#include <stdexcept>
#include <vector>

namespace QuendryKit::Tools {

/// Returns a collection's elements endlessly: each once per pass, in a new random order for every pass.
template <class T>
class RandomEnumerator {
public:
    explicit RandomEnumerator(std::vector<T> collection) : elements(std::move(collection)) {
        if (elements.empty())
            throw std::invalid_argument("Collection for random enumeration cannot be empty.");
    }

    const T& Next() {
        if (unused == 0) {
            GameCore::Tools::Extensions::Shuffle(elements);
            unused = elements.size();
        }
        return elements[--unused];
    }

private:
    std::vector<T> elements;
    std::size_t unused = 0;
};

} // namespace QuendryKit::Tools
