/*
 * Keeps three player settings in stored switches and gives typed access to them. The setters write
 * the switch in any build, but the getters for bots and the astral body let a release build
 * overrule what is stored.
 */
#include "app/client/flow/SettingsController.h"

#include "app/client/flow/ActionManager.h"
#include "app/client/flow/StoredSwitch.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {
namespace {

constexpr StoredSwitch JoystickSwitch{"ControlType_Joystick", true};
constexpr StoredSwitch BotsSwitch{"isBotsOn", true};
constexpr StoredSwitch AstralBodySwitch{"showAstralBody", false};

} // namespace

const Engine::FieldTable SettingsController::fields =
    Engine::Describe<SettingsController>("SettingsController");

ControlType SettingsController::controlType() {
    // The setting is stored as a yes or no, so whatever isn't the joystick reads back as touch.
    return JoystickSwitch.value() ? ControlType::Joystick : ControlType::Touch;
}

void SettingsController::controlType(ControlType v) { JoystickSwitch.value(v == ControlType::Joystick); }

// A release build has bots on without looking at the switch; a stored "off" counts only in other
// builds.
bool SettingsController::isBotsOn() { return ActionManager::isReleaseVersion() || BotsSwitch.value(); }

void SettingsController::isBotsOn(bool v) { BotsSwitch.value(v); }

bool SettingsController::showAstralBody() {
    // The other way round from the bots: a release build never shows it, whatever is stored.
    return !ActionManager::isReleaseVersion() && AstralBodySwitch.value();
}

void SettingsController::showAstralBody(bool v) { AstralBodySwitch.value(v); }

} // namespace GameCore
