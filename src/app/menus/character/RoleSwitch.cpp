/*
 * Follows the role cell of the character screen, activating the child that matches the role and
 * deactivating the other.
 */
#include "app/menus/character/RoleSwitch.h"

#include "app/menus/character/UICharacterSelection.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable RoleSwitch::fields = Engine::Describe<RoleSwitch>("RoleSwitch")
    .Optional("survivor", &RoleSwitch::survivor)
    .Optional("maniac", &RoleSwitch::maniac);
// clang-format on

void RoleSwitch::onCreate() {
    UICharacterSelection::CurrentRole()
        .Bind([this](Data::Role role) {
            // Both fields are optional in the table, so the handle may be empty, which a direct
            // call on it wouldn't allow for.
            SetActiveSafe(survivor, role == Data::Role::Survivor);
            SetActiveSafe(maniac, role == Data::Role::Maniac);
        })
        .AddTo(connections);
}

} // namespace GameCore::UI
