/*
 * Plays the states of an AnimationSet on the descendants of an object. Each frame advances the
 * current state and raises its events, then lets the conditions choose a state, and finally writes
 * the pose to the transforms. `values` runs parallel to the set's parameters, and `parts` and
 * `poses` to its parts. `state` points into the set, which the shared pointer keeps alive.
 */
#include "engine/scene/animation/Animator.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"

namespace Engine {

const FieldTable Animator::fields = Describe<Animator>("Animator").Field("set", &Animator::set);

Animator::Animator(std::shared_ptr<const AnimationSet> animations) {
    if (animations) set(std::move(animations));
}

void Animator::set(std::shared_ptr<const AnimationSet> v) {
    animationSet = std::move(v);
    values.clear();
    for (const auto& parameter : animationSet->parameters) values.push_back(parameter.initial);
    poses.assign(animationSet->parts.size(), {});
}

void Animator::SetFloat(std::string_view parameter, float value) {
    values[animationSet->ParameterNamed(parameter)] = value;
}

float Animator::GetFloat(std::string_view parameter) const {
    return values[animationSet->ParameterNamed(parameter)];
}

void Animator::Play(std::string_view name) { Enter(animationSet->StateNamed(name), false); }

void Animator::onFrame() {
    if (!animationSet) return;
    if (parts.empty()) FindParts();
    if (state) Advance(clock().frameTime());
    ChooseState();
    if (state) Pose();
}

void Animator::FindParts() {
    for (const std::string& name : animationSet->parts) {
        Part& part = parts.emplace_back();
        part.object = object()->FindNamed(name, Inactive::Include);
        // The empty entry stays in the list, because indices here must match those of `poses`.
        if (!part.object) continue;
        const Transform& rest = part.object->transform();
        part = {part.object, rest.localPosition(), rest.localRotation(), rest.localScale()};
    }
}

void Animator::Advance(float seconds) {
    blended = state->blend > 0 ? Mathf::Clamp01(blended + seconds / state->blend) : 1;
    const float rate = state->speed ? std::max(values[*state->speed], 0.f) : 1;
    // A frame covers one cycle at most, so even a long one can't pass the same event twice.
    const float from = phase, to = from + std::min(rate * seconds / state->length, 1.f);
    phase = state->mode == AnimationSet::Mode::Loop ? Mathf::Repeat(to, 1) : std::min(to, 1.f);
    // Comes after the new phase is stored: a listener that calls `Play` resets the phase to 0, and
    // that must not be overwritten.
    RaiseEvents(from, to);
}

void Animator::RaiseEvents(float from, float to) {
    const AnimationSet::State& passed = *state; // a listener may play another state
    const auto raiseBetween = [&](float start, float end) {
        for (const auto& event : passed.clip.events) {
            if (event.phase >= start && event.phase < end) clipEvent->Raise(event.name, event.value);
        }
    };
    // The start counts and the end doesn't, so adjoining frames don't repeat an event. A loop
    // going from 0.9 to 1.2 raises those in 0.9 to 1, then those in 0 to 0.2.
    raiseBetween(from, std::min(to, 1.f));
    if (passed.mode == AnimationSet::Mode::Loop) raiseBetween(0, to - 1);
}

void Animator::ChooseState() {
    using enum AnimationSet::Mode;
    // A `Once` state is busy until its end; another is busy if it has no conditions, having been
    // entered by `Play`.
    const bool isBusy = state && (state->mode == Once ? phase < 1 : !state->when);
    for (const AnimationSet::State& candidate : animationSet->states) {
        if (!candidate.Applies(values) || (isBusy && !candidate.interrupts)) continue;
        // The order of the states is their priority. If the first match is already current it
        // simply continues, except that a finished `Once` state starts again.
        if (&candidate != state || (candidate.mode == Once && !isBusy)) Enter(candidate, true);
        return;
    }
}

void Animator::Enter(const AnimationSet::State& next, bool chosen) {
    if (chosen) {
        // `when` is present here, as only a state that applies is chosen. Its triggers are used up
        // by the transition.
        for (const auto& condition : *next.when) {
            if (animationSet->parameters[condition.parameter].isTrigger) values[condition.parameter] = 0;
        }
    }
    // These are the poses last shown, perhaps halfway through a blend, so an interrupted blend
    // continues without a jump.
    blendFrom = poses;
    blended = state ? 0 : 1;
    state = &next;
    phase = 0;
    wasChosen = chosen;
}

void Animator::Pose() {
    // The clip writes only the parts that it has tracks for; the others must return to rest.
    std::ranges::fill(poses, PartPose{});
    state->clip.Sample(phase, state->mode == AnimationSet::Mode::Loop, poses);
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const Part& part = parts[i];
        if (blended < 1) poses[i] = PartPose::Lerp(blendFrom[i], poses[i], blended);
        if (!part.object) continue;
        Transform& placement = part.object->transform();
        placement.localPosition(part.restPosition + poses[i].position);
        placement.localRotation(part.restRotation * Quaternion::Euler(poses[i].rotation));
        placement.localScale(Vector3::Scale(part.restScale, poses[i].scale));
    }
}

} // namespace Engine
