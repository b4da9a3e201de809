/*
 * Lets backend code play a sound by name through the app's audio manager.
 */
#pragma once

#include "app/common/audio/AudioManager.h"
#include "backend/ports/ISounds.h"

namespace GameCore {

class Sounds final : public ISounds {
public:
    void Play(std::string_view name) override { AudioManager::Play(name); }
};

} // namespace GameCore
