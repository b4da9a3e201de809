#include "engine/platform/SoundOutput.h"

#include "engine/core/Log.h"
#include "engine/scene/sound/AudioSource.h"

#include <SDL.h>

namespace Engine {

SoundOutput::SoundOutput() : isInitialised(SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    SDL_AudioSpec format{};
    format.freq = SampleRate;
    format.format = AUDIO_F32SYS;
    format.channels = 2;
    format.samples = 256;
    if (isInitialised) device = SDL_OpenAudioDevice(nullptr, 0, &format, nullptr, 0);
    if (device)
        SDL_PauseAudioDevice(device, 0);
    else
        Log(LogLevel::Warning, std::string("No sound device, so the game is silent: ") + SDL_GetError());
}

SoundOutput::~SoundOutput() {
    if (device) SDL_CloseAudioDevice(device);
    if (isInitialised) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundOutput::Feed() {
    if (!device) return;
    constexpr std::size_t wanted = SampleRate * 8 / 100; // 80 ms: outlasts two slow frames
    const std::size_t queued = SDL_GetQueuedAudioSize(device) / (2 * sizeof(float));
    if (queued >= wanted) return;
    block.resize(2 * (wanted - queued));
    AudioSource::MixAll(block);
    SDL_QueueAudio(device, block.data(), static_cast<Uint32>(block.size() * sizeof(float)));
}

} // namespace Engine
