#pragma once

#include "backend/common/MonoSingleton.h"

#include <string>

namespace GameCore {

enum class ControlType { Touch, Joystick };

/// The control scheme and the developers' switches. The static ones are stored in the preferences.
class SettingsController final : public MonoSingleton<SettingsController> {
public:
    static const Engine::FieldTable fields;

    static ControlType controlType();
    static void controlType(ControlType v);

    /// Always true in a release build.
    static bool isBotsOn();
    static void isBotsOn(bool v);

    /// Always false in a release build.
    static bool showAstralBody();
    static void showAstralBody(bool v);

    /// The name of a language. The interface follows `ActionManager::Language` instead.
    static std::string locale();
    static void locale(const std::string& v);

    bool EnableFlashLight = false;
    /// The controls for testers stay hidden for the rest of the run.
    bool hideAdminBtn = false;
};

} // namespace GameCore
