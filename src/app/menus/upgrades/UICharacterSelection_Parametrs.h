#pragma once

#include "app/menus/character/CharacterFollower.h"

namespace Engine {
class TextLabel;
}

namespace GameCore::Data {
struct CharacterLevelUpgrade;
struct UpgradeTarget;
} // namespace GameCore::Data

namespace GameCore::UI {

class AttributeList;
class UIUniversalButton;

/// The character screen's tab that shows the attributes and trains the level.
class UICharacterSelection_Parametrs final : public CharacterFollower {
public:
    static const Engine::FieldTable fields;

    /// Hides the buttons of the training.
    void DisableBtn();

private:
    void onCreate() override;
    void OnCharacterChanged(Character& character, IConnectionCollector& bindings) override;

    void Refresh();
    void ShowPrice(const Data::CharacterLevelUpgrade& cost);

    static Data::UpgradeTarget training();
    /// Null for a locked character, and at the last level.
    static const Data::CharacterLevelUpgrade* trainingCost();

    Engine::Handle<AttributeList> listLabelItems;
    Engine::Handle<Engine::TextLabel> labelTime;
    Engine::Handle<UIUniversalButton> levelUpBtn_buy;
    Engine::Handle<UIUniversalButton> levelUpBtn_timer;
    Engine::Handle<Engine::SceneObject> plus;
};

} // namespace GameCore::UI
