#pragma once

#include "engine/scene/animation/AnimationClip.h"

#include <memory>
#include <optional>
#include <span>

namespace Engine {

struct Element;

/// The parameters and states of an animator, as written in an XML resource: see docs/animation.md.
class AnimationSet {
public:
    struct Parameter {
        std::string name;
        float initial = 0;
        bool isTrigger = false;
    };
    struct Condition {
        std::size_t parameter = 0;
        bool (*compare)(float, float) = nullptr;
        float operand = 0;
    };
    enum class Mode { Loop, Once, Hold };
    struct State {
        bool Applies(std::span<const float> values) const;

        std::string name;
        Mode mode = Mode::Loop;
        float length = 1;
        float blend = 0.15f;                        ///< seconds
        std::optional<std::size_t> speed;           ///< the parameter that multiplies the rate
        std::optional<std::vector<Condition>> when; ///< none: only `Play` enters the state
        bool interrupts = false;
        AnimationClip clip;
    };

    explicit AnimationSet(const Element& file);

    // Both throw for an unknown name.
    std::size_t ParameterNamed(std::string_view name) const;
    const State& StateNamed(std::string_view name) const;

    std::vector<Parameter> parameters;
    std::vector<State> states;
    std::vector<std::string> parts;

private:
    State ReadState(const Element& element);
    Condition ReadCondition(std::string_view text) const;
    AnimationClip::Track ReadTrack(const Element& element);
};

/// A field holds the resource's path.
void ParseField(std::string_view text, std::shared_ptr<const AnimationSet>& value);

} // namespace Engine
