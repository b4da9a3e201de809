/*
 * Specialises SpeedUpDialog for item level upgrades: it fixes the upgrade type and ad placement
 * that the base gets, and supplies its own way to show the subject.
 */
#pragma once

#include "app/screens/upgrades/speedup/SpeedUpDialog.h"

namespace GameCore::UI {

class UISpeedItemUp final : public SpeedUpDialog {
public:
    static const Engine::FieldTable fields;

    UISpeedItemUp() : SpeedUpDialog(Data::UpgradeType::ItemLevelUpgradeType, AdsPlacement::ItemLevelBoost) {}

private:
    void ShowSubject(int id) override;

    Engine::Handle<Engine::TextLabel> headerLabel;
    Engine::Handle<Engine::TextLabel> descriptionLable;
    Engine::Handle<Engine::Image> sprItemIcon;
    Engine::Handle<Engine::Image> sprback;
};

} // namespace GameCore::UI
