/*
 * Turns keyframed tracks into part poses and reads those keys from text. ParseField fills a
 * Keyframes with keys in ascending phase, the order that the binary search in Keyframes::Sample
 * needs. AnimationClip::Sample evaluates three such curves for each track and stores the result at
 * the track's part index, so the caller must pass a vector that is long enough.
 */
#include "engine/scene/animation/AnimationClip.h"

#include "engine/core/math/Mathf.h"
#include "engine/scene/templates/FieldValues.h"

namespace Engine {

PartPose PartPose::Lerp(const PartPose& from, const PartPose& to, float t) {
    return {
        Mathf::Lerp(from.position, to.position, t),
        Mathf::Lerp(from.rotation, to.rotation, t),
        Mathf::Lerp(from.scale, to.scale, t)};
}

Vector3 Keyframes::Sample(float phase, bool wraps, Vector3 fallback) const {
    if (keys.empty()) return fallback;
    // Finds the first key after the phase, so a phase exactly on a key starts the segment that
    // leaves that key.
    const auto next = std::ranges::upper_bound(keys, phase, {}, &Key::phase);
    const bool isFirst = next == keys.begin(), isLast = next == keys.end();
    if (!wraps && (isFirst || isLast)) return (isFirst ? keys.front() : keys.back()).value;

    // The missing neighbour is borrowed from the other end, one cycle away. With keys at 0.2 and
    // 0.8, phase 0.9 lies between 0.8 and 1.2, so t is 0.25 and eases to 0.156.
    const Key from = isFirst ? Key{keys.back().phase - 1, keys.back().value} : next[-1];
    const Key to = isLast ? Key{keys.front().phase + 1, keys.front().value} : *next;
    const float t = Mathf::InverseLerp(from.phase, to.phase, phase);
    return Mathf::Lerp(from.value, to.value, t * t * (3 - 2 * t));
}

void ParseField(std::string_view text, Keyframes& value) {
    if (text.find(':') == text.npos) {
        value.keys = {{0, Parsed<Vector3>(text)}};
        return;
    }
    if (text.find(';') == text.npos) ThrowExpected("several keys, or a constant", text);
    for (const std::string_view key : SplitList(text)) {
        const std::size_t colon = key.find(':');
        if (colon == key.npos) ThrowExpected("\"phase: x y z\"", key);
        const auto phase = Parsed<float>(key.substr(0, colon));
        // Equal phases are refused too, as they would make a segment of no length.
        if (phase < 0 || phase > 1 || (!value.keys.empty() && phase <= value.keys.back().phase))
            ThrowExpected("ascending phases from 0 to 1", text);
        value.keys.push_back({phase, Parsed<Vector3>(key.substr(colon + 1))});
    }
}

void AnimationClip::Sample(float phase, bool wraps, std::vector<PartPose>& poses) const {
    for (const Track& track : tracks) {
        const float own = wraps ? Mathf::Repeat(phase + track.shift, 1) : phase;
        poses[track.part] = {
            track.position.Sample(own, wraps, {}),
            track.rotation.Sample(own, wraps, {}),
            track.scale.Sample(own, wraps, Vector3::One)};
    }
}

} // namespace Engine
