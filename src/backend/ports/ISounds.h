#pragma once

#include "engine/core/Ambient.h"

#include <string_view>

namespace GameCore {

class ISounds : public Engine::Ambient<ISounds> {
public:
    /// Plays a menu sound at once; it may overlap itself.
    virtual void Play(std::string_view name) = 0;
};

} // namespace GameCore
