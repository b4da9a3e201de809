#pragma once

#include "app/menus/upgrades/speedup/SpeedUpDialog.h"

namespace GameCore::UI {

class SkillTile;

class UISpeedSkillUp final : public SpeedUpDialog {
public:
    static const Engine::FieldTable fields;

    UISpeedSkillUp()
        : SpeedUpDialog(Data::UpgradeType::CharacterSkillUpgradeType, AdsPlacement::PerkLevelBoost) {}

private:
    void ShowSubject(int id) override;
    /// Also closes the dialog, whether or not the gold suffices.
    void OnGoldTap() override;
    /// Clicks, as all that closes this dialog does.
    void OnUpgradeEnd() override;

    Engine::Handle<Engine::TextLabel> titleLable;
    Engine::Handle<Engine::TextLabel> descriptionLable;
    Engine::Handle<Engine::Image> photo;
    Engine::Handle<SkillTile> tile;
};

} // namespace GameCore::UI
