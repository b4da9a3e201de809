#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace GameCore::UI {

/// Of its children "survivor" and "maniac", shows the one for the character screen's role.
class RoleSwitch final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    Engine::Handle<Engine::SceneObject> survivor, maniac; // either may be missing
    ConnectionCollector connections;
};

} // namespace GameCore::UI
