#pragma once

#include "app/common/popups/tooltips/SpeechBubble.h"

namespace GameCore::UI {

/// A speech bubble that also lists a reward.
class ProgressBubble final : public SpeechBubble {
public:
    static const Engine::FieldTable fields;

    /// Gold of 0 is left out, and a negative amount shows only the icon.
    void SetReward(int point, int goldPoint);
    void ActiveGold(bool visible) { gold->active(visible); }

private:
    Engine::Handle<Engine::TextLabel> labelXp;
    Engine::Handle<Engine::TextLabel> labelGold;
    Engine::Handle<Engine::SceneObject> gold;
};

} // namespace GameCore::UI
