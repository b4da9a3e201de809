#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class Button;
class Toggle;
} // namespace Engine

namespace GameCore::UI {

class PopupDialogInfo;

/// The testers' controls beside the settings. In a release build they do nothing, even if they are shown.
class SettingsTesterControls final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;

    void WireSwitches();
    void WireButtons();
    void SetADSLabel();

    Engine::Handle<PopupDialogInfo> dialog;
    Engine::Handle<Engine::Toggle> btnLogsDisplay, btnBotsOn, btnShowAstralBody, btnEnableFlashlight;
    Engine::Handle<Engine::Button> btnLogs, btnADS, btnUnlockAll, btnReset, btnResetRateUs, btnOpenRateUs;
    Engine::Handle<Engine::Button> btnClouseAdmBtn;
};

} // namespace GameCore::UI
