#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore {

class ActionQueueController;

/// Marks a dialog that an action of the action queue opens: `with="EndsQueuedAction"`. The action ends when
/// the dialog is destroyed, whether by a button, the back key or a switch of the screen.
class EndsQueuedAction final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    void onDestroy() override;
    bool needsFrames() const override { return false; }

    Engine::Handle<ActionQueueController> queue;
};

} // namespace GameCore
