/*
 * Hides tester controls from two sides: each checks the shared setting when it is created, and
 * `HideAllAdminButton` sets it and then switches off those that already exist.
 */
#include "app/common/testers/HideAdminElements.h"

#include "app/common/flow/ActionManager.h"
#include "app/common/flow/SettingsController.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable HideAdminElements::fields = Engine::Describe<HideAdminElements>("HideAdminElements");

void HideAdminElements::HideAllAdminButton() {
    SettingsController::Instance()->hideAdminBtn = true;
    // Inactive ones are included, or a control in a closed panel would appear when the panel
    // opens.
    for (const auto& element :
         Engine::Stage::Current().root()->FindAll<HideAdminElements>(Engine::Inactive::Include)) {
        element->object()->active(false);
    }
}

void HideAdminElements::onCreate() {
    const auto settings = SettingsController::Instance();
    if (!settings || settings->hideAdminBtn || ActionManager::isReleaseVersion()) object()->active(false);
}

} // namespace GameCore
