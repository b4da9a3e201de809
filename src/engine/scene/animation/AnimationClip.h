#pragma once

#include "engine/core/math/Vector3.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// How a part differs from its rest placement.
struct PartPose {
    Vector3 position;
    Vector3 rotation; ///< Euler angles
    Vector3 scale = Vector3::One;

    static PartPose Lerp(const PartPose& from, const PartPose& to, float t);
};

/// A vector over the phase of a clip, from 0 to 1, eased from key to key.
struct Keyframes {
    struct Key {
        float phase = 0;
        Vector3 value;
    };

    /// Returns `fallback` without keys. With `wraps`, the last key leads back to the first.
    Vector3 Sample(float phase, bool wraps, Vector3 fallback) const;

    std::vector<Key> keys;
};

/// "phase: x y z; phase: x y z", or just "x y z" for a constant.
void ParseField(std::string_view text, Keyframes& value);

struct AnimationClip {
    struct Track {
        std::size_t part = 0; ///< index into `AnimationSet::parts`
        float shift = 0;      ///< added to the phase, so that the other leg can use the same keys
        Keyframes position, rotation, scale;
    };
    struct Marker {
        float phase = 0;
        std::string name;
        int value = 0;
    };

    /// Overwrites the poses of the parts that have a track.
    void Sample(float phase, bool wraps, std::vector<PartPose>& poses) const;

    std::vector<Track> tracks;
    std::vector<Marker> events;
};

} // namespace Engine
