#pragma once

#include "engine/scene/sound/AudioSource.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

/// Records the names of the clips that are played while it exists.
class SoundJournal {
public:
    SoundJournal() = default;
    SoundJournal(const SoundJournal&) = delete;
    ~SoundJournal() { AudioSource::played.Remove(listener); }

    /// Returns what was played since the last call.
    std::vector<std::string> Take() { return std::exchange(names, {}); }

    /// Counts the loops that are playing now, and whose names start with the text.
    static std::ptrdiff_t CountLoops(std::string_view prefix) {
        return std::ranges::count_if(AudioSource::All(), [&](const AudioSource* source) {
            return source->isPlaying() && source->loop && source->clip->name().starts_with(prefix);
        });
    }

private:
    std::vector<std::string> names;
    const Event<const AudioSource&>::Listener listener =
        AudioSource::played.Add([this](const AudioSource& source) { names.push_back(source.clip->name()); });
};

} // namespace Engine
