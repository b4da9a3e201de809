/*
 * Builds the parameters, states and body parts of an animator from an XML element tree, and shares
 * the finished set between its users. The constructor reads the children in document order, so a
 * state can refer only to parameters and states written above it. Names are resolved to indices
 * while reading; the vectors only grow meanwhile, which keeps earlier indices valid.
 */
#include "engine/scene/animation/AnimationSet.h"

#include "engine/scene/templates/AttributeReader.h"

#include <map>

namespace Engine {

AnimationSet::AnimationSet(const Element& file) {
    for (const Element& child : file.children) {
        if (child.name == "State") {
            states.push_back(ReadState(child));
        } else if (child.name == "Parameter" || child.name == "Trigger") {
            Parameter& parameter =
                parameters.emplace_back(Parameter{child.Get("name"), 0, child.name == "Trigger"});
            // The reference into `parameters` is used up here, before the next emplace_back can
            // move the elements.
            AttributeReader(child, {"name", "value"}).Read("value", parameter.initial);
        } else {
            child.Fail("expected Parameter, Trigger or State");
        }
    }
}

std::size_t AnimationSet::ParameterNamed(std::string_view name) const {
    const auto found = std::ranges::find(parameters, name, &Parameter::name);
    if (found == parameters.end()) ThrowExpected("an animation parameter", name);
    return found - parameters.begin();
}

const AnimationSet::State& AnimationSet::StateNamed(std::string_view name) const {
    const auto found = std::ranges::find(states, name, &State::name);
    if (found == states.end()) ThrowExpected("an animation state", name);
    return *found;
}

// An empty list of conditions holds at once, while a missing list never does. The values must be
// in the order of `parameters`, since conditions store indices.
bool AnimationSet::State::Applies(std::span<const float> values) const {
    const auto holds = [&](const Condition& c) { return c.compare(values[c.parameter], c.operand); };
    return when && std::ranges::all_of(*when, holds);
}

AnimationSet::State AnimationSet::ReadState(const Element& element) {
    State state;
    state.name = element.Get("name");
    AttributeReader(element, {"name", "mode", "length", "blend", "speed", "when", "interrupts", "clip"})
        .Read("mode", state.mode, {{"loop", Mode::Loop}, {"once", Mode::Once}, {"hold", Mode::Hold}})
        .Read("length", state.length)
        .Read("blend", state.blend)
        .Read("interrupts", state.interrupts);
    // Animator::Advance divides by the length.
    if (state.length <= 0) element.Fail("length must be positive");
    element.Blame(state.name, [&] {
        if (const auto* const speed = element.Find("speed")) state.speed = ParameterNamed(*speed);
        // Copies the other state's clip before this state's own children are read. Its tracks
        // therefore come first, and a later track for the same part overwrites their pose in
        // AnimationClip::Sample.
        if (const auto* const base = element.Find("clip")) state.clip = StateNamed(*base).clip;
        if (const auto* const when = element.Find("when")) {
            // The list must exist even if "always" adds nothing to it: that makes the state apply
            // unconditionally, instead of being reachable by `Play` alone.
            state.when.emplace();
            for (const std::string_view text : SplitList(*when)) {
                if (text != "always") state.when->push_back(ReadCondition(text));
            }
        }
    });

    for (const Element& child : element.children) {
        if (child.name == "Track") {
            state.clip.tracks.push_back(ReadTrack(child));
        } else if (child.name == "Event") {
            auto& event = state.clip.events.emplace_back(AnimationClip::Marker{0, child.Get("name")});
            AttributeReader(child, {"name", "at", "value"})
                .Read("at", event.phase)
                .Read("value", event.value);
        } else {
            child.Fail("expected Track or Event");
        }
    }
    return state;
}

AnimationSet::Condition AnimationSet::ReadCondition(std::string_view text) const {
    static const Choices<bool (*)(float, float)> comparisons{
        {"=", [](float a, float b) { return a == b; }},
        {"!=", [](float a, float b) { return a != b; }},
        {">", [](float a, float b) { return a > b; }}};
    const std::size_t sign = text.find_first_of("=!>");
    // A bare name means "not 0", which suits triggers and booleans.
    if (sign == text.npos) return {ParameterNamed(text), Choose("!=", comparisons), 0};
    // For "combo!=2", sign is 5 and operand is 7, which splits the text into "combo", "!=" and
    // "2". Without an operand the search gives npos; the limit turns that into an empty rest,
    // where substr would otherwise throw its own range error.
    const std::size_t operand = std::min(text.find_first_not_of("=!>", sign), text.size());
    return {
        ParameterNamed(text.substr(0, sign)),
        Choose(text.substr(sign, operand - sign), comparisons),
        Parsed<float>(text.substr(operand))};
}

AnimationClip::Track AnimationSet::ReadTrack(const Element& element) {
    AnimationClip::Track track;
    // For a new name the search ends at parts.size(), which is exactly the index that the
    // push_back then fills. Tracks of different states thus share one index per part.
    track.part = std::ranges::find(parts, element.Get("part")) - parts.begin();
    if (track.part == parts.size()) parts.push_back(element.Get("part"));
    AttributeReader(element, {"part", "shift", "position", "rotation", "scale"})
        .Read("shift", track.shift)
        .Read("position", track.position)
        .Read("rotation", track.rotation)
        .Read("scale", track.scale);
    return track;
}

void ParseField(std::string_view text, std::shared_ptr<const AnimationSet>& value) {
    // Keyed by the element's address, so paths that load the same element share one set. The map
    // holds on to each set for the rest of the program.
    static std::map<const Element*, std::shared_ptr<const AnimationSet>> loaded;
    const Element* const file = Element::Load(text);
    if (!file) ThrowExpected("the path of an animation set", text);
    // The set is complete before it is stored: if its constructor throws, nothing is cached and
    // the next request reads the element again.
    if (!loaded.contains(file)) loaded.emplace(file, std::make_shared<AnimationSet>(*file));
    value = loaded.at(file);
}

} // namespace Engine
