#pragma once

#include "app/menus/upgrades/speedup/SpeedUpDialog.h"

namespace GameCore::UI {

class UISpeedMachineUp final : public SpeedUpDialog {
public:
    static const Engine::FieldTable fields;

    UISpeedMachineUp()
        : SpeedUpDialog(Data::UpgradeType::WorkbenchWeightUpgradeType, AdsPlacement::CraftLevelBoost) {}

private:
    void ShowSubject(int id) override;
    /// Plays no click.
    void OnGoldTap() override { PayGold(); }

    Engine::Handle<Engine::TextLabel> descriptionLable;
    Engine::Handle<Engine::Image> sprMachine;
    Engine::Handle<Engine::Image> sprBackground;
};

} // namespace GameCore::UI
