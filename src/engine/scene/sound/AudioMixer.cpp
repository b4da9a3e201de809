/*
 * Stores decibels by parameter name and turns a group's path into one factor.
 */
#include "engine/scene/sound/AudioMixer.h"

#include "engine/scene/templates/Describe.h"

namespace Engine {

const FieldTable AudioMixer::fields = Describe<AudioMixer>("AudioMixer");

void AudioMixer::SetFloat(std::string_view parameter, float decibels) {
    parameters.insert_or_assign(std::string(parameter), decibels);
}

float AudioMixer::GetFloat(std::string_view parameter) const {
    const auto found = parameters.find(parameter);
    return found == parameters.end() ? 0 : found->second;
}

float AudioMixer::Gain(std::string_view group) const {
    float decibels = 0;
    // Adds up the path's parts: with master at -6, sound unset and game at -14, the sum is -20 and
    // the factor 0.1. An empty path gives 1.
    for (std::size_t start = 0; start < group.size();) {
        const std::size_t end = std::min(group.find('/', start), group.size());
        decibels += GetFloat(group.substr(start, end - start));
        start = end + 1;
    }
    return std::pow(10.f, decibels / 20);
}

} // namespace Engine
