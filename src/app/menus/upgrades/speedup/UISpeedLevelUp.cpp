/*
 * Fills the character part of the speed-up dialog. The base calls ShowSubject with the slot's data
 * after its type check has passed, and that data is taken here as a character id. Timer, price and
 * buttons stay with the base.
 */
#include "app/menus/upgrades/speedup/UISpeedLevelUp.h"

#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/FormatTerm.h"
#include "app/menus/upgrades/AttributeList.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISpeedLevelUp::fields = Engine::Describe<UISpeedLevelUp>("UISpeedLevelUp")
    .Extends(SpeedUpDialog::fields)
    .Field("headerLabel", &UISpeedLevelUp::headerLabel)
    .Field("sprCharacterImage", &UISpeedLevelUp::sprCharacterImage)
    .Field("paramsCells", &UISpeedLevelUp::paramsCells);
// clang-format on

void UISpeedLevelUp::ShowSubject(int id) {
    Data::ProfileModel::Character& character = Data::Profile::Current().Characters().Get(id);
    // The stored level is taken as the one before the upgrade, so a character at level 4 is
    // announced with 5.
    headerLabel->text(FormatTerm(
        "UISpeedLevelUp_Header",
        CharacterDescription::GetCharShortNameToId(id),
        character.Level().value() + 1));
    sprCharacterImage->picture(MainResourcesCollection::GetCharacterImageHd(id).picture);
    paramsCells->Show(character);
}

} // namespace GameCore::UI
