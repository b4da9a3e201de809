#include "engine/platform/SoundOutput.h"

#include "engine/core/Log.h"
#include "engine/scene/sound/AudioSource.h"

#include <SDL.h>
#include <algorithm>

namespace Engine {
namespace {

constexpr std::int64_t FirstRetryMilliseconds = 500, LongestRetryMilliseconds = 8000;

void MixInto(void* mixer, Uint8* bytes, int size) {
    static_cast<VoiceMixer*>(mixer)->Mix(
        {reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / sizeof(float)});
}

} // namespace

SoundOutput::SoundOutput() : retryMilliseconds(FirstRetryMilliseconds) {
    Open();
    if (!device)
        Log(LogLevel::Warning, std::string("No sound device, so the game is silent: ") + SDL_GetError());
}

SoundOutput::~SoundOutput() { Close(); }

void SoundOutput::Feed() {
    if (ReopenIfMissing()) mixer.Update(AudioSource::Voices());
}

void SoundOutput::Open() {
    // The same driver as before: another one could take the card away from the sound server while that
    // starts.
    if (SDL_AudioInit(driver.empty() ? nullptr : driver.c_str()) != 0) return;
    SDL_AudioSpec format{};
    format.freq = SampleRate;
    format.format = AUDIO_F32SYS;
    format.channels = 2;
    format.samples = 512; // 23 ms
    format.callback = MixInto;
    format.userdata = &mixer;
    device = SDL_OpenAudioDevice(nullptr, 0, &format, nullptr, 0);
    if (!device) return;
    driver = SDL_GetCurrentAudioDriver();
    mixer.Update(AudioSource::Voices());
    mixer.SkipEffects(); // those of the time without a device
    SDL_PauseAudioDevice(device, 0);
}

void SoundOutput::Close() {
    if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
    SDL_AudioQuit();
}

bool SoundOutput::ReopenIfMissing() {
    // Where there is no card at all, ALSA would complain on the console at every attempt.
    if (driver.empty() && SDL_GetNumAudioDevices(false) == 0) return false;
    if (device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_PLAYING) return true;
    if (device) {
        Log(LogLevel::Warning, "The sound device was lost");
        retryMilliseconds = FirstRetryMilliseconds;
    } else if (sinceAttempt.elapsedMilliseconds() < retryMilliseconds) {
        return false;
    } else {
        // An attempt takes some time of its frame.
        retryMilliseconds = std::min(retryMilliseconds * 2, LongestRetryMilliseconds);
    }
    Close();
    Open();
    sinceAttempt.Restart();
    return device != 0;
}

} // namespace Engine
