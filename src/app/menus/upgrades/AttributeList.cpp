/*
 * Fills the rows already placed below the object with the attributes of a character's role, and
 * lets each row follow its value through the shared collector.
 */
#include "app/menus/upgrades/AttributeList.h"

#include "app/menus/upgrades/UICharacterSelection_Parametr_InvetarCell.h"
#include "backend/model/Character.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable AttributeList::fields = Engine::Describe<AttributeList>("AttributeList");

void AttributeList::Show(Data::ProfileModel::Character& character) {
    // Ends the bindings of the previous call first; otherwise the rows would still follow the
    // earlier character too.
    connections.Dispose();
    const auto attributes = Data::Config::Inst().GetCharacterAttributesByRole(character.Role());
    // Inactive rows are included because an earlier call may have hidden rows this role needs.
    const auto rows = object()->FindAll<UICharacterSelection_Parametr_InvetarCell>(Engine::Inactive::Include);
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // With 4 attributes and 6 rows, the last two rows are hidden.
        rows[i]->object()->active(i < attributes.size());
        if (i >= attributes.size()) continue;
        rows[i]->InitCell(*attributes[i], character, connections);
        rows[i]->SetVisibleNextAttribute(character.Unlocked().value());
    }
}

} // namespace GameCore::UI
