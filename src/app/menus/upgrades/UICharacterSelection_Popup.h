#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <string>

namespace Engine {
class Button;
class TextLabel;
class Tweener;
} // namespace Engine

namespace GameCore::Data {
struct CharacterSkillData;
struct UpgradeTarget;
namespace ProfileModel {
class Character;
}
} // namespace GameCore::Data

namespace GameCore::UI {

class SkillTile;
class UIUniversalButton;

/// The details of one skill inside the skills tab, with the button that learns it.
class UICharacterSelection_Popup final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Opens the popup, or turns the open one to this skill.
    void Init(
        const Data::CharacterSkillData& shown,
        std::string valueText,
        const Data::ProfileModel::Character& owner);
    /// Fades out.
    void Disable();
    void ForceDisable() { object()->active(false); }

private:
    void onCreate() override;

    void Follow();
    void Refresh();
    void Learn();
    void Refuse(const std::string& reason);
    Data::UpgradeTarget training() const;

    Engine::Handle<SkillTile> tile;
    Engine::Handle<Engine::TextLabel> labelTitle;
    Engine::Handle<Engine::TextLabel> labelDiscription;
    Engine::Handle<Engine::TextLabel> timeUpgrade;
    Engine::Handle<UIUniversalButton> skillUpBtn_buy;
    Engine::Handle<UIUniversalButton> skillUpBtn_locked;
    Engine::Handle<UIUniversalButton> skillUpBtn_timer;
    Engine::Handle<Engine::SceneObject> plus;
    Engine::Handle<Engine::Tweener> fade;

    const Data::CharacterSkillData* skill = nullptr;
    const Data::ProfileModel::Character* character = nullptr;
    std::string value;
    ConnectionCollector _skillConnections;
};

} // namespace GameCore::UI
