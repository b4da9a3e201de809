#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore {

/// Marks a control for testers: `with="HideAdminElements"` hides it in a release build. Its handlers must
/// check `ActionManager::isReleaseVersion` all the same.
class HideAdminElements final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Hides all such controls for the rest of the run.
    static void HideAllAdminButton();

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }
};

} // namespace GameCore
