/*
 * Declares a component whose ten buttons are described by name in its field table and wired when
 * it is created.
 */
#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"

namespace Engine {
class Button;
}

namespace GameCore::UI {

/// The testers' buttons of the character screen. They do nothing in a release build.
class CharacterTesterControls final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    using Button = Engine::Handle<Engine::Button>;

    void onCreate() override;
    bool needsFrames() const override { return false; }

    void WireRequests();
    void WireBotLevels();
    // Changes the given level in place; the callers pass a field of the current profile.
    void SwitchBotLevel(int& level);
    void ShowBotLevels();

    Button btnAdminLevelUp, btnAdminCharReset, btnAdminInventoryClear;
    Button btnAdminRankUp, btnAdminRankDown, btnAdminUpgradeSkill, btnAdminResetSkill;
    Button btnAdminSwitchBotLevelS, btnAdminSwitchBotLevelM, btnAdminDynamicBotLevel;
    // A member rather than a local of the click handler, because the standby screen is given it
    // and the next click changes it.
    Cell<bool> closeStandbyScreen;
    ConnectionCollector connections;
};

} // namespace GameCore::UI
