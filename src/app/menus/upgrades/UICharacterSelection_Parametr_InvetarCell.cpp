/*
 * Shows one attribute of a character as a live value with the gain of the next level beside it.
 * `InitCell` binds the row to the attribute's cell, and each new value passes through `Show`,
 * which writes both numbers. A tap opens a bubble with the description of the attribute last given
 * to `InitCell`.
 */
#include "app/menus/upgrades/UICharacterSelection_Parametr_InvetarCell.h"

#include "app/common/kit/MenuClick.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/AttributionDescription.h"
#include "app/common/text/UII2Localize.h"
#include "backend/model/Character.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

namespace {

using AttributeRow = UICharacterSelection_Parametr_InvetarCell;

// An attribute of 120 at the current level and 126 at the next gives 6.
int GainAtNextLevel(const Data::ProfileModel::Character& character, Data::CharacterAttributeEnum attribute) {
    const Data::CharacterData& data = *character.Config();
    const int level = character.Level().value();
    return data.GetAttribute(level + 1, attribute) - data.GetAttribute(level, attribute);
}

} // namespace

// clang-format off
const Engine::FieldTable AttributeRow::fields = Engine::Describe<AttributeRow>("UICharacterSelection_Parametr_InvetarCell")
    .Field("icon", &AttributeRow::icon)
    .Field("labelParametrName", &AttributeRow::labelParametrName)
    .Field("labelCurrentValue", &AttributeRow::labelCurrentValue)
    .Field("labelNextValue", &AttributeRow::labelNextValue)
    .Field("btn", &AttributeRow::btn);
// clang-format on

void AttributeRow::InitCell(
    const Data::CharacterAttribute& attribute,
    Data::ProfileModel::Character& character,
    IConnectionCollector& collector) {
    // Kept for `Explain`, which runs long after the caller's attribute was passed in.
    attributeName = attribute.name;
    icon->sprite(MainResourcesCollection::GetAttribute_Icon(attribute.id));
    labelParametrName->term(AttributionDescription::tagName(attributeName));
    const auto id = static_cast<Data::CharacterAttributeEnum>(attribute.id);
    // The binding lives in the caller's collector and may outlast the row, so it holds a handle
    // and tests it. The character is held by reference and must live until the collector is
    // disposed. The gain is worked out only when the attribute's value arrives, not when the level
    // alone changes.
    const auto show = [row = Engine::Handle<AttributeRow>(this), &character, id](int value) {
        if (row) row->Show(value, GainAtNextLevel(character, id));
    };
    character.GetAttributeCell(id).Bind(show).AddTo(collector);
}

// Hides only the label's object; `Show` goes on updating its text, so it is current when shown
// again.
void AttributeRow::SetVisibleNextAttribute(bool visible) { labelNextValue->object()->active(visible); }

void AttributeRow::onCreate() {
    // Wired once here rather than in `InitCell`, which can run many times on the same row and
    // would add a handler each time.
    OnMenuClick(btn, [this] { Explain(); });
}

void AttributeRow::Explain() {
    const std::string text =
        UII2Localize::GetLocalization(AttributionDescription::tagDescription(attributeName));
    // From the value, the offset leads back to the name.
    TooltipManager::Instance()->SetSpeachText(
        labelCurrentValue->object(), text, BubbleDir::Up_HorizontalAuto, {-250, 10, 0});
}

void AttributeRow::Show(int value, int gain) {
    labelCurrentValue->text(std::to_string(value));
    // A gain of zero or less leaves the text empty, so "+0" never appears.
    labelNextValue->text(gain > 0 ? "+" + std::to_string(gain) : "");
}

} // namespace GameCore::UI
