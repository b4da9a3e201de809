/*
 * Reads and writes the stored switches directly in the preferences, without a copy in memory. The
 * developers' switches are overruled on reading, by `ActionManager::isReleaseVersion`, and not on
 * writing. A stored value thus survives in a release build and counts again as soon as that rule
 * returns false, for instance once an administrator's profile is loaded.
 */
#include "app/common/flow/SettingsController.h"

#include "app/common/flow/ActionManager.h"
#include "app/common/flow/StoredSwitch.h"
#include "engine/core/Preferences.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {
namespace {

constexpr StoredSwitch JoystickSwitch{"ControlType_Joystick", true};
constexpr StoredSwitch BotsSwitch{"isBotsOn", true};
constexpr StoredSwitch AstralBodySwitch{"showAstralBody", false};
constexpr std::string_view LocaleKey = "locale";

} // namespace

const Engine::FieldTable SettingsController::fields =
    Engine::Describe<SettingsController>("SettingsController");

ControlType SettingsController::controlType() {
    // The scheme is stored as a yes or no for the joystick, so a third one would need another kind
    // of entry.
    return JoystickSwitch.value() ? ControlType::Joystick : ControlType::Touch;
}

void SettingsController::controlType(ControlType v) { JoystickSwitch.value(v == ControlType::Joystick); }

bool SettingsController::isBotsOn() { return ActionManager::isReleaseVersion() || BotsSwitch.value(); }

void SettingsController::isBotsOn(bool v) { BotsSwitch.value(v); }

bool SettingsController::showAstralBody() {
    return !ActionManager::isReleaseVersion() && AstralBodySwitch.value();
}

void SettingsController::showAstralBody(bool v) { AstralBodySwitch.value(v); }

std::string SettingsController::locale() {
    // The default isn't stored, unlike in `ActionManager::Language`.
    return Engine::Preferences::Current().GetText(LocaleKey).value_or("Russian");
}

void SettingsController::locale(const std::string& v) {
    Engine::Preferences::Current().SetText(LocaleKey, v);
}

} // namespace GameCore
