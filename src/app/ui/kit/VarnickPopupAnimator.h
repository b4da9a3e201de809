#pragma once

#include "engine/scene/SceneObject.h"

namespace Varnick::Tools {

/// Plays the TweenScale and the TweenAlpha of its object whenever that is shown. An object that has neither
/// gets those of a dialog that opens.
class VarnickPopupAnimator final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    void onEnable() override;
    bool needsFrames() const override { return false; }
};

} // namespace Varnick::Tools
