#pragma once

#include "engine/core/Event.h"
#include "engine/core/NotCloned.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/animation/AnimationSet.h"

namespace Engine {

/// Poses the named descendants of its object by the states of an AnimationSet. Unknown names of parameters
/// and states throw; parts that the object lacks are skipped, so that different figures can share a set.
class Animator final : public Component {
public:
    static const FieldTable fields;

    explicit Animator(std::shared_ptr<const AnimationSet> animations = nullptr);

    /// Raised with the name and value of each event that the clip passes.
    NotCloned<Event<std::string_view, int>> clipEvent;

    void SetFloat(std::string_view parameter, float value);
    void SetInteger(std::string_view parameter, int value) { SetFloat(parameter, static_cast<float>(value)); }
    void SetBool(std::string_view parameter, bool value) { SetFloat(parameter, value); }
    /// The trigger stays set until a state that asks for it is entered.
    void SetTrigger(std::string_view parameter) { SetFloat(parameter, 1); }
    float GetFloat(std::string_view parameter) const;

    /// Starts a state from its beginning. This doesn't count as a transition.
    void Play(std::string_view state);
    /// Empty before the first state is entered.
    std::string_view currentState() const { return state ? state->name : std::string_view(); }
    /// Whether the animator is blending into a state that its conditions chose.
    bool inTransition() const { return wasChosen && blended < 1; }

private:
    struct Part {
        Handle<SceneObject> object;
        Vector3 restPosition;
        Quaternion restRotation;
        Vector3 restScale;
    };

    void set(std::shared_ptr<const AnimationSet> v);
    void onFrame() override;
    void FindParts();
    void Advance(float seconds);
    void RaiseEvents(float from, float to);
    void ChooseState();
    void Enter(const AnimationSet::State& next, bool chosen);
    void Pose();

    std::shared_ptr<const AnimationSet> animationSet;
    std::vector<float> values;
    std::vector<Part> parts;
    std::vector<PartPose> poses, blendFrom;
    const AnimationSet::State* state = nullptr;
    float phase = 0;
    float blended = 1;
    bool wasChosen = false;
};

} // namespace Engine
