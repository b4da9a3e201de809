#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/fwd.h"

#include <string>

namespace Engine {
class Button;
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct CharacterAttribute;
namespace ProfileModel {
class Character;
}
} // namespace GameCore::Data

namespace GameCore::UI {

/// A character's attribute with its gain at the next level, which a tap explains: `<ui.AttributeRow/>`.
class UICharacterSelection_Parametr_InvetarCell final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The row follows the attribute until the collector is disposed.
    void InitCell(
        const Data::CharacterAttribute& attribute,
        Data::ProfileModel::Character& character,
        IConnectionCollector& collector);
    void SetVisibleNextAttribute(bool visible);

private:
    void onCreate() override;
    void Explain();
    void Show(int value, int gain);

    Engine::Handle<Engine::Image> icon;
    Engine::Handle<Engine::TextLabel> labelParametrName;
    Engine::Handle<Engine::TextLabel> labelCurrentValue;
    Engine::Handle<Engine::TextLabel> labelNextValue;
    Engine::Handle<Engine::Button> btn;
    std::string attributeName;
};

} // namespace GameCore::UI
