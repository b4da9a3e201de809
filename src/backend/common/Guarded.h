#pragma once

#include "engine/core/Log.h"

#include <string_view>

namespace GameCore {

/// Runs foreign code, and logs what it throws instead of passing it on.
template <class Step>
void Guarded(std::string_view place, const Step& step) {
    try {
        step();
    } catch (...) {
        Engine::LogCurrentException(place);
    }
}

} // namespace GameCore
