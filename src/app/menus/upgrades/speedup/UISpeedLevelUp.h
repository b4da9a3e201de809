#pragma once

#include "app/menus/upgrades/speedup/SpeedUpDialog.h"

namespace GameCore::UI {

class AttributeList;

class UISpeedLevelUp final : public SpeedUpDialog {
public:
    static const Engine::FieldTable fields;

    UISpeedLevelUp()
        : SpeedUpDialog(Data::UpgradeType::CharacterLevelUpgradeType, AdsPlacement::CharacterLevelBoost) {}

private:
    void ShowSubject(int id) override;

    Engine::Handle<Engine::TextLabel> headerLabel;
    Engine::Handle<Engine::Image> sprCharacterImage;
    Engine::Handle<AttributeList> paramsCells;
};

} // namespace GameCore::UI
