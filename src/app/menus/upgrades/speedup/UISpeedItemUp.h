#pragma once

#include "app/menus/upgrades/speedup/SpeedUpDialog.h"

namespace GameCore::UI {

/// With a `SpeedItemUpDTO` it shows the item that the workbench produces, instead of the running upgrade.
class UISpeedItemUp final : public SpeedUpDialog {
public:
    static const Engine::FieldTable fields;

    UISpeedItemUp() : SpeedUpDialog(Data::UpgradeType::ItemLevelUpgradeType, AdsPlacement::ItemLevelBoost) {}

private:
    void onStart() override;
    void ShowSubject(int id) override;
    void ShowProduction(const Data::ProfileModel::Workbench& workbench);

    Engine::Handle<Engine::TextLabel> header;
    Engine::Handle<Engine::TextLabel> headerLabel;
    Engine::Handle<Engine::TextLabel> descriptionLable;
    Engine::Handle<Engine::Image> sprItemIcon;
    Engine::Handle<Engine::Image> sprback;
};

} // namespace GameCore::UI
