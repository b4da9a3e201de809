/*
 * Plays sounds by name through AudioManager for code that knows only the interface.
 */
#pragma once

#include "app/client/audio/AudioManager.h"
#include "backend/ports/ISounds.h"

namespace GameCore {

class Sounds final : public ISounds {
public:
    void Play(std::string_view name) override { AudioManager::Play(name); }
};

} // namespace GameCore
