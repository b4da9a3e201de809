#pragma once

#include "engine/scene/SceneObject.h"

#include <map>

namespace Engine {

/// The gains of the groups that sources play through. A group is a path of parameters, such as
/// "master/sound/game", and its gain is the sum of theirs.
class AudioMixer final : public Component {
public:
    static const FieldTable fields;

    void SetFloat(std::string_view parameter, float decibels);
    /// In decibels; 0 until the parameter is set.
    float GetFloat(std::string_view parameter) const;
    /// The factor for a group's samples.
    float Gain(std::string_view group) const;

private:
    bool needsFrames() const override { return false; }

    std::map<std::string, float, std::less<>> parameters;
};

} // namespace Engine
